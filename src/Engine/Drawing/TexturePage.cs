using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>One large texture that many pictures and letters share.</summary>
public sealed class TexturePage
{
    /// <summary>The upper left corner holds a white spot of this size, for everything in one colour.</summary>
    internal const int WhiteSize = 4;

    private readonly List<SKRectI> _changes = [];
    private byte[] _buffer = [];

    public TexturePage(int width, int height)
    {
        (Width, Height) = (width, height);
        Pixels = GC.AllocateArray<byte>(width * height * 4, pinned: true);
        for (var y = 0; y < WhiteSize; y++) Pixels.AsSpan(y * width * 4, WhiteSize * 4).Fill(255);
        Changed(SKRectI.Create(WhiteSize, WhiteSize));
    }

    public int Width { get; }

    public int Height { get; }

    public Box White => new(2f / Width, 2f / Height, 0, 0);

    /// <summary>Premultiplied red, green, blue, alpha, one byte each, row by row. Never moves in memory.</summary>
    public byte[] Pixels { get; }

    /// <summary>The graphics card's copy, kept by whoever draws; disposed of when the page is no longer needed.</summary>
    public IDisposable? Texture { get; set; }

    public void Changed(SKRectI part) => _changes.Add(part);

    /// <summary>Hands out, one after the other, what changed: a part of the page with its pixels, row by row, for uploading.</summary>
    public bool TakeChange(out SKRectI part, out byte[] pixels)
    {
        (part, pixels) = (default, _buffer);
        if (_changes.Count == 0)
        {
            _buffer = [];
            return false;
        }
        part = _changes[^1];
        _changes.RemoveAt(_changes.Count - 1);
        var row = part.Width * 4;
        if (_buffer.Length < row * part.Height) _buffer = new byte[row * part.Height];
        for (var y = 0; y < part.Height; y++) Pixels.AsSpan(((part.Top + y) * Width + part.Left) * 4, row).CopyTo(_buffer.AsSpan(y * row));
        pixels = _buffer;
        return true;
    }
}
