namespace Amberlyn.UiKit;

public static class Forms
{
    /// <summary>
    /// Makes a window a form: it grows in the middle of the screen, which is dimmed when the form says so. Its close button closes it,
    /// unless that has a handler of its own.
    /// </summary>
    public static UiNode AsForm(this UiNode window, Form form, params ReadOnlySpan<Component> mediators) =>
        window.AsForm(form, "ui_open", mediators);

    /// <summary>With another sound when it opens: "ui_popup" for windows that stand above others.</summary>
    public static UiNode AsForm(this UiNode window, Form form, string openSound, params ReadOnlySpan<Component> mediators)
    {
        if (window is Window { Close: var close } && !close.Part.HasHandler) close.Clicked(form.Close);
        var sounds = new FormEventSounds { OpenSound = openSound, CloseSound = "ui_close" };
        return new UiNode().With(form, sounds).With(mediators).Add(window.With(new ScaleTween { CloseDuration = 0.2f })).Stretch();
    }

    /// <summary>
    /// Things on the whole screen that come in together from above, or with a negative number from
    /// below, when their form opens. With 0 they fade in.
    /// </summary>
    public static UiNode SlideIn(float from, params ReadOnlySpan<Node?> children) =>
        new UiNode().With(new CanvasGroup(), new SlideTween { OpenFrom = new Vector2(0, from), CloseTo = new Vector2(0, from) })
            .Add(children).Stretch();
}
