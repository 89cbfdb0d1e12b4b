using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Draws a label from quads that are kept between frames. All outlines are drawn first, so that none covers a neighbouring glyph.</summary>
internal sealed class LabelPieces
{
    private static readonly Colour LinkColour = "#13737B";

    private readonly List<Piece> _pieces = [];
    private LetterSheet? _sheet;
    private Matrix3x2 _seen, _placed;

    public void Clear() => _sheet = null;

    public void Draw(Brush brush, Paragraph paragraph, TextStyle style, Colour tint, int visible)
    {
        // Reuse the quads as they are while a label moves or grows. Once it rests, place them on whole pixels again, to make the text sharp.
        var rests = brush.Matrix == _seen;
        _seen = brush.Matrix;
        if (_sheet != LetterSheet.Shared || (rests && _placed != _seen))
        {
            (_sheet, _placed) = (LetterSheet.Shared, _seen);
            _pieces.Clear();
            if (style.Outline.A > 0 && style.OutlineWidth > 0) Place(paragraph, style, outline: true);
            Place(paragraph, style, outline: false);
        }
        foreach (var piece in _pieces)
        {
            if (piece.Letter >= visible) continue;
            Colour upper = piece.Upper * tint, lower = piece.Lower * tint;
            if (piece.Sprite is { } sprite) brush.Quad(sprite.Page, piece.Target, sprite.Texture, [upper, upper, lower, lower]);
            else brush.Fill(piece.Target, upper);
        }
    }

    private void Place(Paragraph paragraph, TextStyle style, bool outline)
    {
        var upright = _placed is { M11: > 0, M12: 0, M21: 0, M22: < 0 };
        // A label that is shown at less than 75% of its size is usually still growing, for example in a window that opens: paint it for full size.
        var scale = upright && _placed.M11 > 0.75f * World.Screen.Sharpness ? _placed.M11 : World.Screen.Sharpness;
        var origin = upright && scale == _placed.M11 ? _placed.Translation : Vector2.Zero;
        var pixels = paragraph.Size * scale;
        var steps = LetterSheet.Steps(pixels);
        for (var i = 0; i < paragraph.Letters.Count; i++)
        {
            var letter = paragraph.Letters[i];
            if (letter.IsBreak) continue;
            var x = MathF.Floor((origin.X + letter.X * scale) * steps + 0.5f) / steps;
            var y = MathF.Round(origin.Y - letter.Y * scale);
            var left = MathF.Floor(x);
            var painted = _sheet!.Get(letter, pixels, outline ? style.OutlineWidth * pixels : 0, x - left);
            var colour = outline ? style.Outline : letter.Colour ?? (letter.Link is null ? style.Colour : LinkColour);
            var lower = outline || letter.Colour is not null || letter.Link is not null ? colour : style.LowerColour ?? colour;
            Add(painted.Sprite, left + painted.Left, y + painted.Top, painted.Width, painted.Height);
            if (letter.Link is null || outline) continue;
            // Place both ends of the underline on whole pixels, so that the underlines of neighbouring characters meet without a gap.
            var start = MathF.Round(origin.X + letter.X * scale);
            var end = MathF.Round(origin.X + (letter.X + letter.Advance * paragraph.Size) * scale);
            Add(null, start, y + MathF.Round(0.13f * pixels), end - start, MathF.Max(1, MathF.Round(0.06f * pixels)));

            void Add(Sprite? sprite, float fromLeft, float fromTop, float width, float height)
            {
                if (width <= 0) return;
                var corner = new Vector2(fromLeft - origin.X, origin.Y - fromTop - height);
                _pieces.Add(new Piece(i, sprite, new Box(corner / scale, new Vector2(width, height) / scale), colour, lower));
            }
        }
    }

    private readonly record struct Piece(int Letter, Sprite? Sprite, Box Target, Colour Upper, Colour Lower);
}
