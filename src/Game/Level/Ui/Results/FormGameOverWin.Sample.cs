using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Ui;

/// <content>Shows a sample of the window: a perfect level that has unlocked a station and a mannequin for the shop.</content>
public sealed partial class FormGameOverWin
{
    [Sample(FormNames.GameOverWin)]
    internal static void Show()
    {
        SampleLevel.Begin().GameCoins = 345;
        var form = UIManager.CreateForm<FormGameOverWin>(FormNames.GameOverWin)!;
        form.Open();
        RewardData Shown(RewardTypes type, int value, string id = "") => new() { Type = type, Value = value, ItemId = id, IsShow = true };
        form.Init([Shown(RewardTypes.Pass, 1), Shown(RewardTypes.Gems, 2), Shown(RewardTypes.Production, 1, "ShoesBox_1"),
            Shown(RewardTypes.Production, 1, "ShoesDummy_1")],
            [Shown(RewardTypes.Coins, 40), Shown(RewardTypes.Gems, 1)], 30, 300, 345, 345);
        form.AdsButton.Node.Active = true;
        form.StartAnimatingProgress();
    }
}
