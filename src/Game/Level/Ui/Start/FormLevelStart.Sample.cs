using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Ui;

/// <content>Shows a sample: the card of a very hard level whose first tier is won.</content>
public sealed partial class FormLevelStart
{
    [Sample(FormNames.LevelStart)]
    internal static void Show()
    {
        var form = UIManager.CreateForm<FormLevelStart>(FormNames.LevelStart)!;
        form.Open();
        form.SetDifficulty(LevelDifficultyType.VeryHard);
        form.ShowRecommended = true;
        form.SetLevelTarget(new LevelParametersData
        {
            Target = new LevelTargetData { Type = LevelTargetType.Outfits, Count = 14 },
            Condition = new LevelConditionData { Type = LevelConditionType.Time, Count = 90 },
            LoseCondition = new LevelLoseConditionData { Type = LevelLoseConditionType.OrderFailed },
        });
        RewardData Gift(RewardTypes type) => new() { Type = type, Value = 1, IsShow = true };
        form.ShowRewardBoxes([new(true, [], false), new(false, [Gift(RewardTypes.Pass), Gift(RewardTypes.Gems)], true),
            new(false, [Gift(RewardTypes.Gems), Gift(RewardTypes.Fabrics)], false)]);
    }
}
