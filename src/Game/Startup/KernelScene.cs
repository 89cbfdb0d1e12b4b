using Amberlyn.Services.Narrative;

namespace Amberlyn.Startup;

/// <summary>Builds the kernel scene, which stays for the whole run: services, and the canvas of all windows.</summary>
internal static class KernelScene
{
    private const int AboveEverything = 100;

    [Template(Scenes.Folder + KernelApplication.SceneName)]
    public static Node Create()
    {
        var canvas = new UiNode("Windows").With(new Canvas { Order = 1 }, new UIBehaviour());
        foreach (var container in FormLayerNames.BackToFront) canvas.Add(new UiNode(container).Stretch());
        // Effects of a scene, for example passes that fly to a counter, must be in front of the windows, but behind a lesson's finger and bubble.
        canvas.Find(FormLayerNames.ScreenBlocker)!.With(new RaisedLayer());
        var story = new Node("Narrative")
            .With(new Identity(NarrativeService.IdentityGroup, NarrativeService.IdentityId), new NarrativeMessageHandler());
        return new Node().Add(new Node("Kernel").With(new KernelApplication(), new KernelHandler(), new KernelConfiguration()), story, canvas);
    }

    [Template(UIManager.Folder + FormNames.ScreenBlocker)]
    public static Node ScreenBlocker() => Sheet().With(new Form(), new ScreenBlocker());

    /// <summary>Makes the cover that hides a change of scene. It lies in front of everything else.</summary>
    [Template("UI/Behaviours/ScreenFader")]
    public static Node ScreenFader() =>
        new UiNode("Cover").With(new Canvas { Order = AboveEverything }, new CanvasGroup(), new ScreenFader())
            .Add(Sheet(Styles.Cover), Piece("logo-bow", 178, 120).At(0.5f, 0.5f));

    [Template("UI/Behaviours/DialogFader")]
    public static Node DialogFader() => new Node().With(new DialogFader
    {
        PrimaryFader = () => Sheet(Styles.Shade.Fade(0.62f)).Add(Image("Art/Ui/glow", 1960, 1200).At(0.5f, 0.5f)),
        SecondaryFader = () => Sheet(Styles.Shade.Fade(0.4f)),
    });

    /// <summary>Makes a sheet that fills the screen and takes every press.</summary>
    private static UiNode Sheet(Colour? colour = null) =>
        new UiNode("Sheet").With(new Picture { Tint = colour ?? Colour.Clear, TakesPresses = true }).Stretch();
}
