namespace Amberlyn.Level.Ui;

internal static class LevelTerms
{
    /// <summary>What is left of a level: "1:09".</summary>
    public static string Time(int seconds) => $"{seconds / 60 % 60}:{seconds % 60:D2}";

    /// <summary>What a level asks for or forbids, in words.</summary>
    /// <param name="kind">"TARGET", "CONDITION", "LOSE_CONDITION"; with "PRESTART/" before it as a request.</param>
    public static string Of(string kind, Enum type) => Term.Text($"LEVEL_PARAMETERS/{kind}/{type.ToString().ToUpperInvariant()}");
}
