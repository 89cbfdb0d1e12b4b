namespace Amberlyn.Engine;

/// <summary>The running game as the engine sees it. One runs at a time; after <see cref="End"/> nothing of it is left.</summary>
public static class World
{
    private static Running? _running;

    /// <summary>Changes with every game; <see cref="PerGame{T}"/> forgets by it.</summary>
    public static int GameNumber { get; private set; }

    public static Host Host => Now.Host;

    public static Clock Clock => Now.Clock;

    public static Chance Chance => Now.Chance;

    public static Input Input => Now.Input;

    public static Screen Screen => Now.Screen;

    public static Catalogue Content => Now.Content;

    public static DataFolder Files => Now.Files;

    /// <summary>Where developer windows put what they export.</summary>
    public static DataFolder Exports => Now.Exports;

    public static Settings Settings => Now.Settings;

    public static Sound Sound => Now.Sound;

    public static Terms Terms => Now.Terms;

    internal static Loop Loop => Now.Loop;

    private static Running Now => _running ?? throw new InvalidOperationException("No game is running: call World.Begin first");

    public static void Begin(Host host)
    {
        End();
        _running = new Running(host, new DataFolder(host.DataFolder));
    }

    /// <summary>One frame, without drawing. <paramref name="seconds"/>: real time since the last one.</summary>
    public static void Step(float seconds) => Loop.Frame(seconds);

    /// <summary>The player has left the window, and perhaps never comes back, or has come back.</summary>
    public static void Pause(bool paused)
    {
        // Minimised, a window has lost the focus too; it also comes back from having been large.
        if (paused == Now.IsPaused) return;
        Now.IsPaused = Sound.IsPaused = paused;
        Loop.Tell(component => component.OnPause(paused));
        if (!paused) return;
        Settings.Save();
        Files.Finish();
    }

    /// <summary>The window has come to the front, or another one has.</summary>
    public static void Focus(bool focused) => Loop.Tell(component => component.OnFocus(focused));

    /// <summary>Quits: hooks first, then the game scene, then the kernel; nothing that a game kept in statics survives.</summary>
    public static void End()
    {
        if (_running is not null)
        {
            Loop.Quit();
            if (!Files.Finish()) Log.Error($"The disk has not taken all data: {Files.Path}");
        }
        _running?.Dispose();
        _running = null;
        GameNumber++;
    }

    private sealed class Running(Host host, DataFolder files) : IDisposable
    {
        public readonly Host Host = host;
        public readonly Clock Clock = new(host.Wall);
        public readonly Chance Chance = new(host.Seed);
        public readonly Input Input = new();
        public readonly Screen Screen = new();
        public readonly Catalogue Content = new(host.ContentFolder);
        public readonly DataFolder Files = files;
        public readonly DataFolder Exports = new(host.ExportFolder ?? Path.Combine(host.DataFolder, "Exports"));
        public readonly Settings Settings = new(files);
        public readonly Sound Sound = new(host.Speakers, Path.Combine(host.ContentFolder, "Audio"));
        public readonly Terms Terms = new(Path.Combine(host.ContentFolder, "Texts"));
        public readonly Loop Loop = new();
        public bool IsPaused;

        public void Dispose()
        {
            Sound.Dispose();
            Atlas.End();
            Pages.End();
            Files.Dispose();
        }
    }
}
