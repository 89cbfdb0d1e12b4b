using System.Runtime.InteropServices;
using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>
/// Painted picture or glyph. Its pixels stay in memory and are copied to a texture page only when it is drawn. So everything that is visible at one
/// time fits on few pages.
/// </summary>
public sealed class Sprite
{
    private readonly Atlas _atlas;
    private readonly SKBitmap _bitmap;
    private readonly SKRectI _part;
    private readonly bool _spread;
    private TexturePage? _page;
    private Box _texture;
    private int _round;
    private Sprite? _shape;

    /// <param name="bitmap">Pixels as premultiplied RGBA. The sprite disposes of the bitmap.</param>
    /// <param name="part">Rectangle of the bitmap that the sprite shows.</param>
    /// <param name="spread">Whether to repeat the outermost pixels around the sprite, so that pictures side by side show no seam.</param>
    internal Sprite(Atlas atlas, SKBitmap bitmap, SKRectI part, bool spread)
    {
        (_atlas, _bitmap, _part, _spread) = (atlas, bitmap, part, spread);
        Memory = bitmap.ByteCount;
    }

    /// <summary>Texture page that holds the sprite in this frame.</summary>
    public TexturePage Page
    {
        get
        {
            Show();
            return _page!;
        }
    }

    /// <summary>Rectangle of the sprite on <see cref="Page"/>, whose upper left corner is 0,0 and lower right corner 1,1.</summary>
    public Box Texture
    {
        get
        {
            Show();
            return _texture;
        }
    }

    /// <summary>White sprite of the same shape, to lay a colour over this one.</summary>
    public Sprite Shape => _shape ??= MakeShape();

    /// <summary>Whether the sprite is disposed of and can no longer be drawn.</summary>
    public bool IsGone { get; private set; }

    internal int Width => _part.Width;

    internal int Height => _part.Height;

    /// <summary>Memory that the sprite's pixels take, in bytes.</summary>
    internal long Memory { get; }

    /// <summary>Number of the frame in which the sprite was last drawn.</summary>
    internal int LastShown { get; private set; }

    /// <summary>
    /// Copies one row of the sprite's pixels, with the rim of <see cref="TexturePage.Rim"/> pixels around them. Row 0 is the upper edge of the rim.
    /// </summary>
    internal void CopyRow(int row, Span<uint> target)
    {
        target.Clear();
        var (y, more) = (row - TexturePage.Rim, _spread ? 1 : 0);
        if (y < -more || y >= Height + more) return;
        Pixels.Slice((_part.Top + Math.Clamp(y, 0, Height - 1)) * _bitmap.RowBytes / 4 + _part.Left, Width).CopyTo(target[TexturePage.Rim..]);
        if (_spread) (target[TexturePage.Rim - 1], target[^TexturePage.Rim]) = (target[TexturePage.Rim], target[^(TexturePage.Rim + 1)]);
    }

    internal void Free()
    {
        IsGone = true;
        _bitmap.Dispose();
    }

    private Span<uint> Pixels => MemoryMarshal.Cast<byte, uint>(_bitmap.GetPixelSpan());

    private void Show()
    {
        LastShown = _atlas.LastShown = World.Clock.Frame;
        if (_page is not null && _round == _page.Round) return;
        (_page, _texture) = Pages.Place(this);
        _round = _page.Round;
    }

    private Sprite MakeShape()
    {
        var bitmap = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Span<uint> source = Pixels, target = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        for (var row = 0; row < Height; row++)
            for (var column = 0; column < Width; column++)
                target[row * Width + column] = (source[(_part.Top + row) * _bitmap.RowBytes / 4 + _part.Left + column] >> 24) * 0x01010101;
        return _atlas.Add(bitmap, bitmap.Info.Rect);
    }
}
