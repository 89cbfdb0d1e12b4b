namespace Amberlyn.UiKit;

/// <summary>A line "gems, and perhaps a booster" that appears where a reward was taken.</summary>
public sealed class RewardFX : UIBehaviourElement
{
    public required Label GemsCount { get; init; }

    public required Node Booster { get; init; }

    public required Label BoostersCount { get; init; }

    public required IconBehaviour BoosterIcon { get; init; }

    public void Initialize(int gemsCount, string? boosterId, int boostersCount)
    {
        GemsCount.Text = $"+{gemsCount}";
        Booster.Active = boosterId is not null && boostersCount > 0;
        if (!Booster.Active) return;
        BoostersCount.Text = $"+{boostersCount}";
        BoosterIcon.LoadIcon(RewardTypes.Booster, boosterId!);
    }

    [Template(UIElementsBehaviour.Folder + nameof(RewardFX))]
    private static Ui<Stack> Create()
    {
        var (gems, boosters, icon) = (Text("+1", Styles.Title), Text("+1", Styles.Title), Icon("Gems", 84));
        var behaviour = new IconBehaviour { InitOnStart = false };
        icon.Components.Add(behaviour);
        var booster = Row(8, icon, boosters);
        return Row(28, Row(8, Icon("Gems", 84), gems), booster)
            .With(new CanvasGroup())
            .With(new RewardFX { GemsCount = gems, Booster = booster, BoostersCount = boosters, BoosterIcon = behaviour });
    }
}
