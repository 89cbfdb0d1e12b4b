using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>One large texture that many pictures and letters share.</summary>
public sealed class TexturePage
{
    /// <summary>Every graphics card takes pages of this size.</summary>
    public const int Size = 4096;

    /// <summary>See-through pixels around each picture keep its edges smooth and its neighbours out.</summary>
    internal const int Rim = 2;

    /// <summary>The upper left corner holds a white spot of this size, for everything in one colour.</summary>
    private const int WhiteSize = 4;

    /// <summary>The largest picture that a page takes, in pixels.</summary>
    internal const int Largest = Size - WhiteSize - 2 * Rim;

    private readonly List<(Sprite Sprite, SKRectI Place)> _changes = [];
    private Skyline _skyline = Start();
    private bool _hasWhite;

    /// <summary>Texture coordinates of the white spot.</summary>
    public static Box White => new(2f / Size, 2f / Size, 0, 0);

    /// <summary>The graphics card's copy, kept by whoever draws; disposed of when the page is no longer needed.</summary>
    public IDisposable? Texture { get; set; }

    /// <summary>Changes when all that stands on it goes.</summary>
    internal int Round { get; private set; }

    /// <summary>How far down it is taken, 0 to 1.</summary>
    internal float Filled { get; private set; }

    /// <summary>
    /// Hands out, one after the other, what the texture lacks: a part of it, row by row, premultiplied red, green, blue, alpha, one byte
    /// each. What is too large for the buffer comes in pieces.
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

    /// <summary>Where it goes; none when there is no room.</summary>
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
