namespace Amberlyn.UiKit;

/// <summary>For developers: a part of the content that can be fetched or deleted.</summary>
public sealed class UIBundleItem : Component
{
    private string _bundleId = "";

    public Action<string>? OnDeleteClicked { get; set; }

    public Action<string>? OnDownloadClicked { get; set; }

    public required Label BundleNameText { get; init; }

    public required Button DeleteButton { get; init; }

    public required Button DownloadButton { get; init; }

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

    public static UiNode Create()
    {
        var (name, delete, download) = (Text("", Styles.Body, room: 480), RoseButton("Delete", 190, 72), GreenButton("Download", 210, 72));
        return Card(960, 96, null, name.At(0, 0.5f, 28, 0), Row(16, delete, download).At(1, 0.5f, -20, 0))
            .With(new UIBundleItem { BundleNameText = name, DeleteButton = delete, DownloadButton = download });
    }
}
