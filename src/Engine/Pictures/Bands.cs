using System.Runtime.InteropServices;
using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>
/// Cuts a painted picture into a few bands, one above the other, each only as wide as what is painted there. A lamp on a thin pole then fills far
/// fewer pixels than the rectangle around it.
/// </summary>
internal static class Bands
{
    /// <summary>A band is cut in two only if that saves at least this number of pixels.</summary>
    private const int MinPixels = 300;

    /// <summary>A band is cut in two only if that saves at least this share of the picture's pixels.</summary>
    private const float MinShare = 0.04f;

    /// <summary>Number of times that a band may be cut in two: 3 times make up to 8 bands.</summary>
    private const int MaxCuts = 3;

    /// <param name="crop">Rectangle around everything that is painted.</param>
    public static List<SKRectI> Of(SKBitmap bitmap, SKRectI crop)
    {
        var bands = new List<SKRectI>();
        if (crop.IsEmpty) return bands;
        var rows = Measure(bitmap, crop);
        var minPixels = Math.Max(MinPixels, (int)(MinShare * crop.Width * crop.Height));
        Cut(rows, crop.Top, 0, rows.Length, minPixels, MaxCuts, bands);
        return bands;
    }

    /// <summary>Returns the range of painted pixels in each row, with one transparent pixel around it that keeps edges smooth.</summary>
    private static (int Left, int Right)[] Measure(SKBitmap bitmap, SKRectI crop)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var rows = new (int Left, int Right)[crop.Height];
        Array.Fill(rows, (crop.Right, crop.Left));
        for (var y = 0; y < rows.Length; y++)
        {
            var row = pixels.Slice((crop.Top + y) * bitmap.Width + crop.Left, crop.Width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            int left = Math.Max(crop.Left + first - 1, crop.Left), right = Math.Min(crop.Left + row.LastIndexOfAnyExcept(0u) + 2, crop.Right);
            for (var near = Math.Max(y - 1, 0); near <= Math.Min(y + 1, rows.Length - 1); near++)
                rows[near] = (Math.Min(rows[near].Left, left), Math.Max(rows[near].Right, right));
        }
        return rows;
    }

    private static void Cut((int Left, int Right)[] rows, int top, int from, int to, int minPixels, int cuts, List<SKRectI> bands)
    {
        var below = new int[to - from + 1];
        var (left, right) = (int.MaxValue, int.MinValue);
        for (var y = to - 1; y >= from; y--) below[y - from] = Add(rows[y]) * (to - y);
        var (width, best, place) = (right - left, below[0] - minPixels, 0);
        var whole = (left, right);
        (left, right) = (int.MaxValue, int.MinValue);
        for (var y = from; y < to - 1 && cuts > 0; y++)
        {
            var area = Add(rows[y]) * (y + 1 - from) + below[y + 1 - from];
            if (area < best) (best, place) = (area, y + 1);
        }
        if (place > 0)
        {
            Cut(rows, top, from, place, minPixels, cuts - 1, bands);
            Cut(rows, top, place, to, minPixels, cuts - 1, bands);
        }
        else if (width > 0)
        {
            bands.Add(new SKRectI(whole.left, top + from, whole.right, top + to));
        }

        int Add((int Left, int Right) row)
        {
            (left, right) = (Math.Min(left, row.Left), Math.Max(right, row.Right));
            return Math.Max(right - left, 0);
        }
    }
}
