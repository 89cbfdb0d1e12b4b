using Amberlyn.Data.Balance;
using Amberlyn.Looks;
using Amberlyn.Services.Narrative;

namespace Amberlyn.Startup;

/// <summary>The game's start, for the window and for tests alike.</summary>
public static class Boot
{
    /// <summary>Fills the screen while the game loads, and takes longest to paint.</summary>
    public const string FirstPicture = Startup.LoadingScene.Backdrop;

    /// <summary>The first one.</summary>
    public const string LoadingScene = "Loading";

    private static readonly PerGame<Exception?> Failure = new(() => null);
    private static readonly PerGame<string?> Opened = new(() => null);
    private static readonly PerGame<bool> Shown = new(() => false);
    private static readonly PerGame<bool> Opening = new(() => false);

    /// <summary>The scene or window that somebody wants to look at: there is nothing to ask and to tell before it.</summary>
    internal static string? Open => Opened.Value;

    /// <summary>What is to be opened is a window, in front of a level that does not begin.</summary>
    internal static bool IsWindowWanted => Open is { } name && !IsScene(name);

    /// <summary>The scene or window that was to be opened is there.</summary>
    public static bool IsShown => Shown.Value;

    /// <summary>What is to be seen next is still being read or built.</summary>
    public static bool IsLoading => KernelApplication.IsLoading || KernelApplication.IsSwitching || LocalSceneContext.IsComing || Opening.Value;

    /// <summary>Call once after <see cref="World.Begin"/>: registers all templates and scenes and opens the loading scene.</summary>
    /// <param name="open">Leads straight to this scene or window. An unknown name is an <see cref="ArgumentException"/>.</param>
    public static void Start(string? open = null)
    {
        Templates.Register(typeof(Boot).Assembly);
        PicturePaths.Register();
        if (open is not null && !IsScene(open) && !World.Content.Has(UIManager.Folder + open))
            throw new ArgumentException($"There is no scene and no window '{open}'");
        // Every start leads to the first scene by itself.
        (Opened.Value, Shown.Value) = open == LoadingScene ? (null, true) : (open, false);
        DataService.ReadAhead();
        Scenes.Background.Run(Begin);
    }

    /// <summary>Makes the player one who has come as far as the name of a level says ("Game-City_1-77").</summary>
    public static Task ComeTo(string level) => Scenes.Background.RunAwaitable(() => AnyLevel.ComeTo(level));

    /// <summary>Ends everything and begins again with the loading scene, which first shows what went wrong.</summary>
    public static void Restart(Exception error)
    {
        // Whatever else fails while all that ends is of no interest.
        if (Failure.Value is not null) return;
        Failure.Value = error;
        Opening.Value = false;
        Scenes.Background.Run(async () =>
        {
            // The kernel last: the others still need its services to end.
            foreach (var scene in Scenes.All.Reverse().ToArray()) await Scenes.Unload(scene);
            // A window may have held the game.
            World.Clock.Scale = 1;
            await Begin();
        });
    }

    private static async Task Begin()
    {
        try
        {
            await Scenes.Load(LoadingScene);
        }
        catch (Exception error)
        {
            Log.Exception(error, LoadingScene);
            // What shows failures is broken itself: words must do.
            var words = new Label($"{ScriptLocalization.CAPTIONS.FAILURE_TEXT}\n{error.Message}", Styles.Light) { Wrap = true };
            Scenes.Create("Failure").Add(new UiNode("Canvas").With(new Canvas(), words));
        }
    }

    internal static Exception? TakeFailure()
    {
        var failure = Failure.Value;
        Failure.Value = null;
        return failure;
    }

    /// <summary>Goes to the wanted scene, or shows the wanted window in front of the shop.</summary>
    internal static void Show(string name) => LocalSceneContext.Begin(Scenes.Background, async () =>
    {
        Opening.Value = true;
        await AnyLevel.ComeTo(name);
        await KernelApplication.LoadScene(IsScene(name) ? AnyLevel.SceneOf(name) : "Game");
        await Wait.Until(() => LocalSceneContext.IsPlayed);
        if (!IsScene(name)) Templates.OpenSample(typeof(Boot).Assembly, name);
        if (AnyLevel.IsDialogue(name)) NarrativeService.Show(name);
        (Opening.Value, Shown.Value) = (false, true);
    });

    private static bool IsScene(string name) => World.Content.Has(Scenes.Folder + AnyLevel.SceneOf(name));
}
