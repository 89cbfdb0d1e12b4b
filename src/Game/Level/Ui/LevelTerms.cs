namespace Amberlyn.Level.Ui;

internal static class LevelTerms
{
    /// <summary>Returns a time in minutes and seconds, for example "1:09".</summary>
    public static string Time(int seconds) => $"{seconds / 60 % 60}:{seconds % 60:D2}";

    /// <summary>Returns the text that explains a target or condition of a level.</summary>
    /// <param name="kind">"TARGET", "CONDITION" or "LOSE_CONDITION". With "PRESTART/" in front, the text is a request to the player.</param>
    public static string Of(string kind, Enum type) => Term.Text($"LEVEL_PARAMETERS/{kind}/{type.ToString().ToUpperInvariant()}");
}
