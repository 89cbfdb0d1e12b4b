using System.Runtime.InteropServices;
using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>
/// A painted picture or letter. Its pixels wait in memory; a place on a texture page is only given to who is drawn, so that all that one
/// sees at a time lies on few pages, whatever else was painted.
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

    /// <param name="bitmap">Premultiplied RGBA; it belongs to the sprite from now on.</param>
    /// <param name="spread">Repeats its outermost pixels around it, so that pictures laid side by side show no seam.</param>
    internal Sprite(Atlas atlas, SKBitmap bitmap, SKRectI part, bool spread)
    {
        (_atlas, _bitmap, _part, _spread) = (atlas, bitmap, part, spread);
        Memory = bitmap.ByteCount;
    }

    /// <summary>The page from which it can be drawn in this frame.</summary>
    public TexturePage Page
    {
        get
        {
            Show();
            return _page!;
        }
    }

    /// <summary>Its place there, in shares of the page (0,0 = upper left).</summary>
    public Box Texture
    {
        get
        {
            Show();
            return _texture;
        }
    }

    /// <summary>The same picture all in white, to lay a colour over it.</summary>
    public Sprite Shape => _shape ??= MakeShape();

    /// <summary>Nothing of it can be drawn any more.</summary>
    public bool IsGone { get; private set; }

    internal int Width => _part.Width;

    internal int Height => _part.Height;

    /// <summary>Bytes.</summary>
    internal long Memory { get; }

    /// <summary>The frame in which it was last drawn.</summary>
    internal int LastShown { get; private set; }

    /// <summary>A row of its pixels between two see-through ones on each side; the first is two rows above the picture.</summary>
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
