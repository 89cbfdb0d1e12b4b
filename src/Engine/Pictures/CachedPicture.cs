using System.Runtime.InteropServices;
using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>A picture at one size, painted or being painted.</summary>
internal sealed class CachedPicture(string key, float zoom)
{
    public string Key { get; } = key;

    /// <summary>Against the picture's own size in design pixels.</summary>
    public float Zoom { get; } = zoom;

    /// <summary>
    /// What is drawn; none as long as it is not painted, or when there is nothing to see. While it is painted anew, after a resize,
    /// still the old one.
    /// </summary>
    public Sprite? Sprite { get => field is { IsGone: false } ? field : null; set; }

    /// <summary>What the sprite covers, in design pixels from the picture's lower left corner.</summary>
    public Box Covers { get; set; }

    /// <summary>The same without its larger see-through corners: bands, one above the other.</summary>
    public Box[] Pieces { get; set; } = [];

    /// <summary>A part of it that nothing shines through.</summary>
    public Box Opaque { get; set; }

    /// <summary>Painted for the present atlas.</summary>
    public bool IsDone { get; set; }

    /// <summary>Being painted on another thread.</summary>
    public Task<Painting?>? Coming { get; set; }

    /// <summary>The frame in which it was last drawn, or begun.</summary>
    public int LastWanted { get; set; }
}

/// <summary>A picture painted into a bitmap of its own, with the part of it that is not see-through. Made on any thread.</summary>
internal sealed record Painting(SKBitmap Bitmap, SKRectI Crop, Box Covers, Box[] Pieces, Box Opaque) : IDisposable
{
    private const int PixelsOfThread = 300_000;

    public void Dispose() => Bitmap.Dispose();

    public static Painting? Of(PictureFiles files, string key, float pixels)
    {
        if (files.Measure(key).Shape is not { } shape || files.Record(key) is not { } picture) return null;
        var area = shape.Area;
        // Rooms on a very large window are a little less sharp than the rest: a page takes no more.
        var scale = Math.Min(shape.Scale * pixels, TexturePage.Largest / Math.Max(area.Width, area.Height));
        var bitmap = new SKBitmap(Round(area.Width * scale), Round(area.Height * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using (picture)
        {
            // Large ones by several threads, each a strip of rows.
            var strips = Math.Clamp(bitmap.Width * bitmap.Height / PixelsOfThread, 1, Environment.ProcessorCount);
            if (strips == 1) Raster(0);
            else Parallel.For(0, strips, Raster);

            void Raster(int strip)
            {
                int top = bitmap.Height * strip / strips, bottom = bitmap.Height * (strip + 1) / strips;
                using var part = new SKBitmap();
                part.InstallPixels(bitmap.Info.WithSize(bitmap.Width, bottom - top), bitmap.GetAddress(0, top), bitmap.RowBytes);
                using var canvas = new SKCanvas(part);
                canvas.Clear();
                canvas.Translate(0, -top);
                canvas.Scale(scale);
                canvas.Translate(-area.Left, -area.Top);
                canvas.DrawPicture(picture);
            }
        }
        FillEdges(bitmap, new SKSize(area.Width * scale, area.Height * scale));
        var crop = FindPainted(bitmap);
        var unit = shape.Scale / scale;
        var painting = new Painting(bitmap, crop, Measure(crop), [.. Bands.Of(bitmap, crop).Select(Measure)], Measure(OpaqueArea.In(bitmap, crop)));
        return crop.Width * crop.Height * 4L < bitmap.Width * bitmap.Height * 3L ? painting.Trimmed() : painting;

        Box Measure(SKRectI part) => new(part.Left * unit, shape.Size.Y - part.Bottom * unit, part.Width * unit, part.Height * unit);
    }

    /// <summary>What is see-through around it need not stay in memory.</summary>
    private Painting Trimmed()
    {
        using var part = new SKBitmap();
        if (Crop.IsEmpty || !Bitmap.ExtractSubset(part, Crop)) return this;
        using var all = Bitmap;
        return this with { Bitmap = part.Copy(), Crop = SKRectI.Create(Crop.Width, Crop.Height) };
    }

    private static int Round(float length) => Math.Max(1, (int)MathF.Ceiling(length - 0.01f));

    /// <summary>
    /// A picture may end within its last pixels: painted in part, they would show a seam where the next one begins. They become as those
    /// before them.
    /// </summary>
    private static void FillEdges(SKBitmap bitmap, SKSize size)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var row = bitmap.Width;
        for (var end = row; size.Width < row && row > 1 && end <= pixels.Length; end += row) pixels[end - 1] = pixels[end - 2];
        if (size.Height < bitmap.Height && bitmap.Height > 1) pixels[^(2 * row)..^row].CopyTo(pixels[^row..]);
    }

    /// <summary>With one see-through pixel around it, which keeps turned edges smooth.</summary>
    private static SKRectI FindPainted(SKBitmap bitmap)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var (width, height) = (bitmap.Width, bitmap.Height);
        int left = width, right = 0, top = height, bottom = 0;
        for (var y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * width, width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            (top, bottom) = (Math.Min(top, y), y + 1);
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
        }
        if (bottom == 0) return SKRectI.Empty;
        return new SKRectI(Math.Max(left - 1, 0), Math.Max(top - 1, 0), Math.Min(right + 1, width), Math.Min(bottom + 1, height));
    }
}
