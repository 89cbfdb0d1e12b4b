namespace Amberlyn.Level.Ui;

internal static class Difficulty
{
    /// <summary>Windows of hard levels have colours of their own.</summary>
    public static void SetDifficulty(this Window window, LevelDifficultyType difficulty) => window.Frame = difficulty switch
    {
        LevelDifficultyType.Hard => Frame.Hard,
        LevelDifficultyType.VeryHard => Frame.VeryHard,
        _ => Frame.Plain,
    };
}
