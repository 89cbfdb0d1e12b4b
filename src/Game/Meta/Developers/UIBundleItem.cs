namespace Amberlyn.Meta.Developers;

/// <summary>Row for a part of the content, with buttons that let developers download or delete it.</summary>
public sealed class UIBundleItem : View
{
    private string _bundleId = "";

    public Action<string>? OnDeleteClicked { get; set; }

    public Action<string>? OnDownloadClicked { get; set; }

    public Label BundleNameText { get; } = Text("", Styles.Body, room: 480).At(0, 0.5f, 28, 0);

    public Button DeleteButton { get; } = RoseButton("Delete", 190, 72);

    public Button DownloadButton { get; } = GreenButton("Download", 210, 72);

    public void SetBundleId(string bundleId) => _bundleId = bundleId;

    public void SetBundleName(string postfix)
    {
        BundleNameText.Text = _bundleId + postfix;
        Node.Name = _bundleId;
    }

    public void SetDeleteButtonVisible(bool isVisible) => DeleteButton.Node.Active = isVisible;

    public void SetDownloadButtonVisible(bool isVisible) => DownloadButton.Node.Active = isVisible;

    public void OnDeleteExecute() => OnDeleteClicked?.Invoke(_bundleId);

    public void OnDownloadExecute() => OnDownloadClicked?.Invoke(_bundleId);

    protected override void OnWake()
    {
        DeleteButton.Clicked += OnDeleteExecute;
        DownloadButton.Clicked += OnDownloadExecute;
    }

    public static UIBundleItem Create()
    {
        var row = new UIBundleItem();
        return Card(960, 96, null, row.BundleNameText, Row(16, row.DeleteButton, row.DownloadButton).At(1, 0.5f, -20, 0)).As(row);
    }
}
