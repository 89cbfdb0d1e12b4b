using Amberlyn.Meta.Confirmation;

namespace Amberlyn.Level.States;

public sealed class GameNewItemsState() : WindowState(FormNames.GameNewItems, FormLayerNames.TopMost)
{
    protected override void Skip() => MessageRouter.Publish(new GameNewItemsCompleteMessage());
}

public sealed class GamePauseState() : WindowState(FormNames.GamePause, timeless: true);

public sealed class GameExitConfirmationState() : WindowState(FormNames.GameExitConfirmation);

public sealed class GameRestartConfirmationState() : WindowState(FormNames.GameRestartConfirmation);

/// <summary>Shows the card of the running level, from which the player can restart it.</summary>
public sealed class GameLevelRestartState() : WindowState(FormNames.LevelStart, timeless: true)
{
    protected override void Skip() => MessageRouter.Publish(new RestartLevelCancel(ReturnToMap: true));
}

public sealed class GameOverWinState() : WindowState(FormNames.GameOverWin)
{
    [StaticInject] private static GameSystem _gameSystem = null!;

    public override void OnEnter()
    {
        base.OnEnter();
        World.Sound.Play(Consts.Sounds.Win);
    }

    public override void OnExit()
    {
        _gameSystem.DisposeBoosters();
        base.OnExit();
    }

    protected override void Skip() => MessageRouter.Publish(new ProcessExitGameMessage());
}

public sealed class GameOverDoubleRewardsState() : WindowState(FormNames.GameOverDoubleRewards, FormLayerNames.TopMost);

public sealed class GameOverLoseState() : WindowState(FormNames.GameOverLose, timeless: true, hidesCounters: true, resources: ResourcesBar.Full)
{
    public override void OnEnter()
    {
        World.Sound.Play(Consts.Sounds.Lose);
        base.OnEnter();
    }

    protected override void Skip() => MessageRouter.Publish(new ProcessExitGameMessage());
}

public sealed class GameLastChanceConfirmationState() : WindowState(FormNames.LastChanceConfirmation)
{
    protected override void Skip() => MessageRouter.Publish(new ConfirmOkMessage());
}

/// <summary>Warns the player about lives. Nothing uses it yet.</summary>
public sealed class GameLivesWarningState() : WindowState(FormNames.DialogConfirmation)
{
    public bool IsExitGame { get; set; }

    protected override Form? CreateForm() => FormDialogConfirmation.Create();
}
