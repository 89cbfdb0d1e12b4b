using System.Diagnostics;
using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Keeps pictures as they are shown, at the window's real scale. Other threads paint them.</summary>
internal sealed class PictureCache
{
    private const float RestAfterResize = 0.2f;

    /// <summary>Bytes that are kept over a change of scene.</summary>
    private const long MaxMemory = 600 << 20;

    /// <summary>Pixels that take the place of old ones in one frame, after a resize: copying them to the graphics card takes time.</summary>
    private const int MaxRenewed = 1 << 20;

    /// <summary>Milliseconds that a frame waits for the pictures of windows, all in all. Longer waits would be seen as a jerk.</summary>
    private const int MaxWait = 6;

    private static readonly PerGame<PictureCache> Present = new(() => new PictureCache());

    private readonly PictureFiles _files = World.Content.Pictures;
    private readonly Dictionary<(string Key, int Step), CachedPicture> _all = [];
    private readonly List<CachedPicture> _coming = [];
    private Vector2 _window;
    private double _resizedAt, _waited;
    private int _lastFrame = -2, _lastFree;

    /// <summary>Other threads have pictures to paint.</summary>
    public static bool IsPainting => Present.Value._coming.Count > 0;

    /// <summary>The picture in a size near the wanted one; painting begins if nobody asked before.</summary>
    public static CachedPicture Find(string key, float zoom)
    {
        var now = Present.Value;
        // Four sizes per doubling: never enlarged, never shrunk by more than a sixth.
        var step = Math.Clamp((int)MathF.Ceiling(MathF.Log2(zoom) * 4 - 0.1f), -16, 12);
        if (!now._all.TryGetValue((key, step), out var picture))
            now._all.Add((key, step), picture = new CachedPicture(key, MathF.Pow(2, step / 4f)));
        Begin(picture);
        return picture;
    }

    public static void Begin(CachedPicture picture)
    {
        picture.LastWanted = World.Clock.Frame;
        if (!picture.IsDone && picture.Coming is null) Paint(picture);
    }

    private static void Paint(CachedPicture picture)
    {
        var (now, pixels) = (Present.Value, picture.Zoom * Atlas.Shared.Sharpness);
        picture.Coming = Task.Run(() => Painting.Of(now._files, picture.Key, pixels));
        now._coming.Add(picture);
    }

    /// <summary>
    /// Before a picture is drawn: waits until it is painted, unless the one from before a resize will do. Returns false if it is not
    /// there yet.
    /// </summary>
    /// <param name="isComplete">Waits for everything, however long it takes.</param>
    /// <param name="mayBeLate">A later frame may bring it when this one has waited long enough.</param>
    public static bool Show(CachedPicture picture, bool isComplete, bool mayBeLate = false)
    {
        Begin(picture);
        if (picture.IsDone || !isComplete && picture.Sprite is not null) return true;
        if (!isComplete && mayBeLate && !Present.Value.IsPaintedInTime(picture.Coming!)) return false;
        Present.Value.Place(picture);
        return true;
    }

    /// <summary>Once per frame: takes over what was painted in the background, and renews everything some time after a resize.</summary>
    public static void Step()
    {
        var now = Present.Value;
        (now._lastFrame, now._waited) = (World.Clock.Frame, 0);
        now.TakePainted();
        var screen = World.Screen;
        if (now._window != screen.Window) (now._window, now._resizedAt) = (screen.Window, World.Clock.RealTime);
        var rests = World.Clock.RealTime - now._resizedAt >= RestAfterResize;
        if (!rests || screen.Sharpness == Atlas.Shared.Sharpness) return;
        now.Renew(atOnce: false);
        now.PaintAnew();
    }

    /// <summary>Begins to paint what the list names. As long as nobody draws there is no need, and it is not asked.</summary>
    public static Loading Preload(Func<IEnumerable<CachedPicture>> pictures) =>
        new(World.Clock.Frame - Present.Value._lastFrame > 1 ? [] : [.. pictures().Distinct()]);

    /// <summary>
    /// Between two scenes: when pictures take much memory those go that the last scene did not show, longest unseen first; they are
    /// painted anew when they are shown again. If that is not enough, because of people and letters, all go.
    /// </summary>
    public static void Free()
    {
        var (now, memory) = (Present.Value, Atlas.Shared.Memory);
        Pages.Renew();
        var unseen = now._all.Values.Where(picture => picture.LastWanted < now._lastFree && picture.Sprite is not null);
        foreach (var picture in unseen.OrderBy(static picture => picture.LastWanted).ToArray())
        {
            if (memory <= MaxMemory) break;
            memory -= picture.Sprite!.Memory;
            picture.Sprite.Free();
            picture.IsDone = false;
        }
        now._lastFree = World.Clock.Frame;
        if (memory > MaxMemory) now.Renew(atOnce: true);
    }

    private bool IsPaintedInTime(Task painting)
    {
        if (painting.IsCompleted) return true;
        if (_waited >= MaxWait) return false;
        var start = Stopwatch.GetTimestamp();
        var isPainted = Task.WaitAny([painting], (int)Math.Ceiling(MaxWait - _waited)) == 0;
        _waited += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return isPainted;
    }

    private void TakePainted()
    {
        var renewed = 0;
        for (var i = 0; i < _coming.Count;)
        {
            var picture = _coming[i];
            var isRenewed = picture.Sprite is not null;
            if (!picture.Coming!.IsCompleted || isRenewed && renewed > MaxRenewed)
            {
                i++;
                continue;
            }
            Place(picture);
            if (isRenewed) renewed += picture.Sprite!.Width * picture.Sprite.Height;
        }
    }

    private void Place(CachedPicture picture)
    {
        Begin(picture);
        _coming.Remove(picture);
        picture.IsDone = true;
        try
        {
            var painting = picture.Coming!.GetAwaiter().GetResult();
            if (painting is null)
            {
                // Says what is wrong with the file.
                World.Content.Measure(picture.Key);
            }
            else if (painting.Crop.IsEmpty)
            {
                painting.Dispose();
            }
            else
            {
                picture.Sprite = Atlas.Shared.Add(painting.Bitmap, painting.Crop, spread: true);
                (picture.Covers, picture.Pieces, picture.Opaque) = (painting.Covers, painting.Pieces, painting.Opaque);
            }
        }
        catch (ContentException error)
        {
            Log.Error(error.Message);
        }
        picture.Coming = null;
    }

    private void Renew(bool atOnce)
    {
        Atlas.Renew(atOnce);
        _coming.Clear();
        foreach (var picture in _all.Values)
        {
            picture.Coming?.ContinueWith(static late => late.Result?.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
            (picture.IsDone, picture.Coming) = (false, null);
        }
    }

    /// <summary>All that this scene has shown; what is on screen comes first.</summary>
    private void PaintAnew()
    {
        var shown = _all.Values.Where(picture => picture.LastWanted >= _lastFree);
        foreach (var picture in shown.OrderByDescending(static picture => picture.LastWanted).ToArray()) Begin(picture);
    }
}

/// <summary>Pictures on their way into memory.</summary>
public sealed class Loading
{
    private readonly CachedPicture[] _all;

    internal Loading(CachedPicture[] pictures) => _all = pictures;

    public bool IsDone => Array.TrueForAll(_all, static picture => picture.Coming is null);

    /// <summary>0 to 1.</summary>
    public float Progress => _all.Length == 0 ? 1 : (float)_all.Count(static picture => picture.Coming is null) / _all.Length;
}
