using SkiaSharp;

namespace Amberlyn.Tests;

public sealed class AtlasTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void SpritesNeverOverlapAndAllAreHandedOut()
    {
        var chance = new Chance(7);
        var area = 0;
        var pages = new HashSet<TexturePage>();
        for (var i = 0; i < 600; i++)
        {
            var (width, height) = (chance.Range(1, 300), chance.Range(1, 400));
            if (i == 0) (width, height) = (2580, 1260);
            area += width * height;
            pages.Add(Atlas.Shared.Add(width, height, canvas => canvas.Clear(SKColors.Red)).Page);
        }
        Assert.InRange(pages.Count, 1, 2);

        var red = 0;
        var (whole, pixels) = (new uint[TexturePage.Size * TexturePage.Size], new uint[100_000]);
        foreach (var page in pages)
        {
            Array.Clear(whole);
            while (page.TakeChange(pixels, out var part))
                for (var y = 0; y < part.Height; y++)
                    pixels.AsSpan(y * part.Width, part.Width).CopyTo(whole.AsSpan((part.Top + y) * TexturePage.Size + part.Left));
            red += whole.Count(static pixel => pixel == 0xff0000ff);
        }
        // If sprites overlapped, there would be fewer red pixels.
        Assert.Equal(area, red);
    }

    [Fact]
    public void SpritesShownTogetherShareAPage()
    {
        var pages = new HashSet<TexturePage>();
        var sprites = Enumerable.Range(0, 40).Select(_ => Atlas.Shared.Add(1500, 1500, canvas => canvas.Clear(SKColors.Red))).ToArray();
        for (var i = 0; i < sprites.Length; i++)
        {
            _world.Step();
            Painter.Paint();
            pages.UnionWith([sprites[i].Page, sprites[i / 10].Page]);
        }
        Assert.InRange(pages.Count, 1, 2);
        _world.Step();
        Painter.Paint();
        Assert.Same(sprites[^1].Page, sprites[3].Page);
    }

    [Theory]
    [InlineData(2560, 1440)]
    [InlineData(3840, 2160)]
    public void LargeWindowsHandOutOnlyNewSprites(int width, int height)
    {
        const int size = 20, rim = 2 * TexturePage.Rim;
        World.Screen.Resize(width, height);
        List<Sprite> sprites = [Add(width, height / 2), Add(width, height / 2), Add(size, size)];
        var pixels = new uint[1 << 20];
        for (var frame = 0; frame < 40; frame++)
        {
            _world.Step();
            Painter.Paint();
            var isNew = frame % 10 == 9;
            if (isNew) sprites.Add(Add(size, size));
            var handedOut = 0;
            foreach (var page in sprites.Select(static sprite => sprite.Page).ToHashSet())
                while (page.TakeChange(pixels, out var part)) handedOut += part.Width * part.Height;
            if (frame > 0) Assert.Equal(isNew ? (size + rim) * (size + rim) : 0, handedOut);
        }

        static Sprite Add(int width, int height) => Atlas.Shared.Add(width, height, static _ => { });
    }
}
