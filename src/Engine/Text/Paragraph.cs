using System.Numerics;
using System.Runtime.InteropServices;

namespace Amberlyn.Engine;

/// <summary>Breaks letters into lines and gives each its place. Widths here are shares of the text's size.</summary>
internal sealed class Paragraph
{
    public const float LineHeight = 1.18f;
    public const float MinShrink = 0.7f;

    // From the middle of a line down to its baseline: capitals then stand in the middle.
    private const float Baseline = 0.35f;

    // Half a pixel more than there is room for is no reason to break or shrink.
    private const float Tolerance = 0.5f;

    private readonly List<(int Start, int Next, float Width)> _lines = [];

    public List<Letter> Letters { get; } = [];

    /// <summary>The size that was needed to fit, in design pixels.</summary>
    public float Size { get; private set; }

    /// <summary>The room that the lines take.</summary>
    public Vector2 Extent { get; private set; }

    public Vector2 Measure(TextStyle style, float width)
    {
        Size = style.Size;
        Extend(style, Break((width - Rim(style) + Tolerance) / Size));
        return Extent;
    }

    /// <summary>A text too large for the room shrinks; false when that is not enough.</summary>
    public bool Fit(TextStyle style, Vector2 room, bool wrap)
    {
        for (var share = 1f; ; share = Math.Max(MinShrink, share - 0.05f))
        {
            Size = style.Size * share;
            var width = (room.X - Rim(style) * share + Tolerance) / Size;
            var widest = Break(wrap ? width : float.PositiveInfinity);
            var fits = widest <= width && (_lines.Count == 1 || _lines.Count * LineHeight * Size <= room.Y + Tolerance);
            if (!fits && share > MinShrink) continue;
            Extend(style, wrap ? Even(width) : widest);
            return fits;
        }
    }

    /// <summary>In the middle of the height.</summary>
    public void Arrange(TextStyle style, Box box, TextAlign align)
    {
        var letters = CollectionsMarshal.AsSpan(Letters);
        var leftward = Letters.Find(static letter => char.IsLetter((char)letter.Code)) is { Face: not null } first
            && ReadingOrder.IsLeftward(first.Code);
        var y = box.Centre.Y + ((_lines.Count - 1) * 0.5f * LineHeight - Baseline) * Size;
        foreach (var (start, next, width) in _lines)
        {
            var room = box.Size.X - width * Size - Rim(style);
            var x = box.Min.X + Rim(style) / 2 + room * (align switch { TextAlign.Left => 0, TextAlign.Right => 1, _ => 0.5f });
            var order = ReadingOrder.Of(letters[start..next], leftward);
            for (var i = 0; i < next - start; i++)
            {
                ref var letter = ref letters[start + (order?[i] ?? i)];
                (letter.X, letter.Y) = (x, y);
                x += letter.Advance * Size;
            }
            y -= LineHeight * Size;
        }
    }

    private void Extend(TextStyle style, float widest) => Extent = new Vector2(widest * Size + Rim(style), _lines.Count * LineHeight * Size);

    private static float Rim(TextStyle style) => style.Outline.A > 0 ? style.OutlineWidth * style.Size : 0;

    /// <summary>Narrows the lines as far as their number allows, so that no word is left alone on the last one.</summary>
    private float Even(float width)
    {
        var count = _lines.Count;
        var (low, high) = (width / 2, width);
        while (high - low > 0.2f)
        {
            var middle = (low + high) / 2;
            if (Break(middle) <= middle && _lines.Count == count) high = middle;
            else low = middle;
        }
        return Break(high);
    }

    /// <summary>Answers the widest line.</summary>
    private float Break(float width)
    {
        _lines.Clear();
        var widest = 0f;
        int start = 0, next = -1;
        float x = 0, widthAtEnd = 0, xAtNext = 0;
        for (var i = 0; i < Letters.Count; i++)
        {
            var letter = Letters[i];
            if (letter.IsBreak)
            {
                End(x, i + 1);
                x = 0;
                continue;
            }
            if (letter.Code == ' ') (widthAtEnd, next, xAtNext) = (x, i + 1, x + letter.Advance);
            else if (x + letter.Advance > width && next >= 0)
            {
                var rest = x - xAtNext;
                End(widthAtEnd, next);
                x = rest;
            }
            x += letter.Advance;
            if (letter.Code is '-' or '–') (widthAtEnd, next, xAtNext) = (x, i + 1, x);
        }
        End(x, Letters.Count);
        return widest;

        void End(float lineWidth, int nextStart)
        {
            _lines.Add((start, nextStart, lineWidth));
            widest = Math.Max(widest, lineWidth);
            (start, next) = (nextStart, -1);
        }
    }
}
