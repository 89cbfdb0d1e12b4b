using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>Large texture that many sprites share.</summary>
public sealed class TexturePage
{
    /// <summary>Width and height in pixels. Every graphics card supports textures of this size.</summary>
    public const int Size = 4096;

    /// <summary>Width of the transparent rim around each sprite, in pixels. It keeps edges smooth and separates neighbours.</summary>
    internal const int Rim = 2;

    /// <summary>Width and height of the white spot in the upper left corner, in pixels. Everything in one colour is drawn with it.</summary>
    private const int WhiteSize = 4;

    /// <summary>Largest width and height of a sprite, in pixels.</summary>
    internal const int Largest = Size - WhiteSize - 2 * Rim;

    private readonly List<(Sprite Sprite, SKRectI Place)> _changes = [];
    private Skyline _skyline = Start();
    private bool _hasWhite;

    /// <summary>Texture coordinates of a point in the white spot, for everything in one colour.</summary>
    public static Box White => new(2f / Size, 2f / Size, 0, 0);

    /// <summary>Texture on the graphics card, which the renderer makes. It is disposed of when the page is removed.</summary>
    public IDisposable? Texture { get; set; }

    /// <summary>Number of times that the page was cleared. A sprite that was placed before the last time is no longer on it.</summary>
    internal int Round { get; private set; }

    /// <summary>Share of the page's height down to the lowest sprite, from 0 to 1.</summary>
    internal float Filled { get; private set; }

    /// <summary>
    /// Copies the next pixels that the graphics card does not have yet into <paramref name="buffer"/>, row by row as premultiplied RGBA. Returns
    /// false if there are none. A sprite that is too large for the buffer takes several calls.
    /// </summary>
    public bool TakeChange(Span<uint> buffer, out SKRectI part)
    {
        if (!_hasWhite)
        {
            _hasWhite = true;
            part = SKRectI.Create(WhiteSize, WhiteSize);
            buffer[..(WhiteSize * WhiteSize)].Fill(uint.MaxValue);
            return true;
        }
        while (_changes.Count > 0 && _changes[^1].Sprite.IsGone) _changes.RemoveAt(_changes.Count - 1);
        part = default;
        if (_changes.Count == 0) return false;
        (var sprite, part) = _changes[^1];
        var done = sprite.Height + 2 * Rim - part.Height;
        var rows = Math.Min(part.Height, buffer.Length / part.Width);
        if (rows == part.Height) _changes.RemoveAt(_changes.Count - 1);
        else _changes[^1] = (sprite, part with { Top = part.Top + rows });
        part.Bottom = part.Top + rows;
        for (var y = 0; y < rows; y++) sprite.CopyRow(done + y, buffer.Slice(y * part.Width, part.Width));
        return true;
    }

    /// <summary>Places a sprite and returns its texture coordinates; null if there is no room.</summary>
    internal Box? Add(Sprite sprite)
    {
        var (width, height) = (sprite.Width, sprite.Height);
        if (_skyline.Place(width + 2 * Rim, height + 2 * Rim) is not var (x, y)) return null;
        _changes.Add((sprite, SKRectI.Create(x, y, width + 2 * Rim, height + 2 * Rim)));
        Filled = Math.Max(Filled, (float)(y + height) / Size);
        return new Box((float)(x + Rim) / Size, (float)(y + Rim) / Size, (float)width / Size, (float)height / Size);
    }

    internal void Clear()
    {
        Round++;
        Filled = 0;
        _hasWhite = false;
        _changes.Clear();
        _skyline = Start();
    }

    private static Skyline Start()
    {
        var skyline = new Skyline(Size);
        skyline.Place(WhiteSize, WhiteSize);
        return skyline;
    }
}
