namespace Amberlyn.Engine;

/// <summary>One large texture that many pictures and letters share. Whoever draws uploads it again when <see cref="Version"/> has changed.</summary>
public sealed class TexturePage(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Premultiplied red, green, blue, alpha, one byte each, row by row.</summary>
    public byte[] Pixels { get; } = new byte[width * height * 4];

    public int Version { get; private set; }

    public void Changed() => Version++;

    /// <summary>The graphics card's copy, kept by whoever draws.</summary>
    public IDisposable? Texture { get; set; }
}
