namespace Amberlyn.Startup;

/// <summary>Tells which link of the label on the same node was clicked.</summary>
public sealed class GDPRLinkHelper : Component, IClickHandler
{
    public event Action<string>? OnGDPRLinkClicked;

    public void OnClick(PointerEvent pointer)
    {
        if (Get<Label>()?.LinkAt(pointer.WorldPosition) is { } link) OnGDPRLinkClicked?.Invoke(link);
    }
}
