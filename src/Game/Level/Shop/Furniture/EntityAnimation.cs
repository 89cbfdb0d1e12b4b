namespace Amberlyn.Level.Shop;

/// <summary>Follows a state machine, from its present state on, until that ends.</summary>
public abstract class FSMStateChangeHandler : Component
{
    public RootState? FSM { get; private set; }

    public void Init(RootState fsm)
    {
        FSM = fsm;
        fsm.StateChanged += StateChanged;
        fsm.Terminated += Terminate;
        StateChanged(null, fsm.CurrentState);
    }

    public void Terminate()
    {
        FSM?.StateChanged -= StateChanged;
        FSM?.Terminated -= Terminate;
    }

    protected abstract void StateChanged(State? previous, State? current);
}

/// <summary>Stands on the look of a station and shows what the station does.</summary>
public abstract class EntityAnimation : FSMStateChangeHandler;

/// <summary>Shows and hides what belongs to a state.</summary>
public sealed class SimpleEntityAnimation : EntityAnimation
{
    public sealed record EventState(string EventName, IReadOnlyList<Node> EnableObject, IReadOnlyList<Node> DisableObject);

    public required IReadOnlyList<EventState> States { get; init; }

    /// <summary>Each of the parts is named after the one state in which it is seen.</summary>
    /// <param name="neverBurns">What is done just waits.</param>
    public static SimpleEntityAnimation For(IReadOnlyList<Node> parts, bool neverBurns = false) => new()
    {
        States =
        [
            .. from name in SceneEntity.StateNames
               let seen = neverBurns && name == SceneEntity.Danger ? "Complete" : name
               select new EventState(name, [.. parts.Where(part => part.Name == seen)], [.. parts.Where(part => part.Name != seen)]),
        ],
    };

    protected override void StateChanged(State? previous, State? current)
    {
        if (FSM is not { IsRun: true } || States.FirstOrDefault(state => state.EventName == current?.Name) is not { } shown) return;
        foreach (var part in shown.EnableObject) part.Active = true;
        foreach (var part in shown.DisableObject)
        {
            part.Active = false;
            ResetSkeletonAnimation(part);
        }
    }

    /// <summary>The next time it begins anew.</summary>
    private static void ResetSkeletonAnimation(Node part) => part.Get<Figure>()?.Current?.Time = 0;
}

/// <summary>For looks that are one figure: it has a clip for each state that shall be seen. Nothing uses it yet.</summary>
public sealed class AnimatorEntityAnimation : EntityAnimation
{
    protected override void StateChanged(State? previous, State? current)
    {
        if (FSM is { IsRun: true } && Get<Figure>() is { } figure && current is not null && figure.Clips.Contains(current.Name))
            figure.Play(current.Name, loop: true);
    }
}
