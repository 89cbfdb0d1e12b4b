using System.Diagnostics.CodeAnalysis;
using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Status;

[RegisterSingleton(typeof(IGameStatusService))]
public sealed class GameStatusService : IGameStatusService
{
    private static readonly Dictionary<LevelTargetType, Func<LevelTargetBase>> Targets = new()
    {
        [LevelTargetType.Coins] = static () => new LevelTargetCoins(),
        [LevelTargetType.Characters] = static () => new LevelTargetCharacters(),
        [LevelTargetType.Stars] = static () => new LevelTargetStars(),
        [LevelTargetType.OrderUsed] = static () => new LevelTargetOrderUsed(),
        [LevelTargetType.Outfits] = static () => new LevelTargetOutfits(),
    };

    private static readonly Dictionary<LevelConditionType, Func<LevelConditionBase>> Conditions = new()
    {
        [LevelConditionType.Characters] = static () => new LevelConditionCharacters(),
        [LevelConditionType.Time] = static () => new LevelConditionTime(),
        [LevelConditionType.OrderUsed] = static () => new LevelConditionOrderUsed(),
    };

    private static readonly Dictionary<LevelLoseConditionType, Func<LevelLoseConditionBase>> LoseConditions = new()
    {
        [LevelLoseConditionType.OrderFailed] = static () => new LevelLoseConditionOrderFailed(),
        [LevelLoseConditionType.ProductBroken] = static () => new LevelLoseConditionProductBroken(),
        [LevelLoseConditionType.ProductDropped] = static () => new LevelLoseConditionProductDropped(),
    };

    public LevelTargetBase? LevelTarget { get; private set; }

    public LevelConditionBase? LevelCondition { get; private set; }

    public LevelLoseConditionBase? LevelLoseCondition { get; private set; }

    public void Run(LevelParametersData data)
    {
        Reset();
        if (!TryCreate(Targets, data.Target.Type, "Target", out var target)) return;
        LevelTarget = target;
        target.Data = data.Target;
        if (!TryCreate(Conditions, data.Condition.Type, "Condition", out var condition)) return;
        LevelCondition = condition;
        condition.Data = data.Condition;
        if (data.LoseCondition.Type != LevelLoseConditionType.None)
        {
            if (!TryCreate(LoseConditions, data.LoseCondition.Type, "LoseCondition", out var loseCondition)) return;
            LevelLoseCondition = loseCondition;
            loseCondition.Data = data.LoseCondition;
        }
        target.Execute();
        condition.Execute();
        LevelLoseCondition?.Execute();
    }

    public void Restart()
    {
        LevelTarget?.Restart();
        LevelCondition?.Restart();
        LevelLoseCondition?.Restart();
    }

    public void Reset() => (LevelTarget, LevelCondition, LevelLoseCondition) = (null, null, null);

    private static bool TryCreate<TType, TStatus>(Dictionary<TType, Func<TStatus>> known, TType type, string kind,
        [NotNullWhen(true)] out TStatus? status)
        where TType : struct, Enum where TStatus : class
    {
        status = known.GetValueOrDefault(type)?.Invoke();
        if (status is null) Log.Error($"{kind} {type} not registered");
        return status is not null;
    }
}
