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
        var whole = new byte[4096 * 4096 * 4];
        foreach (var page in pages)
        {
            Array.Clear(whole);
            while (page.TakeChange(out var part, out var pixels))
                for (var y = 0; y < part.Height; y++)
                    pixels.AsSpan(y * part.Width * 4, part.Width * 4).CopyTo(whole.AsSpan(((part.Top + y) * 4096 + part.Left) * 4));
            Assert.True(whole.AsSpan().SequenceEqual(page.Pixels));
            for (var i = 0; i < whole.Length; i += 4)
                if (whole[i] == 255 && whole[i + 1] == 0) red++;
        }
        // Pictures that overlapped would have fewer red pixels together.
        Assert.Equal(area, red);
    }
}
