using System.Runtime.InteropServices;
using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>A picture at one size, painted or being painted.</summary>
internal sealed class CachedPicture(string key, float zoom)
{
    public string Key { get; } = key;

    /// <summary>Scale factor; 1 is the picture's own size in design pixels.</summary>
    public float Zoom { get; } = zoom;

    /// <summary>
    /// Sprite to draw; null until it is painted, or if the picture is completely transparent. After a resize the old sprite stays until the new one
    /// is painted.
    /// </summary>
    public Sprite? Sprite { get => field is { IsGone: false } ? field : null; set; }

    /// <summary>Rectangle that the sprite covers, in design pixels from the picture's lower left corner.</summary>
    public Box Covers { get; set; }

    /// <summary>
    /// Horizontal bands in which the sprite is drawn, each only as wide as what is painted there. In design pixels from the picture's lower left
    /// corner.
    /// </summary>
    public Box[] Pieces { get; set; } = [];

    /// <summary>Opaque part of the picture, in design pixels from its lower left corner; empty if none is known.</summary>
    public Box Opaque { get; set; }

    /// <summary>Whether painting has ended, even if it failed. Becomes false again when the picture must be repainted.</summary>
    public bool IsDone { get; set; }

    /// <summary>Painting by another thread; null if there is none. Its result is null if the picture is missing or broken.</summary>
    public Task<Painting?>? Coming { get; set; }

    /// <summary>Number of the frame in which the picture was last drawn or asked for.</summary>
    public int LastWanted { get; set; }
}

/// <summary>Picture that was painted into a bitmap of its own, on any thread.</summary>
/// <param name="Crop">Part of the bitmap that is not transparent.</param>
internal sealed record Painting(SKBitmap Bitmap, SKRectI Crop, Box Covers, Box[] Pieces, Box Opaque) : IDisposable
{
    private const int PixelsPerThread = 300_000;

    public void Dispose() => Bitmap.Dispose();

    public static Painting? Of(PictureFiles files, string key, float pixels)
    {
        if (files.Measure(key).Shape is not { } shape || files.Record(key) is not { } picture) return null;
        var area = shape.Area;
        // Limit the scale: in very large windows the largest pictures would not fit on a texture page.
        var scale = Math.Min(shape.Scale * pixels, TexturePage.Largest / Math.Max(area.Width, area.Height));
        var bitmap = new SKBitmap(Round(area.Width * scale), Round(area.Height * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using (picture)
        {
            // Let several threads paint a large picture, each a strip of rows.
            var strips = Math.Clamp(bitmap.Width * bitmap.Height / PixelsPerThread, 1, Environment.ProcessorCount);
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

    /// <summary>Returns the painting without the transparent area around the picture, to save memory.</summary>
    private Painting Trimmed()
    {
        using var part = new SKBitmap();
        if (Crop.IsEmpty || !Bitmap.ExtractSubset(part, Crop)) return this;
        using var all = Bitmap;
        return this with { Bitmap = part.Copy(), Crop = SKRectI.Create(Crop.Width, Crop.Height) };
    }

    private static int Round(float length) => Math.Max(1, (int)MathF.Ceiling(length - 0.01f));

    /// <summary>
    /// Replaces the last column and row of pixels by their neighbours if the picture covers them only in part. They would be half transparent and
    /// show a seam beside the next picture.
    /// </summary>
    private static void FillEdges(SKBitmap bitmap, SKSize size)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var row = bitmap.Width;
        for (var end = row; size.Width < row && row > 1 && end <= pixels.Length; end += row) pixels[end - 1] = pixels[end - 2];
        if (size.Height < bitmap.Height && bitmap.Height > 1) pixels[^(2 * row)..^row].CopyTo(pixels[^row..]);
    }

    /// <summary>
    /// Returns the rectangle around everything that is painted, with one transparent pixel on each side that keeps the edges of turned pictures
    /// smooth.
    /// </summary>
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
