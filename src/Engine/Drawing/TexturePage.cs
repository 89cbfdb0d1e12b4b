namespace Amberlyn.Engine;

/// <summary>One large texture that many pictures and letters share.</summary>
public sealed class TexturePage(int width, int height)
{
    private int _top = int.MaxValue, _bottom;

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Premultiplied red, green, blue, alpha, one byte each, row by row. Never moves in memory.</summary>
    public byte[] Pixels { get; } = GC.AllocateArray<byte>(width * height * 4, pinned: true);

    /// <summary>The graphics card's copy, kept by whoever draws.</summary>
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
