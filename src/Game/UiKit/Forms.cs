namespace Amberlyn.UiKit;

public static class Forms
{
    /// <summary>Makes a window a form: it grows in the middle of the screen, which is dimmed when the form says so.</summary>
    public static UiNode AsForm(this UiNode window, Form form, params ReadOnlySpan<Component> mediators)
    {
        window.Components.Add(new ScaleTween { CloseDuration = 0.2f });
        return new UiNode().With(form).With(mediators).Carry(window).Stretch();
    }
}
