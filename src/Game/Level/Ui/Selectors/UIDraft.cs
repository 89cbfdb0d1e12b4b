namespace Amberlyn.Level.Ui;

/// <summary>Board on which a design is assembled from its parts. Nothing uses it yet.</summary>
public sealed class UIDraft : UIBehaviourElement, IPressHandler
{
    private const float ComponentAnimMoveDuration = 0.5f;

    private readonly UiNode _draftContainer = Card(260, 260, Styles.CardChosen),
        _componentContainer = new("parts") { AnchoredPosition = new Vector2(0, -220) };
    private Action? _pointerDownCallback;

    public UIDraft() => TweenContainer = new CanvasGroup();

    public void Init(string draftComponentId, Action pointerDownCallback)
    {
        Cleanup();
        _pointerDownCallback = pointerDownCallback;
        if (UiUtility.GetSelectorIcon(draftComponentId) is { } board) _draftContainer.Add(Picture(board));
    }

    /// <summary>Lets a part fly onto the board. Does nothing if the part has no picture.</summary>
    public void AddComponent(string componentId, Action? onComplete = null)
    {
        if (UiUtility.GetSelectorIcon(componentId) is not { } picture) return;
        var part = Picture(picture);
        _componentContainer.Add(part);
        part.Scale = Vector2.Zero;
        part.WorldMoveTo(_draftContainer.WorldPosition, ComponentAnimMoveDuration).OnStart(() => part.Scale = Vector2.One).OnComplete(() =>
        {
            part.Destroy();
            onComplete?.Invoke();
        });
    }

    public void Cleanup()
    {
        _draftContainer.DestroyChildren();
        _componentContainer.DestroyChildren();
    }

    public void OnPress(PointerEvent pointer)
    {
        pointer.PassOn(Node);
        _pointerDownCallback?.Invoke();
    }

    private static Ui<Picture> Picture(string key)
    {
        var picture = Image(key, 200, 200);
        picture.Part.KeepShape = true;
        return picture;
    }

    [Template(UIElementsBehaviour.Folder + nameof(UIDraft))]
    private static UiNode Create()
    {
        var draft = new UIDraft();
        return new UiNode().With(draft).Add(new UiNode("blocker") { Size = new Vector2(8000) }.With(new HitArea()),
            Group(260, 260, draft._draftContainer, draft._componentContainer).With(draft.TweenContainer!));
    }
}
