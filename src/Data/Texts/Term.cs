using System.Globalization;

namespace Amberlyn.Texts;

public static class Term
{
    /// <summary>
    /// Returns a text in the player's language. If it is missing, returns an empty text instead of null, because callers fill in its placeholders
    /// without a check.
    /// </summary>
    public static string Text(string term) => World.Terms.Translate(term) ?? "";

    /// <summary>Formats a number with the decimal sign of the present language.</summary>
    /// <param name="format">For example "0.00".</param>
    public static string Number(decimal number, string format) =>
        number.ToString(format, CultureInfo.InvariantCulture).Replace(".", ScriptLocalization.DECIMAL_SIGN);
}

/// <summary>Marks a field that holds the key of a text. Nothing uses it yet.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TermAttribute(string? group = null) : Attribute
{
    public string? Group { get; } = group;
}
