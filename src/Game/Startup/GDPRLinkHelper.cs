using Amberlyn.Data.Backend;

namespace Amberlyn.Startup;

/// <summary>
/// Opens the texts that players agree to, from the links of the label on the same node. Without an address a short text of the game's
/// own is shown.
/// </summary>
public sealed class GDPRLinkHelper : Component, IClickHandler
{
    public event Action<string>? OnGDPRLinkClicked;

    public void OnClick(PointerEvent pointer)
    {
        if (Get<Label>()?.LinkAt(pointer.WorldPosition) is not { } link) return;
        Log.Info($"OnGDPRLinkClicked: {link}");
        OnGDPRLinkClicked?.Invoke(link);
        Open(link, Node);
    }

    /// <param name="node">Where the link stands.</param>
    internal static void Open(string link, Node node)
    {
        if (link == "Terms" && !NexoC.OpenTerms())
            FormAgreement.Show(node, ScriptLocalization.AGREEMENTS.TERMS_TITLE, ScriptLocalization.AGREEMENTS.TERMS);
        else if (link == "Privacy" && !NexoC.OpenPrivacy())
            FormAgreement.Show(node, ScriptLocalization.AGREEMENTS.PRIVACY_TITLE, string.Format(ScriptLocalization.AGREEMENTS.PRIVACY, World.Files.Path));
    }

    /// <summary>Both of them in a line.</summary>
    public static UiNode CreateLinks() => Text(ScriptTerms.CAPTIONS.AGREEMENTS).With(new HitArea(), new GDPRLinkHelper());
}
