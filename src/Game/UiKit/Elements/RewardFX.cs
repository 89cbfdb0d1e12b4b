namespace Amberlyn.UiKit;

/// <summary>A line "gems or coins, and perhaps a booster" that appears where a reward was taken.</summary>
public sealed class RewardFX : UIBehaviourElement
{
    public Label GemsCount { get; } = Text("+1", Styles.Title);

    public IconBehaviour GemsIcon { get; } = RewardIcon(84);

    public UiNode Booster { get; } = Row(8);

    public Label BoostersCount { get; } = Text("+1", Styles.Title);

    public IconBehaviour BoosterIcon { get; } = RewardIcon(84);

    public void Initialize(int gemsCount, string? boosterId, int boostersCount, RewardTypes type = RewardTypes.Gems)
    {
        GemsIcon.LoadIcon(type);
        GemsCount.Text = $"+{gemsCount}";
        Booster.Active = boosterId is not null && boostersCount > 0;
        if (!Booster.Active) return;
        BoostersCount.Text = $"+{boostersCount}";
        BoosterIcon.LoadIcon(RewardTypes.Booster, boosterId!);
    }

    [Template(UIElementsBehaviour.Folder + nameof(RewardFX))]
    private static Node Create()
    {
        var effect = new RewardFX();
        return Row(28, Row(8, effect.GemsIcon, effect.GemsCount), effect.Booster.Add(effect.BoosterIcon, effect.BoostersCount))
            .With(new CanvasGroup(), effect);
    }
}
