using Amberlyn.Level.Customers;
using Amberlyn.Level.Shop;

namespace Amberlyn.Tutorials;

/// <summary>A lesson in a level.</summary>
public abstract class LevelLesson : TutorialBaseState
{
    [StaticInject] private protected static GameSceneSystem _sceneSystem = null!;

    private readonly List<BoxCollider> _deaf = [];

    /// <summary>The one mistake that loses this level.</summary>
    private protected static LevelLoseConditionType LoseCondition =>
        _levelDataProvider.GetLevelParameters(_gameInstance.CurrentCity).LoseCondition.Type;

    /// <summary>Whose order the lesson speaks of. Bubbles about it frame her wishes.</summary>
    internal Character? Customer { get; set; }

    private protected override Identity? Subject =>
        Customer is { IsAlive: true } customer ? IdentityManager.GetIdentity("UI_Bubble", $"Character_{customer.Identity.Index}") : null;

    protected new Step Root(params Action[] enter) => base.Root([Activate, .. enter]);

    /// <summary>In place of <see cref="Root"/>: the lesson looks on until something happens.</summary>
    protected void Watch() => base.Root(Next);

    /// <summary>In place of <see cref="Root"/>: nothing happens.</summary>
    protected void Sleep() => base.Root();

    protected Step Finished(params Action[] enter) => Step(BaseStates.Finished, [.. enter, Complete, Deactivate]);

    /// <summary>Help for who hesitates: it comes after three seconds of play, unless the step is over.</summary>
    protected Action Hint(string step, string number) => () => Later(3, () =>
    {
        if (IsTutorialStateActive(step)) Show(number)();
    }, real: false);

    /// <summary>Puts a piece on a mannequin, as if the player had: it is paid like any other.</summary>
    protected static Action Put(string dummy, string storage, string product, int index = 1, string chainSuffix = "") => () =>
    {
        if (Find<IConsumeEntity>(dummy, index) is not { } target || !target.CanConsume(product)) return;
        target.Consume(product, ExtraCoinsOf(storage) + ExtraCoinsOf(product), chainSuffix);
    };

    /// <summary>Puts a garment on a steamer that becomes a mannequin, and ends its work.</summary>
    protected static Action PutSteamed(string steamer, string storage, string product) => () =>
    {
        if (Find<IConsumeCompleteEntity>(steamer, 1) is not { } target || !target.CanConsume(product)) return;
        Put(steamer, storage, product)();
        target.Complete();
    };

    /// <summary>Hands the press that has closed a bubble on to this station if it lies below the pointer.</summary>
    private protected static void PassPressTo(SceneEntity? station)
    {
        if (station is not null && Input.FindTaker(World.Input.WorldPosition) == station.Node) station.OnPress(new PointerEvent());
    }

    /// <summary>The station takes no taps for a while.</summary>
    protected Action IgnoreTaps(string id, int index) => () =>
    {
        if (Find<SceneEntity>(id, index)?.Trigger is not { } trigger) return;
        trigger.Enabled = false;
        _deaf.Add(trigger);
    };

    protected Action TakeTaps(string id, int index) => () =>
    {
        if (Find<SceneEntity>(id, index)?.Trigger is not { } trigger) return;
        trigger.Enabled = true;
        _deaf.Remove(trigger);
    };

    /// <summary>Makes sure that the box works, unless it does or its shoes stand there already.</summary>
    protected void Shoes(string box, string dummy, string product, string number)
    {
        Step("CheckConsumeItem_3", () =>
        {
            if (Find<SceneEntity>(box, 0)?.CurrentStateName == "Work") return;
            Go(Find<IConsumeEntity>(dummy, 1)?.Contains(product) == true ? BaseStates.Finished : "ConsumeItem_3")();
        }).Ends(box, 0, Go(BaseStates.Finished));
        Step("ConsumeItem_3", Pause, Show(number)).Starts(box, 0, Unpause, Close, Next);
    }

    protected override void GiveBack()
    {
        base.GiveBack();
        foreach (var trigger in _deaf) trigger.Enabled = true;
        _deaf.Clear();
    }

    private protected static T? Find<T>(string id, int index) where T : class
    {
        var found = IdentityManager.GetIdentityComponent<T>(SceneEntity.Group, id, index);
        if (found is null) Log.Error($"A lesson misses the station {id}, {index}");
        return found;
    }

    private static int ExtraCoinsOf(string entity)
    {
        var level = _entitiesDataProvider.GetEntityUpgradeLevel(_gameInstance.CurrentCity, entity);
        return _entitiesDataProvider.GetEntityUpgradeData(_gameInstance.CurrentCity, entity, level)?.ExtraCoins ?? 0;
    }
}
