namespace Amberlyn.UiKit;

public static class Forms
{
    /// <summary>
    /// Turns a window into a form, and lets the window grow when the form opens. The window's close button closes the form, unless it has a
    /// click handler already.
    /// </summary>
    public static UiNode AsForm(this UiNode window, Form form, params ReadOnlySpan<Component> mediators) =>
        window.AsForm(form, "ui_open", mediators);

    /// <summary>Turns a window into a form that opens with the given sound, for example "ui_popup" for a window in front of another one.</summary>
    public static UiNode AsForm(this UiNode window, Form form, string openSound, params ReadOnlySpan<Component> mediators)
    {
        if (window is Window { Close: var close } && !close.Part.HasHandler) close.Clicked(form.Close);
        var sounds = new FormEventSounds { OpenSound = openSound, CloseSound = "ui_close" };
        return new UiNode().With(form, sounds).With(mediators).Add(window.With(new ScaleTween { CloseDuration = 0.2f })).Stretch();
    }

    /// <summary>
    /// Creates a full-screen group that slides in when its form opens. It comes from above if <paramref name="from"/> is positive, from below if
    /// it is negative, and fades in place if it is 0.
    /// </summary>
    public static UiNode SlideIn(float from, params ReadOnlySpan<Node?> children) =>
        new UiNode().With(new CanvasGroup(), new SlideTween { OpenFrom = new Vector2(0, from), CloseTo = new Vector2(0, from) })
            .Add(children).Stretch();
}
