namespace Amberlyn.UiKit;

public static class Forms
{
    /// <summary>
    /// Makes a window a form: it grows in the middle of the screen, which is dimmed when the form says so. Its close button closes it,
    /// unless that has a handler of its own.
    /// </summary>
    public static UiNode AsForm(this UiNode window, Form form, params ReadOnlySpan<Component> mediators)
    {
        if (window is Window { Close: var close } && !close.Part.HasHandler) close.Clicked(form.Close);
        return new UiNode().With(form).With(mediators).Add(window.With(new ScaleTween { CloseDuration = 0.2f })).Stretch();
    }
}
