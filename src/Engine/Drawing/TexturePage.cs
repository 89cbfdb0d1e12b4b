namespace Amberlyn.Engine;

/// <summary>One large texture that many pictures and letters share.</summary>
public sealed class TexturePage
{
    private int _top = int.MaxValue, _bottom;

    public TexturePage(int width, int height)
    {
        (Width, Height) = (width, height);
        Pixels = GC.AllocateArray<byte>(width * height * 4, pinned: true);
        for (var y = 0; y < WhiteRows; y++) Pixels.AsSpan(y * width * 4, WhiteRows * 4).Fill(255);
        Changed(0, WhiteRows);
    }

    /// <summary>The upper left corner holds a white spot of this size, for everything in one colour.</summary>
    internal const int WhiteRows = 4;

    public int Width { get; }

    public int Height { get; }

    public Box White => new(2f / Width, 2f / Height, 0, 0);

    /// <summary>Premultiplied red, green, blue, alpha, one byte each, row by row. Never moves in memory.</summary>
    public byte[] Pixels { get; }

    /// <summary>The graphics card's copy, kept by whoever draws; disposed of when the page is no longer needed.</summary>
    public IDisposable? Texture { get; set; }

    public void Changed(int top, int bottom)
    {
        _top = Math.Min(_top, top);
        _bottom = Math.Max(_bottom, bottom);
    }

    /// <summary>The rows that changed since the last call (upper included, lower not), for uploading; false when none did.</summary>
    public bool TakeChanges(out int top, out int bottom)
    {
        (top, bottom) = (_top, _bottom);
        (_top, _bottom) = (int.MaxValue, 0);
        return bottom > top;
    }
}
