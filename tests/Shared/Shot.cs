using System.Runtime.InteropServices;
using SkiaSharp;

namespace Amberlyn.Tests;

/// <summary>Takes pictures of the running game without a window, by drawing the painter's triangles with Skia.</summary>
public static class Shot
{
    private static readonly uint[] Buffer = new uint[1 << 20];

    /// <summary>Returns a picture of the present frame, in the size of the window (1920 x 1080 unless resized).</summary>
    public static SKBitmap Take()
    {
        var brush = Painter.Paint();
        var window = World.Screen.Window;
        var bitmap = new SKBitmap(new SKImageInfo((int)window.X, (int)window.Y, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(ToSkia(brush.Ground.Packed));
        foreach (var call in brush.Calls) Draw(canvas, brush, call);
        return bitmap;
    }

    /// <summary>Saves a picture of the present frame as a PNG file.</summary>
    public static void Save(string file)
    {
        using var bitmap = Take();
        using var stream = File.Create(file);
        bitmap.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    private static void Draw(SKCanvas canvas, Brush brush, DrawCall call)
    {
        var corners = brush.Indices.Slice(call.FirstIndex, call.IndexCount).ToArray().Select(index => brush.VertexArray[index]).ToArray();
        using var pixels = PixelsOf(call.Page).PeekPixels();
        using var image = SKImage.FromPixels(pixels);
        using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        using var paint = new SKPaint { Shader = shader };
        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles,
            [.. corners.Select(corner => new SKPoint(corner.Position.X, corner.Position.Y))],
            [.. corners.Select(corner => new SKPoint(corner.Texture.X * TexturePage.Size, corner.Texture.Y * TexturePage.Size))],
            [.. corners.Select(corner => ToSkia(corner.Colour))]);
        canvas.DrawVertices(vertices, SKBlendMode.Modulate, paint);
    }

    /// <summary>Returns the pixels of a texture page, as a graphics card would hold them.</summary>
    private static SKBitmap PixelsOf(TexturePage page)
    {
        var texture = (SKBitmap)(page.Texture ??= new SKBitmap(new SKImageInfo(TexturePage.Size, TexturePage.Size, SKColorType.Rgba8888, SKAlphaType.Premul)));
        var pixels = MemoryMarshal.Cast<byte, uint>(texture.GetPixelSpan());
        while (page.TakeChange(Buffer, out var part))
            for (var y = 0; y < part.Height; y++)
                Buffer.AsSpan(y * part.Width, part.Width).CopyTo(pixels[((part.Top + y) * TexturePage.Size + part.Left)..]);
        return texture;
    }

    // Skia expects colours that are not multiplied by their alpha.
    private static SKColor ToSkia(uint packed)
    {
        var alpha = packed >> 24;
        byte Channel(int shift) => alpha == 0 ? (byte)0 : (byte)Math.Min(255, ((packed >> shift & 255) * 255 + alpha / 2) / alpha);
        return new SKColor(Channel(0), Channel(8), Channel(16), (byte)alpha);
    }
}
