using System.Globalization;

namespace Amberlyn.Engine;

/// <summary>Red, green, blue and alpha, each from 0 to 1; not premultiplied.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Clear = new(1, 1, 1, 0);

    /// <summary>Reads a colour like "#RRGGBB" or "#RRGGBBAA". Returns null if the text is not a colour.</summary>
    public static Colour? Parse(string text)
    {
        var digits = text.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, null, out var value)) return null;
        if (digits.Length == 6) value = value << 8 | 0xff;
        return new Colour((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
    }

    /// <summary>Lets code use a text like "#FF8800" as a colour. Throws if the text is not a colour.</summary>
    public static implicit operator Colour(string text) => Parse(text) ?? throw new FormatException($"'{text}' is no colour");

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public Colour Fade(float alpha) => this with { A = A * alpha };

    public static Colour Lerp(Colour from, Colour to, float share) => new(
        float.Lerp(from.R, to.R, share), float.Lerp(from.G, to.G, share), float.Lerp(from.B, to.B, share), float.Lerp(from.A, to.A, share));

    /// <summary>Premultiplied colour in four bytes: red (the lowest), green, blue and alpha.</summary>
    public uint Packed => Byte(R * A) | Byte(G * A) << 8 | Byte(B * A) << 16 | Byte(A) << 24;

    private static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
