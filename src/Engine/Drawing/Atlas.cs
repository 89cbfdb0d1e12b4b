using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>
/// Keeps all pictures and letters that are painted for the window's size. Some time after the window was resized another atlas stands
/// there: whoever keeps sprites compares, and has his painted anew. Until that is done the old ones can be drawn. Only the main thread adds.
/// </summary>
public sealed class Atlas
{
    /// <summary>How many frames in a row must do without an old atlas before it goes.</summary>
    private const int FramesBeforeRemoval = 60;

    private static readonly PerGame<Atlas> Present = new(static () => new Atlas { Sharpness = World.Screen.Sharpness });
    private static readonly PerGame<List<Atlas>> Old = new(static () => []);

    private readonly List<Sprite> _sprites = [];

    public static Atlas Shared => Present.Value;

    /// <summary>Texture pixels in one design pixel: the scale to paint at.</summary>
    public float Sharpness { get; init; } = 1;

    /// <summary>Nothing of it can be drawn any more.</summary>
    public bool IsGone { get; private set; }

    /// <summary>Bytes that all its pictures take.</summary>
    internal long Memory
    {
        get
        {
            _sprites.RemoveAll(static sprite => sprite.IsGone);
            return _sprites.Sum(static sprite => sprite.Memory);
        }
    }

    /// <summary>The frame in which one of its pictures was last drawn.</summary>
    internal int LastShown { get; set; } = World.Clock.Frame;

    /// <summary>Paints a new picture of this size in pixels; the canvas is empty.</summary>
    public Sprite Add(int width, int height, Action<SKCanvas> paint)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), SKBitmapAllocFlags.ZeroPixels);
        using var canvas = new SKCanvas(bitmap);
        paint(canvas);
        return Add(bitmap, bitmap.Info.Rect);
    }

    /// <inheritdoc cref="Sprite(Atlas, SKBitmap, SKRectI, bool)"/>
    internal Sprite Add(SKBitmap bitmap, SKRectI part, bool spread = false)
    {
        if (Math.Max(part.Width, part.Height) > TexturePage.Largest)
            throw new ArgumentException($"{part.Width} x {part.Height} pixels do not fit on a page");
        var sprite = new Sprite(this, bitmap, part, spread);
        _sprites.Add(sprite);
        return sprite;
    }

    /// <summary>Starts again with an empty atlas. The old one goes when nobody draws from it any more, or at once.</summary>
    internal static void Renew(bool atOnce)
    {
        if (atOnce) Shared.Free();
        else Old.Value.Add(Shared);
        Present.Value = new Atlas { Sharpness = World.Screen.Sharpness };
    }

    /// <summary>After each frame.</summary>
    internal static void FreeUnused()
    {
        var old = Old.Value;
        for (var i = old.Count - 1; i >= 0; i--)
        {
            if (World.Clock.Frame - old[i].LastShown < FramesBeforeRemoval) continue;
            old[i].Free();
            old.RemoveAt(i);
        }
    }

    /// <summary>The game ends.</summary>
    internal static void End()
    {
        foreach (var atlas in Old.Value) atlas.Free();
        Shared.Free();
    }

    private void Free()
    {
        IsGone = true;
        foreach (var sprite in _sprites) sprite.Free();
        _sprites.Clear();
    }
}
