namespace Amberlyn.CityMap.Scenery;

/// <summary>Lets a flock of birds cross the sky from edge to edge. All lengths are in design pixels.</summary>
public sealed class FlyingBirdView : SceneObjectFsm
{
    /// <summary>
    /// Minimum difference in height between the start and the end of a flight. A flatter flight ends at this distance above or below the middle of
    /// the sky instead.
    /// </summary>
    private const float Level = 10;

    private Vector2 _target;
    private float _speed;

    /// <summary>Area of the flights. It is larger than the view in usual windows, so that the player does not see the flock turn.</summary>
    public Box Area { get; init; } = new(-1400, -900, 2800, 1800);

    /// <summary>Pixels per second.</summary>
    public (float Min, float Max) SpeedMinMax { get; init; } = (140, 230);

    /// <summary>Distance of each bird from the middle of the flock.</summary>
    public (float Min, float Max) DistanceMinMax { get; init; } = (55, 100);

    protected override RootState CreateFsm() => new StateMachineBuilder(nameof(FlyingBirdView))
        .State("Init").Enter(state =>
        {
            Node.Position = AnyPlace();
            state.ChangeState("Move");
        }).End()
        .State("Move").Enter(_ => SetOut()).Update(state =>
        {
            if (Node.MoveTowards(_target, _speed)) state.ChangeState("Move");
        }).End()
        .Build();

    protected override void OnStart()
    {
        FSM!.CanTransitSelf = true;
        FSM.Run("Init");
    }

    private Vector2 AnyPlace() => new(World.Chance.Range(Area.Min.X, Area.Max.X), World.Chance.Range(Area.Min.Y, Area.Max.Y));

    private void SetOut()
    {
        Gather();
        var chance = World.Chance;
        _speed = SpeedMinMax.GetRandom();
        _target = AnyPlace();
        var (low, high) = (chance.Value > 0.5f, chance.Value > 0.5f);
        if (low) _target.X = high ? Area.Min.X : Area.Max.X;
        else _target.Y = high ? Area.Min.Y : Area.Max.Y;
        if (Math.Abs(Node.Position.Y - _target.Y) < Level) _target.Y = chance.Value > 0.5f ? Level : -Level;
        Node.Flipped = _target.X <= Node.Position.X;
    }

    private void Gather()
    {
        var distance = DistanceMinMax.GetRandom();
        var (angle, part) = (World.Chance.Value * MathF.Tau, MathF.Tau / Node.Children.Count);
        foreach (var bird in Node.Children)
        {
            bird.Position = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * distance;
            angle += part + part * World.Chance.Value / 10;
        }
    }
}
