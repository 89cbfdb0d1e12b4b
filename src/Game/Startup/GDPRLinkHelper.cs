using Amberlyn.Data.Backend;

namespace Amberlyn.Startup;

/// <summary>
/// Opens the terms or the privacy policy when the player taps its link in the label on the same node. If the document has no web address, a
/// short text in the game is shown instead.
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

    /// <param name="node">Node with the link.</param>
    internal static void Open(string link, Node node)
    {
        if (link == "Terms" && !NexoC.OpenTerms())
            FormAgreement.Show(node, ScriptLocalization.AGREEMENTS.TERMS_TITLE, ScriptLocalization.AGREEMENTS.TERMS);
        else if (link == "Privacy" && !NexoC.OpenPrivacy())
            FormAgreement.Show(node, ScriptLocalization.AGREEMENTS.PRIVACY_TITLE,
                string.Format(ScriptLocalization.AGREEMENTS.PRIVACY, World.Files.Path));
    }

    /// <summary>Makes a line of text with links to the terms and the privacy policy.</summary>
    public static UiNode CreateLinks() => Text(ScriptTerms.CAPTIONS.AGREEMENTS, room: 600).With(new HitArea(), new GDPRLinkHelper());
}
