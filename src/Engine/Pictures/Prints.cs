using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Keeps pictures as they are shown, at the window's real scale. Other threads paint them.</summary>
internal sealed class Prints
{
    private const float RestAfterResize = 0.2f;

    /// <summary>Bytes that are kept over a change of scene.</summary>
    private const long MostMemory = 600 << 20;

    /// <summary>Pixels that take the place of old ones in one frame, after a resize: copying them to the graphics card takes time.</summary>
    private const int MostRenewed = 1 << 20;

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
        now.TakePainted();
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

    /// <summary>
    /// Between two scenes: when pictures take much memory those go that the last scene did not show, longest unseen first; they are
    /// painted anew when they are shown again. If that is not enough, because of people and letters, all go.
    /// </summary>
    public static void Free()
    {
        var (now, memory) = (Present.Value, Atlas.Shared.Memory);
        Pages.Renew();
        var unseen = now._all.Values.Where(print => print.LastWanted < now._lastFree && print.Sprite is not null);
        foreach (var print in unseen.OrderBy(static print => print.LastWanted).ToArray())
        {
            if (memory <= MostMemory) break;
            memory -= print.Sprite!.Memory;
            print.Sprite.Free();
            print.IsDone = false;
        }
        now._lastFree = World.Clock.Frame;
        if (memory > MostMemory) now.Renew(atOnce: true);
    }

    private void TakePainted()
    {
        var renewed = 0;
        for (var i = 0; i < _coming.Count;)
        {
            var print = _coming[i];
            var isRenewed = print.Sprite is not null;
            if (!print.Coming!.IsCompleted || isRenewed && renewed > MostRenewed)
            {
                i++;
                continue;
            }
            Place(print);
            if (isRenewed) renewed += print.Sprite!.Width * print.Sprite.Height;
        }
    }

    private void Place(Print print)
    {
        Begin(print);
        _coming.Remove(print);
        print.IsDone = true;
        try
        {
            var painting = print.Coming!.GetAwaiter().GetResult();
            if (painting is null)
            {
                // Says what is wrong with the file.
                World.Content.Measure(print.Key);
            }
            else if (painting.Crop.IsEmpty)
            {
                painting.Dispose();
            }
            else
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
        var shown = _all.Values.Where(print => print.LastWanted >= _lastFree);
        foreach (var print in shown.OrderByDescending(static print => print.LastWanted).ToArray()) Begin(print);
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
