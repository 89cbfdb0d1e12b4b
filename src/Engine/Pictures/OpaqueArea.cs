using System.Runtime.InteropServices;
using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>Finds a large opaque rectangle in a painted picture.</summary>
internal static class OpaqueArea
{
    private const uint LastTransparent = 0xfeffffff;

    /// <summary>
    /// The search divides a picture into square cells. <see cref="MinCell"/> is the minimum width of a cell in pixels, <see cref="MaxCells"/> the
    /// approximate maximum number of cells along the longer side.
    /// </summary>
    private const int MinCell = 8, MaxCells = 128;

    /// <summary>
    /// Returns an opaque rectangle; empty if there is none. Its edges are moved inwards by a pixel, because pixels at an edge may be blended when
    /// drawn.
    /// </summary>
    public static SKRectI In(SKBitmap bitmap, SKRectI crop)
    {
        if (crop.Width < 3) return SKRectI.Empty;
        var rows = Rows(bitmap, crop);
        // Skip the slower search if rows that are opaque from side to side fill more than half of the picture.
        if (rows.Width * rows.Height * 2 > crop.Width * crop.Height) return rows;
        var inner = Inner(bitmap, crop);
        return inner.Width * inner.Height > rows.Width * rows.Height ? inner : rows;
    }

    /// <summary>Returns the longest run of rows without a transparent pixel.</summary>
    private static SKRectI Rows(SKBitmap bitmap, SKRectI crop)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int start = crop.Top, best = 0, bestTop = 0, width = crop.Width - 2;
        for (var y = crop.Top; y <= crop.Bottom; y++)
        {
            if (y < crop.Bottom && IsSolid(pixels[(y * bitmap.Width + crop.Left + 1)..], 0, width, 1)) continue;
            if (y - start > best) (best, bestTop) = (y - start, start);
            start = y + 1;
        }
        return best < 3 ? SKRectI.Empty : SKRectI.Create(crop.Left + 1, bestTop + 1, width, best - 2);
    }

    /// <summary>Returns the largest rectangle of opaque cells.</summary>
    private static SKRectI Inner(SKBitmap bitmap, SKRectI crop)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var cell = Math.Max(MinCell, Math.Max(crop.Width, crop.Height) / MaxCells);
        var heights = new int[crop.Width / cell];
        var best = SKRectI.Empty;
        for (var row = 0; row < crop.Height / cell; row++)
        {
            for (var column = 0; column < heights.Length; column++)
            {
                var corner = (crop.Top + row * cell) * bitmap.Width + crop.Left + column * cell;
                heights[column] = IsSolid(pixels[corner..], bitmap.Width, cell, cell) ? heights[column] + 1 : 0;
            }
            for (var first = 0; first < heights.Length; first++)
            {
                var height = int.MaxValue;
                for (var last = first; last < heights.Length && heights[last] > 0; last++)
                {
                    height = Math.Min(height, heights[last]);
                    if ((last + 1 - first) * height * cell * cell <= best.Width * best.Height) continue;
                    best = SKRectI.Create(crop.Left + first * cell, crop.Top + (row + 1 - height) * cell, (last + 1 - first) * cell, height * cell);
                }
            }
        }
        return SKRectI.Inflate(best, -1, -1) is { Width: > 0, Height: > 0 } inner ? inner : SKRectI.Empty;
    }

    /// <param name="pixels">Pixels of the bitmap from the upper left corner of the rectangle on.</param>
    /// <param name="stride">Number of pixels from one row to the next.</param>
    private static bool IsSolid(ReadOnlySpan<uint> pixels, int stride, int width, int height)
    {
        for (var y = 0; y < height; y++)
        {
            var all = uint.MaxValue;
            foreach (var pixel in pixels.Slice(y * stride, width)) all &= pixel;
            if (all <= LastTransparent) return false;
        }
        return true;
    }
}
