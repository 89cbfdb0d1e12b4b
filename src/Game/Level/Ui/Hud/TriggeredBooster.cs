using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Ui;

/// <summary>Tile of a booster in the HUD, and what the tile does when the booster takes effect. Nothing uses it yet.</summary>
public sealed record UIBoosterData(string Id, BoosterData Config, UiNode View, TriggeredBoosterBase? TriggeredBooster = null);

public abstract class TriggeredBoosterBase(UIBoosterData uiData)
{
    public UIBoosterData UIData { get; } = uiData;

    public abstract void Handle();

    public virtual void Dispose() { }
}

/// <summary>Shows the coins of the extra-coins booster at its tile. Nothing uses it yet.</summary>
public sealed class TriggeredBooster_ExtraCoins(UIBoosterData uiData) : TriggeredBoosterBase(uiData)
{
    private readonly UIFeedback? _feedback = Layer?.Spawn<UIFeedback>();

    private static UIElementsBehaviour? Layer => UIElementsBehaviour.GetInstance(FormNames.ElementsMiddleUI);

    public override void Handle() =>
        _feedback?.ShowCoins(UIData.View.WorldPosition, UIData.Config.Efficiency, CoinsFeedbackType.Both, usedCoinsBooster: false);

    public override void Dispose() => Layer?.Despawn(_feedback);
}
