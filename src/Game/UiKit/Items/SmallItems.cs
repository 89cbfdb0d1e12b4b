using Amberlyn.Texts;
using Amberlyn.Tutorials;

namespace Amberlyn.UiKit;

/// <summary>Hides things as long as a tutorial that explains them is still to come.</summary>
public sealed class TutorialDependent : Component
{
    [StaticInject] private static ITutorialService _tutorialService = null!;

    public required string TutorialId { get; init; }

    public required IReadOnlyList<Node> Objects { get; init; }

    protected override void OnEnable()
    {
        var shown = _tutorialService.IsTutorialCompleted(TutorialId) || !_tutorialService.IsTutorialAvaliable(TutorialId)
            || _tutorialService.IsTutorialActive(TutorialId);
        foreach (var node in Objects) node.Active = shown;
    }
}

/// <summary>A check mark that jumps in.</summary>
public sealed class UICheckmark : Component
{
    private Figure? _cashedSkeleton;
    private Job? _waiting;

    public Figure CashedSkeleton => _cashedSkeleton ??= Get<Figure>()!;

    /// <param name="enableDelay">Seconds of game time.</param>
    public void SetActiveCheckmark(bool isActive, float enableDelay)
    {
        _waiting?.Stop();
        CashedSkeleton.Enabled = false;
        if (!isActive || !Node.IsActive) return;
        _waiting = Node.Run(async () =>
        {
            await Wait.Seconds(enableDelay);
            CashedSkeleton.Enabled = true;
            CashedSkeleton.Clear();
            CashedSkeleton.Play("animation", blend: 0);
        });
    }

    protected override void OnWake() => CashedSkeleton.Enabled = false;

    public static UiNode Create(float size) => Group(size, size).With(new Figure("Checkmark"), new UICheckmark());
}

/// <summary>Tells from which level on something is open.</summary>
public sealed class UIUnlockLevel : UIBehaviourElement
{
    private int _value;

    public required Label TextLabel { get; init; }

    public int Value
    {
        get => _value;
        set
        {
            _value = value;
            Refresh();
        }
    }

    public override void Show(Action? callback = null, bool force = false)
    {
        World.Terms.Changed -= Refresh;
        World.Terms.Changed += Refresh;
        Node.Active = true;
        callback?.Invoke();
    }

    public override void Hide(Action? callback = null, bool force = false)
    {
        World.Terms.Changed -= Refresh;
        Node.Active = false;
        callback?.Invoke();
    }

    protected override void OnDestroy() => World.Terms.Changed -= Refresh;

    private void Refresh() => TextLabel.Text = string.Format(ScriptLocalization.LOCKED_BOOSTER_DESCRIPTION, _value);

    public static UiNode Create()
    {
        var text = Text("", Styles.Small);
        return Behind("Art/Ui/caption#pill", Row(8, Icon("lock", 32), text).Padded(20, 5, 22, 9))
            .With(new UIUnlockLevel { TextLabel = text });
    }
}

/// <summary>One reward of a finished level.</summary>
public sealed class UICompletedLevelRewardItem : Component
{
    public required IconBehaviour Icon { get; init; }

    public required Label CountText { get; init; }

    public void SetIcon(RewardTypes type, string subType) => Icon.LoadIcon(type, subType, isBigIcon: true);

    public void SetCount(int count) => CountText.Text = $"+{count}";

    public void RebuildLayout() => Layout.Rebuild((UiNode)Node);

    public static UiNode Create()
    {
        var (image, count) = (Kit.Icon("Gems", 130), Text("", Styles.Number, room: 200));
        var icon = new IconBehaviour { InitOnStart = false };
        return Card(216, 216, Styles.CardChosen, Column(2, image.With(icon), count).At(0.5f, 0.5f))
            .With(new UICompletedLevelRewardItem { Icon = icon, CountText = count });
    }
}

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
