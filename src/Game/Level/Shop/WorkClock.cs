using Amberlyn.Level.Ui;

namespace Amberlyn.Level.Shop;

/// <summary>Measures one phase of a station's work after the other, and shows it above the station.</summary>
internal sealed class WorkClock(SceneEntity station)
{
    /// <summary>From here on the product will soon be spoilt.</summary>
    private const float Late = 0.6f;

    private UIElementsBehaviour? _layer;
    private UIClockProgress? _face;
    private bool _isDanger;

    /// <summary>From 0 to 1.</summary>
    public float Progress
    {
        get;
        private set
        {
            field = value;
            _face?.Progress = value;
        }
    }

    /// <summary>The states of whoever makes a product for others: it works, hands over and rests again.</summary>
    public StateMachineBuilder AddWork(StateMachineBuilder machine, Action handOver) => machine
        .State(SceneEntity.Work)
            .Enter(_ =>
            {
                Start();
                MessageRouter.Publish(new EntityWorkStartMessage(station));
            })
            .Update(state =>
            {
                if (Advance(station.GetWorkTime)) state.ChangeState(SceneEntity.Handing);
            })
            .Exit(_ =>
            {
                End();
                MessageRouter.Publish(new EntityWorkCompleteMessage(station));
            })
        .End()
        .State(SceneEntity.Handing)
            .Enter(state =>
            {
                handOver();
                state.ChangeState(SceneEntity.Idle);
            })
        .End();

    /// <summary>Without the level's windows it runs unseen.</summary>
    public void Start(bool danger = false)
    {
        var place = station.ProgressPivot ?? station.Pivot;
        _layer = UIElementsBehaviour.GetInstance(FormNames.ElementsMiddleUI);
        _face = _layer?.Spawn<UIClockProgress>(place.WorldPosition);
        _face?.Node.Scale = place.Scale;
        (Progress, _isDanger) = (0, danger);
        if (danger) _face?.SetAsDanger(station.GetWorkTime);
        World.Sound.Play(danger ? "work_done" : station.WorkSound);
    }

    /// <summary>True when the phase is over; one without length is over at once.</summary>
    public bool Advance(float length)
    {
        var before = Progress;
        Progress = length > 0 ? Math.Clamp(before + World.Clock.Delta / length, 0, 1) : 1;
        if (_isDanger && before < Late && Progress >= Late)
        {
            World.Sound.Play("danger");
            ShowLate(true);
        }
        return Progress >= 1;
    }

    public void Reset()
    {
        if (_isDanger && Progress >= Late) ShowLate(false);
        Progress = 0;
    }

    /// <summary>Nothing can be spoilt any more.</summary>
    public void CalmDown() => _face?.SetAsDone();

    public void End()
    {
        _layer?.Despawn(_face);
        _face = null;
    }

    private void ShowLate(bool isLate)
    {
        _face?.IsLate = isLate;
        station.Animation?.Show(isLate ? EntityAnimation.Late : SceneEntity.Danger);
    }
}
