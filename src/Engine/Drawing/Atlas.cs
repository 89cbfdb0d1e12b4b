using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>A place on a texture page, in shares of the page (0,0 = upper left).</summary>
public readonly record struct Sprite(TexturePage Page, Box Texture);

/// <summary>
/// Packs pictures and letters into few pages, row by row. Everything drawn shares <see cref="Shared"/>, so that a frame needs few
/// draw calls. Some time after the window was resized another atlas stands there: whoever keeps sprites compares, and paints his
/// anew when they come from an older one. Only the main thread adds.
/// </summary>
public sealed class Atlas(int pageSize = 4096)
{
    private static readonly PerGame<Atlas> Present = new(() => new Atlas { Sharpness = World.Screen.Sharpness });

    // See-through pixels around each picture keep its edges smooth and its neighbours out.
    private const int Rim = 2;

    private readonly List<(TexturePage Page, List<Shelf> Shelves)> _pages = [];

    public static Atlas Shared => Present.Value;

    /// <summary>Texture pixels in one design pixel: the scale to paint at.</summary>
    public float Sharpness { get; init; } = 1;

    public IEnumerable<TexturePage> Pages => _pages.Select(entry => entry.Page);

    /// <summary>Paints a new picture of this size in pixels; the canvas is clipped to it and empty.</summary>
    public Sprite Add(int width, int height, Action<SKCanvas> paint)
    {
        var (page, x, y) = Place(width + 2 * Rim, height + 2 * Rim);
        (x, y) = (x + Rim, y + Rim);
        var info = new SKImageInfo(page.Width, page.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info, System.Runtime.InteropServices.Marshal.UnsafeAddrOfPinnedArrayElement(page.Pixels, 0), page.Width * 4);
        surface.Canvas.ClipRect(new SKRect(x, y, x + width, y + height));
        surface.Canvas.Translate(x, y);
        paint(surface.Canvas);
        surface.Canvas.Flush();
        page.Changed(y, y + height);
        return new Sprite(page, new Box((float)x / page.Width, (float)y / page.Height, (float)width / page.Width, (float)height / page.Height));
    }

    private (TexturePage Page, int X, int Y) Place(int width, int height)
    {
        foreach (var (page, shelves) in _pages)
        {
            // The lowest shelf that is high enough wastes least.
            var fit = shelves.Where(shelf => shelf.Height >= height && shelf.Used + width <= page.Width && shelf.Height <= height * 1.5f + 8).MinBy(shelf => shelf.Height);
            if (fit is null)
            {
                var top = shelves.Count == 0 ? 0 : shelves[^1].Top + shelves[^1].Height;
                if (top + height > page.Height || width > page.Width) continue;
                fit = new Shelf { Top = top, Height = height };
                shelves.Add(fit);
            }
            fit.Used += width;
            return (page, fit.Used - width, fit.Top);
        }
        var size = Math.Max(pageSize, Math.Max(width, height));
        _pages.Add((new TexturePage(size, size), []));
        return Place(width, height);
    }

    private sealed class Shelf
    {
        public int Top, Height, Used;
    }
}
