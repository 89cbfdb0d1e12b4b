using System.Collections.Concurrent;

namespace Amberlyn.Engine;

/// <summary>Keeps the pictures that are shown on texture pages, at the window's real scale.</summary>
internal sealed class Gallery
{
    private const float RestAfterResize = 0.2f;

    private static readonly PerGame<Gallery> Present = new(() => new Gallery());

    private readonly PictureFiles _files = World.Content.Pictures;
    private readonly Dictionary<(string Key, int Step), Print> _prints = [];
    private readonly ConcurrentQueue<(Print Print, Painting? Painting, Atlas For)> _arrived = [];
    private System.Numerics.Vector2 _window;
    private double _resizedAt;
    private int _lastFrame = -2;

    /// <summary>The picture in a size near the wanted one. What is not there yet is painted at once.</summary>
    public static Print Find(string key, float zoom)
    {
        var gallery = Present.Value;
        // Four sizes per doubling: never enlarged, never shrunk by more than a sixth.
        var print = gallery.Get(key, Math.Clamp((int)MathF.Ceiling(MathF.Log2(zoom) * 4 - 0.1f), -16, 12));
        gallery.Show(print);
        return print;
    }

    /// <summary>For every drawing of a print that somebody kept.</summary>
    public static void Touch(Print print) => Present.Value.Show(print);

    /// <summary>Once per frame: takes over what was painted in the background, and renews everything some time after a resize.</summary>
    public static void Step()
    {
        var gallery = Present.Value;
        gallery._lastFrame = World.Clock.Frame;
        gallery.TakeArrived();
        var screen = World.Screen;
        if (gallery._window != screen.Window) (gallery._window, gallery._resizedAt) = (screen.Window, World.Clock.RealTime);
        if (screen.Sharpness != Atlas.Shared.Sharpness && World.Clock.RealTime - gallery._resizedAt >= RestAfterResize) gallery.Renew(static _ => true);
    }

    /// <summary>Paints these on other threads. As long as nobody draws there is no need.</summary>
    public static Loading Preload(IEnumerable<string> keys)
    {
        var gallery = Present.Value;
        if (World.Clock.Frame - gallery._lastFrame > 1) return new Loading([]);
        var prints = keys.Distinct().Select(key => gallery.Get(key, 0)).Where(static print => !print.IsDone).ToArray();
        gallery.PaintBehind(prints);
        return new Loading(prints);
    }

    /// <summary>Frees the memory of all pictures but these; others come back when they are shown again.</summary>
    public static void Keep(Predicate<string> key) => Present.Value.Renew(key);

    private Print Get(string key, int step)
    {
        if (!_prints.TryGetValue((key, step), out var print)) _prints.Add((key, step), print = new Print(key, MathF.Pow(2, step / 4f)));
        return print;
    }

    private void Show(Print print)
    {
        print.LastShown = World.Clock.Frame;
        if (!print.IsDone) Place(print, Painting.Of(_files, print.Key, print.Zoom * Atlas.Shared.Sharpness));
    }

    private void Renew(Predicate<string> kept)
    {
        var (now, done) = (World.Clock.Frame, _prints.Values.Where(static print => print.IsDone).ToArray());
        foreach (var print in done) (print.IsDone, print.Sprite) = (false, null);
        Atlas.Renew();
        var sharpness = Atlas.Shared.Sharpness;
        var wanted = done.Where(print => kept(print.Key)).ToLookup(print => now - print.LastShown < 60);
        // What is on screen changes together.
        foreach (var (print, painting) in wanted[true].AsParallel().Select(print => (print, Painting.Of(_files, print.Key, print.Zoom * sharpness))).ToArray())
            Place(print, painting);
        PaintBehind([.. wanted[false]]);
    }

    private void PaintBehind(Print[] prints)
    {
        if (prints.Length == 0) return;
        var atlas = Atlas.Shared;
        var half = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
        _ = Task.Run(() => Parallel.ForEach(prints, half, print => _arrived.Enqueue((print, Painting.Of(_files, print.Key, print.Zoom * atlas.Sharpness), atlas))));
    }

    private void TakeArrived()
    {
        while (_arrived.TryDequeue(out var arrived))
        {
            var (print, painting, atlas) = arrived;
            if (!print.IsDone && atlas == Atlas.Shared)
            {
                Place(print, painting);
                continue;
            }
            painting?.Dispose();
            if (!print.IsDone) PaintBehind([print]);
        }
    }

    private static void Place(Print print, Painting? painting)
    {
        // Says what is wrong with the file, here on the main thread.
        if (painting is null) World.Content.Measure(print.Key);
        print.IsDone = true;
        if (painting is null) return;
        if (!painting.Crop.IsEmpty) (print.Sprite, print.Covers) = (Atlas.Shared.Add(painting.Bitmap, painting.Crop), painting.Covers);
        painting.Dispose();
    }
}

/// <summary>Pictures on their way into memory.</summary>
public sealed class Loading
{
    private readonly Print[] _prints;

    internal Loading(Print[] prints) => _prints = prints;

    public bool IsDone => Array.TrueForAll(_prints, static print => print.IsDone);

    /// <summary>0 to 1.</summary>
    public float Progress => _prints.Length == 0 ? 1 : (float)_prints.Count(static print => print.IsDone) / _prints.Length;
}
