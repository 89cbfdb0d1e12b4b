using Amberlyn.Data.Backend;

namespace Amberlyn.Startup;

/// <summary>Opens the texts that players agree to, from the links of the label on the same node.</summary>
public sealed class GDPRLinkHelper : Component, IClickHandler
{
    public event Action<string>? OnGDPRLinkClicked;

    public void OnClick(PointerEvent pointer)
    {
        if (Get<Label>()?.LinkAt(pointer.WorldPosition) is not { } link) return;
        Log.Info($"OnGDPRLinkClicked: {link}");
        OnGDPRLinkClicked?.Invoke(link);
        if (link == "Terms") NexoC.OpenTerms();
        else if (link == "Privacy") NexoC.OpenPrivacy();
    }

    /// <summary>Both of them in a line.</summary>
    public static UiNode CreateLinks() => Text(ScriptTerms.CAPTIONS.AGREEMENTS).With(new HitArea(), new GDPRLinkHelper());
}
