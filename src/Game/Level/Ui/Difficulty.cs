namespace Amberlyn.Level.Ui;

internal static class Difficulty
{
    /// <summary>Gives a window the colours of the level's difficulty.</summary>
    public static void SetDifficulty(this Window window, LevelDifficultyType difficulty) => window.Frame = difficulty switch
    {
        LevelDifficultyType.Hard => Frame.Hard,
        LevelDifficultyType.VeryHard => Frame.VeryHard,
        _ => Frame.Plain,
    };
}
