namespace Amberlyn.Startup;

/// <summary>The game's start, for the window and for tests alike.</summary>
public static class Boot
{
    /// <summary>Call once after <see cref="World.Begin"/>: registers all templates and scenes and opens the loading scene.</summary>
    public static void Start() => throw new NotImplementedException();
}
