using System.Numerics;
using System.Runtime.InteropServices;

namespace Amberlyn.Engine;

/// <summary>Breaks a text into lines and places its characters. Widths are shares of the font size.</summary>
internal sealed class Paragraph
{
    public const float LineHeight = 1.18f;
    public const float MinShrink = 0.7f;

    // Distance from the middle of a line down to its baseline. It centres capital letters in the line.
    private const float Baseline = 0.35f;

    // Number of pixels by which a text may be too wide before it is broken or shrunk.
    private const float Tolerance = 0.5f;

    private readonly List<(int Start, int Next, float Width)> _lines = [];

    public List<Letter> Letters { get; } = [];

    /// <summary>Font size in design pixels, after shrinking.</summary>
    public float Size { get; private set; }

    /// <summary>Size of all lines together, in design pixels.</summary>
    public Vector2 Extent { get; private set; }

    public Vector2 Measure(TextStyle style, float width)
    {
        Size = style.Size;
        Extend(style, Break((width - Rim(style) + Tolerance) / Size));
        return Extent;
    }

    /// <summary>Breaks and shrinks the text until it fits. Returns false if it is still too large at <see cref="MinShrink"/>.</summary>
    public bool Fit(TextStyle style, Vector2 room, bool wrap)
    {
        for (var share = 1f; ; share = Math.Max(MinShrink, share - 0.05f))
        {
            Size = style.Size * share;
            var width = (room.X - Rim(style) * share + Tolerance) / Size;
            var widest = Break(wrap ? width : float.PositiveInfinity);
            var fits = widest <= width && (_lines.Count == 1 || _lines.Count * LineHeight * Size <= room.Y + Tolerance);
            if (!fits && share > MinShrink) continue;
            Extend(style, !wrap ? widest : _lines.Count == 2 && SplitSentences(width) is { } wider ? wider : Even(width));
            return fits;
        }
    }

    /// <summary>Places all characters in the box. The lines are centred vertically.</summary>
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

    /// <summary>
    /// Gives each of two sentences a line of its own. Returns the width of the wider line; null, without a change, if they do not fit or if there
    /// are no two sentences.
    /// </summary>
    private float? SplitSentences(float width)
    {
        float? widest = null;
        for (var i = 1; i < Letters.Count - 1; i++)
        {
            if (Letters[i].IsBreak) return null;
            if (Letters[i].Code != ' ' || Letters[i - 1].Code is not ('.' or '!' or '?')) continue;
            float first = WidthOf(0, i), second = WidthOf(i + 1, Letters.Count), wider = Math.Max(first, second);
            if (wider > width || wider >= widest) continue;
            widest = wider;
            (_lines[0], _lines[1]) = ((0, i + 1, first), (i + 1, Letters.Count, second));
        }
        return widest;
    }

    private float WidthOf(int start, int end)
    {
        var width = 0f;
        for (var i = start; i < end; i++) width += Letters[i].Advance;
        return width;
    }

    /// <summary>Makes the lines about equally long: as narrow as possible without another line. Returns the width of the widest line.</summary>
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

    /// <summary>Breaks the text into lines of at most this width. Returns the width of the widest line.</summary>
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
