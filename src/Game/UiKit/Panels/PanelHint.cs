namespace Amberlyn.UiKit;

/// <summary>One bubble that explains a panel until the player lets go of the pointer again.</summary>
internal sealed class PanelHint(string term, Vector2 offset)
{
    private UIPopupHint? _hint;

    public void Show(Node node)
    {
        if (_hint is { IsAlive: true } || UIElementsBehaviour.GetInstance(FormNames.ElementsTopUI) is not { } layer) return;
        _hint = layer.Spawn<UIPopupHint>(node.WorldBox.Centre);
        _hint?.Init(World.Terms.Translate(term) ?? term, UIPopupHintPosition.Bottom, offset, () =>
        {
            layer.Despawn(_hint);
            _hint = null;
        });
    }
}
