using SkiaSharp;

namespace Amberlyn.Tests;

public sealed class AtlasTests
{
    [Fact]
    public void PicturesNeverOverlapAndEveryChangeIsHandedOut()
    {
        var chance = new Chance(7);
        var atlas = new Atlas();
        var area = 0;
        for (var i = 0; i < 600; i++)
        {
            var (width, height) = (chance.Range(1, 300), chance.Range(1, 400));
            if (i == 0) (width, height) = (2580, 1260);
            area += width * height;
            atlas.Add(width, height, canvas => canvas.Clear(SKColors.Red));
        }
        var pages = atlas.Pages.ToArray();
        Assert.InRange(pages.Length, 1, 2);

        var red = 0;
        var (whole, pixels) = (new uint[4096 * 4096], new uint[100_000]);
        foreach (var page in pages)
        {
            Array.Clear(whole);
            while (page.TakeChange(pixels, out var part))
                for (var y = 0; y < part.Height; y++)
                    pixels.AsSpan(y * part.Width, part.Width).CopyTo(whole.AsSpan((part.Top + y) * 4096 + part.Left));
            Assert.True(whole.AsSpan().SequenceEqual(page.Pixels));
            red += whole.Count(static pixel => pixel == 0xff0000ff);
        }
        // Pictures that overlapped would have fewer red pixels together.
        Assert.Equal(area, red);
    }
}
