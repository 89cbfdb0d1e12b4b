using System.Text;

namespace Amberlyn.Engine;

/// <summary>Character of a text, with its look and position.</summary>
internal struct Letter
{
    public Face Face;
    public int Code;
    public ushort Glyph;
    public bool Bold, Slanted;
    public Colour? Colour;
    public string? Link;

    /// <summary>Distance from the start of this character to that of the next one, as a share of the font size.</summary>
    public float Advance;

    /// <summary>Left end of the character's baseline, in the label's coordinates.</summary>
    public float X, Y;

    public readonly bool IsBreak => Code == '\n';
}

/// <summary>Splits a text with tags into characters.</summary>
internal static class Markup
{
    /// <summary>Thickness that is added to the strokes of bold characters, and to their width, as a share of the font size.</summary>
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
            // No kerning beside spaces, so that all gaps between words are equal.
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
