using Amberlyn.Level.Ui;

namespace Amberlyn.Level.Shop;

/// <summary>Measures one phase of a station's work after the other, and shows it above the station.</summary>
internal sealed class WorkClock(SceneEntity station)
{
    private UIElementsBehaviour? _layer;
    private UIClockProgress? _face;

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

    /// <summary>Without the level's windows it runs unseen.</summary>
    public void Start(bool danger = false)
    {
        var place = station.ProgressPivot ?? station.Pivot;
        _layer = UIElementsBehaviour.GetInstance(FormNames.ElementsMiddleUI);
        _face = _layer?.Spawn<UIClockProgress>(place.WorldPosition);
        _face?.Node.Scale = place.Scale;
        Progress = 0;
        if (danger) _face?.SetAsDanger(station.GetWorkTime);
    }

    /// <summary>True when the phase is over; one without length is over at once.</summary>
    public bool Advance(float length)
    {
        Progress = length > 0 ? Math.Clamp(Progress + World.Clock.Delta / length, 0, 1) : 1;
        return Progress >= 1;
    }

    public void Reset() => Progress = 0;

    public void End()
    {
        _layer?.Despawn(_face);
        _face = null;
    }
}
