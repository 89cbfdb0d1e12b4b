namespace Amberlyn.Startup;

/// <summary>The game's start, for the window and for tests alike.</summary>
public static class Boot
{
    private const string LoadingScene = "Loading";

    private static readonly PerGame<Exception?> Failure = new(() => null);

    /// <summary>Call once after <see cref="World.Begin"/>: registers all templates and scenes and opens the loading scene.</summary>
    public static void Start()
    {
        Templates.Register(typeof(Boot).Assembly);
        Scenes.Background.Run(() => Scenes.Load(LoadingScene));
    }

    /// <summary>Ends everything and begins again with the loading scene, which first shows what went wrong.</summary>
    public static void Restart(Exception error) => Scenes.Background.Run(async () =>
    {
        Failure.Value = error;
        foreach (var scene in Scenes.All.ToArray()) await Scenes.Unload(scene);
        await Scenes.Load(LoadingScene);
    });

    internal static Exception? TakeFailure()
    {
        var failure = Failure.Value;
        Failure.Value = null;
        return failure;
    }
}
