using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>Painted glyph: its sprite, null if there is nothing to see, and its rectangle in pixels from the glyph's origin; y points down.</summary>
internal readonly record struct PaintedLetter(Sprite? Sprite, int Left, int Top, int Width, int Height);

/// <summary>Paints glyphs in white and keeps them. Each is painted once for every size, outline and position within a pixel.</summary>
internal sealed class LetterSheet
{
    private static readonly PerGame<LetterSheet> Sheets = new(() => new LetterSheet());

    private readonly Dictionary<Key, PaintedLetter> _painted = [];

    public static LetterSheet Shared
    {
        get
        {
            if (Sheets.Value.Atlas != Atlas.Shared) Sheets.Value = new LetterSheet();
            return Sheets.Value;
        }
    }

    private Atlas Atlas { get; } = Atlas.Shared;

    /// <summary>Returns how many positions within a pixel a glyph can have. Small text needs several, or its spacing looks uneven.</summary>
    public static int Steps(float pixels) => pixels < 24 ? 4 : pixels < 48 ? 2 : 1;

    /// <param name="pixels">Size of the text in pixels.</param>
    /// <param name="outline">Width of the outline in pixels; 0: only the glyph itself.</param>
    /// <param name="shift">Position within a pixel at which the glyph begins, from 0 to 1.</param>
    public PaintedLetter Get(in Letter letter, float pixels, float outline, float shift)
    {
        var key = new Key(letter.Face, letter.Glyph, letter.Bold, letter.Slanted, (int)MathF.Round(pixels * 4),
            (int)MathF.Round(outline * 4), (int)(shift * 4));
        if (!_painted.TryGetValue(key, out var painted)) _painted[key] = painted = Paint(key);
        return painted;
    }

    private PaintedLetter Paint(Key key)
    {
        var size = key.Size / 4f;
        using var font = new SKFont(key.Face.Typeface, size) { Hinting = SKFontHinting.None, SkewX = key.Slanted ? -0.2f : 0 };
        using var path = font.GetGlyphPath(key.Glyph);
        if (path is null || path.IsEmpty) return default;
        // Round the height of lower-case letters to whole pixels, so that their upper edges are sharp.
        var height = key.Face.XHeight * size;
        path.Transform(SKMatrix.CreateScaleTranslation(1, MathF.Max(1, MathF.Round(height)) / height,
            key.Shift / 4f + (key.Bold ? Markup.Thicker * size / 2 : 0), 0));
        var line = key.Outline / 4f + (key.Bold ? Markup.Thicker * size : 0);
        var bounds = path.TightBounds;
        bounds.Inflate(line / 2, line / 2);
        int left = (int)MathF.Floor(bounds.Left), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right) - left, rows = (int)MathF.Ceiling(bounds.Bottom) - top;
        using var paint = new SKPaint
        {
            Color = SKColors.White, IsAntialias = true, StrokeWidth = line, StrokeJoin = SKStrokeJoin.Round,
            Style = line > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill,
        };
        var sprite = Atlas.Add(width, rows, canvas =>
        {
            canvas.Translate(-left, -top);
            canvas.DrawPath(path, paint);
        });
        return new PaintedLetter(sprite, left, top, width, rows);
    }

    private readonly record struct Key(Face Face, ushort Glyph, bool Bold, bool Slanted, int Size, int Outline, int Shift);
}
