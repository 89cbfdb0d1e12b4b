namespace Amberlyn.CityMap.Scenery;

/// <summary>Lets a bird walk to and fro around its place on the lawn.</summary>
public sealed class GroundBirdView : SceneObjectFsm
{
    private const float MoveDistance = 0.5f, MoveSpeed = 0.5f;

    private static readonly (float Min, float Max) IdleTimeMinMax = (1, 2);

    private Vector2 _home, _target;
    private float _timer;

    public Figure Skeleton { get; } = new("Bird");

    protected override RootState CreateFsm()
    {
        _home = Node.Position;
        return new StateMachineBuilder(nameof(GroundBirdView))
            .State("Idle")
                .Enter(_ =>
                {
                    Skeleton.Play("idle", loop: true);
                    _timer = IdleTimeMinMax.GetRandom();
                })
                .Update(state =>
                {
                    _timer -= World.Clock.Delta;
                    if (_timer <= 0) state.ChangeState("Move");
                })
            .End()
            .State("Move")
                .Enter(_ =>
                {
                    Skeleton.Play("walk", loop: true);
                    _target = _home + new Vector2(World.Chance.Range(-MoveDistance, MoveDistance), 0);
                    Node.Flipped = _target.X >= Node.Position.X;
                })
                .Update(state =>
                {
                    if (Node.MoveTowards(_target, MoveSpeed)) state.ChangeState("Idle");
                })
            .End()
            .Build();
    }

    protected override void OnStart() => FSM!.Run("Idle");
}
