using System.Text;

namespace Amberlyn.Engine;

/// <summary>One character to show.</summary>
internal struct Letter
{
    public Face Face;
    public int Code;
    public ushort Glyph;
    public bool Bold, Slanted;
    public Colour? Colour;
    public string? Link;

    /// <summary>To the next letter, as a share of the size.</summary>
    public float Advance;

    /// <summary>Where it stands: left end of its baseline, in the label's coordinates.</summary>
    public float X, Y;

    public readonly bool IsBreak => Code == '\n';
}

/// <summary>Takes a text with tags apart.</summary>
internal static class Markup
{
    /// <summary>As a share of the size: bold letters are thickened by it and need as much more room.</summary>
    public const float Thicker = 0.045f;

    public static void Read(ReadOnlySpan<char> text, string font, List<Letter> letters)
    {
        letters.Clear();
        int bold = 0, slanted = 0;
        Colour? colour = null;
        string? link = null;
        while (text.Length > 0)
        {
            var end = text[0] == '<' ? text.IndexOf('>') : -1;
            if (end > 0 && Tag(text[1..end]))
            {
                text = text[(end + 1)..];
                continue;
            }
            Rune.DecodeFromUtf16(text, out var letter, out var length);
            text = text[length..];
            Add(letter.Value);
        }

        bool Tag(ReadOnlySpan<char> tag)
        {
            if (tag is "br") Add('\n');
            else if (tag is "b") bold++;
            else if (tag is "/b") bold--;
            else if (tag is "i") slanted++;
            else if (tag is "/i") slanted--;
            else if (tag is "/color") colour = null;
            else if (tag is "/link") link = null;
            else if (tag.StartsWith("link=")) link = tag[5..].Trim('"').ToString();
            else if (tag.StartsWith("color=") && Colour.Parse(tag[6..].Trim('"').ToString()) is { } parsed) colour = parsed;
            else return false;
            return true;
        }

        void Add(int code)
        {
            var face = Face.For(font, code);
            var (glyph, width) = code == '\n' ? default : face.Find(code);
            // Gaps between words stay equal: no pairs with a blank.
            if (letters.Count > 0 && letters[^1] is { Code: > ' ' } last && last.Face == face && code > ' ')
            {
                last.Advance += face.Kern(last.Glyph, glyph);
                letters[^1] = last;
            }
            if (bold > 0 && code != '\n') width += Thicker;
            letters.Add(new Letter { Face = face, Code = code, Glyph = glyph, Bold = bold > 0, Slanted = slanted > 0, Colour = colour,
                Link = link, Advance = width });
        }
    }
}
