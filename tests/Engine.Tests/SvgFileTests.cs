using SkiaSharp;

namespace Amberlyn.Tests;

public sealed class SvgFileTests
{
    private const string Head = "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink'";

    private static readonly SvgFile Lamp = SvgFile.Parse($"""
        {Head} width="20" height="10" viewBox="100 50 20 10" data-ground="110,60">
        <defs><linearGradient id="a"><stop stop-color="#FF0000"/></linearGradient></defs>
        <defs><linearGradient id="b" xlink:href="#a"/><linearGradient id="c"><stop stop-color="#00FF00"/></linearGradient></defs>
        <g id="pole" data-pivot="102,52"><rect x="100" y="50" width="10" height="10" fill="url(#b)"/></g>
        <g id="free"/>
        <g id="light" display="none"><rect x="110" y="50" width="10" height="10" fill="#00f000"/></g>
        </svg>
        """, "lamp.svg");

    private static string Pixel(SKPicture picture, int x, int y)
    {
        using var bitmap = new SKBitmap(20, 10);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(-100, -50);
        canvas.DrawPicture(picture);
        return bitmap.GetPixel(x, y).ToString();
    }

    [Fact]
    public void KnowsItsPartsAndTheirData()
    {
        Assert.Equal(["pole", "free", "light"], Lamp.Parts.Select(part => part.Id));
        Assert.Equal("102,52", Lamp.Find("pole")!.Data["pivot"]);
        Assert.Equal("110,60", Lamp.Data["ground"]);
        Assert.True(Lamp.Find("free")!.IsEmpty);
    }

    [Fact]
    public void DrawsTheWholeOrOnePartInTheFilesCoordinates()
    {
        Assert.Equal("#ffff0000", Pixel(Lamp.Record(), 5, 5));
        Assert.Equal("#00000000", Pixel(Lamp.Record(), 15, 5));
        Assert.Equal("#ffff0000", Pixel(Lamp.Record(Lamp.Find("pole")), 5, 5));
        Assert.Equal("#ff00f000", Pixel(Lamp.Record(Lamp.Find("light")), 15, 5));
        Assert.Equal("#00000000", Pixel(Lamp.Record(Lamp.Find("light")), 5, 5));
    }

    [Fact]
    public void ExchangesColoursAlsoInGradients()
    {
        var colours = new Dictionary<string, string> { ["#FF0000"] = "#0000FF", ["#00F000"] = "#123456" };
        Assert.Equal("#ff0000ff", Pixel(Lamp.Record(Lamp.Find("pole"), colours), 5, 5));
        Assert.Equal("#ff123456", Pixel(Lamp.Record(Lamp.Find("light"), colours), 15, 5));
    }

    [Theory]
    [InlineData("<g>\n<path>\n</g></svg>", "bad.svg:3:")]
    [InlineData("\n<g id='a'/>\n<g id='a'/></svg>", "bad.svg:3: a second part 'a'")]
    public void ABrokenFileIsNamedWithItsLine(string rest, string message)
    {
        var error = Assert.Throws<ContentException>(() => SvgFile.Parse($"{Head} viewBox='0 0 1 1'>{rest}", "bad.svg"));
        Assert.StartsWith(message, error.Message);
    }
}
