namespace Amberlyn.PhotoSession;

/// <summary>Column of labels with each garment's beauty points, marked as won or lost. Nothing uses it yet.</summary>
public sealed class PhotosessionScoreLabels : View
{
    private readonly Dictionary<CategoryType, UIEstimateClothItem> _scoreLabels =
        Enum.GetValues<CategoryType>().ToDictionary(static category => category, static _ => UIEstimateClothItem.Create());

    public void SetScoreVisible(CategoryType category, bool isVisible) => _scoreLabels[category].Node.Active = isVisible;

    public void SetScore(CategoryType category, int score) => _scoreLabels[category].SetBeautyScores($"{score}");

    public void SetBackground(CategoryType category, bool isWin) => _scoreLabels[category].SetBackground(isWin);

    public void Clear()
    {
        foreach (var label in _scoreLabels.Values) label.Clear();
    }

    public static PhotosessionScoreLabels Create()
    {
        var labels = new PhotosessionScoreLabels();
        return Column(12, [.. labels._scoreLabels.Values.Select(static label => label.Node)]).As(labels);
    }
}
