namespace Amberlyn.Level.Ui;

/// <summary>List of items to choose from, which closes when the player presses beside it. Nothing uses it yet.</summary>
public sealed class UISelector : UISharedSelector, IPressHandler
{
    /// <summary>Maximum horizontal distance of the list from the middle of the screen, in design pixels.</summary>
    private const float Farthest = 450;

    private static readonly Vector2 Everywhere = new(8000);

    public override void Init(string parentEntityId, IReadOnlyList<string> items, Action<string> callback)
    {
        base.Init(parentEntityId, items, callback);
        if (items.Count > 0) Node.Position = Node.Position with { X = Math.Clamp(Node.Position.X, -Farthest, Farthest) };
    }

    public void OnPress(PointerEvent pointer)
    {
        UIElementsBehaviour.GetInstance(FormNames.ElementsMiddleUI)?.Despawn(this);
        pointer.PassOn(Node);
        Callback?.Invoke("");
    }

    [Template(UIElementsBehaviour.Folder + nameof(UISelector))]
    private static UiNode Create() => new UISelector().Assemble(new UiNode("blocker") { Size = Everywhere }.With(new HitArea()));
}
