using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Keeps the pictures that are shown on texture pages, at the window's real scale. Other threads paint them.</summary>
internal sealed class Prints
{
    private const float RestAfterResize = 0.2f;

    /// <summary>Pages are kept over a change of scene up to here.</summary>
    private const int MostPages = 6;

    /// <summary>So many pixels are taken over in one frame, unless they are shown in it.</summary>
    private const int MostPixels = 1 << 22;

    private static readonly PerGame<Prints> Present = new(() => new Prints());

    private readonly PictureFiles _files = World.Content.Pictures;
    private readonly Dictionary<(string Key, int Step), Print> _all = [];
    private readonly List<Print> _coming = [];
    private Vector2 _window;
    private double _resizedAt;
    private int _lastFrame = -2, _lastFree;

    /// <summary>Other threads have pictures to paint.</summary>
    public static bool IsPainting => Present.Value._coming.Count > 0;

    /// <summary>The picture in a size near the wanted one; painting begins if nobody asked before.</summary>
    public static Print Find(string key, float zoom)
    {
        var now = Present.Value;
        // Four sizes per doubling: never enlarged, never shrunk by more than a sixth.
        var step = Math.Clamp((int)MathF.Ceiling(MathF.Log2(zoom) * 4 - 0.1f), -16, 12);
        if (!now._all.TryGetValue((key, step), out var print))
            now._all.Add((key, step), print = new Print(key, MathF.Pow(2, step / 4f)));
        Begin(print);
        return print;
    }

    public static void Begin(Print print)
    {
        print.LastWanted = World.Clock.Frame;
        if (!print.IsDone && print.Coming is null) Paint(print);
    }

    private static void Paint(Print print)
    {
        var (now, pixels) = (Present.Value, print.Zoom * Atlas.Shared.Sharpness);
        print.Coming = Task.Run(() => Painting.Of(now._files, print.Key, pixels));
        now._coming.Add(print);
    }

    /// <summary>Before a print is drawn: waits until it is painted, unless the one from before a resize will do.</summary>
    public static void Show(Print print, bool isComplete)
    {
        Begin(print);
        if (!print.IsDone && (isComplete || print.Sprite is null)) Present.Value.Place(print);
    }

    /// <summary>Once per frame: takes over what was painted in the background, and renews everything some time after a resize.</summary>
    public static void Step()
    {
        var now = Present.Value;
        now._lastFrame = World.Clock.Frame;
        var pixels = 0;
        for (var i = now._coming.Count - 1; i >= 0; i--)
        {
            var print = now._coming[i];
            if (!print.Coming!.IsCompleted || pixels > MostPixels) continue;
            now.Place(print);
            if (print.Sprite is { } sprite) pixels += (int)(sprite.Texture.Size.X * sprite.Texture.Size.Y * Atlas.PageSize * Atlas.PageSize);
        }
        var screen = World.Screen;
        if (now._window != screen.Window) (now._window, now._resizedAt) = (screen.Window, World.Clock.RealTime);
        var rests = World.Clock.RealTime - now._resizedAt >= RestAfterResize;
        if (!rests || screen.Sharpness == Atlas.Shared.Sharpness) return;
        now.Renew(atOnce: false);
        now.PaintAnew();
    }

    /// <summary>Begins to paint what the list names. As long as nobody draws there is no need, and it is not asked.</summary>
    public static Loading Preload(Func<IEnumerable<Print>> prints) =>
        new(World.Clock.Frame - Present.Value._lastFrame > 1 ? [] : [.. prints().Distinct()]);

    /// <summary>Between two scenes: once pictures fill many pages all are freed. What is shown next is painted anew.</summary>
    public static void Free()
    {
        Present.Value._lastFree = World.Clock.Frame;
        if (Atlas.Shared.Pages.Skip(MostPages).Any()) Present.Value.Renew(atOnce: true);
    }

    private void Place(Print print)
    {
        Begin(print);
        _coming.Remove(print);
        print.IsDone = true;
        try
        {
            using var painting = print.Coming!.GetAwaiter().GetResult();
            if (painting is null)
            {
                // Says what is wrong with the file.
                World.Content.Measure(print.Key);
            }
            else if (!painting.Crop.IsEmpty)
            {
                print.Sprite = Atlas.Shared.Add(painting.Bitmap, painting.Crop, spread: true);
                (print.Covers, print.Pieces, print.Opaque) = (painting.Covers, painting.Pieces, painting.Opaque);
            }
        }
        catch (ContentException error)
        {
            Log.Error(error.Message);
        }
        print.Coming = null;
    }

    private void Renew(bool atOnce)
    {
        Atlas.Renew(atOnce);
        _coming.Clear();
        foreach (var print in _all.Values)
        {
            print.Coming?.ContinueWith(static late => late.Result?.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
            (print.IsDone, print.Coming) = (false, null);
        }
    }

    /// <summary>All that this scene has shown; what is on screen comes first.</summary>
    private void PaintAnew()
    {
        foreach (var print in _all.Values.Where(print => print.LastWanted >= _lastFree).OrderByDescending(static print => print.LastWanted).ToArray()) Begin(print);
    }
}

/// <summary>Pictures on their way into memory.</summary>
public sealed class Loading
{
    private readonly Print[] _all;

    internal Loading(Print[] prints) => _all = prints;

    public bool IsDone => Array.TrueForAll(_all, static print => print.Coming is null);

    /// <summary>0 to 1.</summary>
    public float Progress => _all.Length == 0 ? 1 : (float)_all.Count(static print => print.Coming is null) / _all.Length;
}
