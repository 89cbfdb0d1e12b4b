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
public abstract class EntityAnimation : FSMStateChangeHandler
{
    /// <summary>What is done has waited so long that it will soon be spoilt.</summary>
    public const string Late = "Late";

    /// <param name="state">One of the station's, or <see cref="Late"/>.</param>
    public abstract void Show(string state);

    protected sealed override void StateChanged(State? previous, State? current)
    {
        if (FSM is { IsRun: true } && current is not null) Show(current.Name);
    }
}

/// <summary>Shows and hides what belongs to a state.</summary>
public sealed class SimpleEntityAnimation : EntityAnimation
{
    public sealed record EventState(string EventName, IReadOnlyList<Node> EnableObject, IReadOnlyList<Node> DisableObject);

    public required IReadOnlyList<EventState> States { get; init; }

    /// <summary>Each of the parts is named after the one state in which it is seen. What is done looks so until it gets late.</summary>
    public static SimpleEntityAnimation For(IReadOnlyList<Node> parts) => new()
    {
        States =
        [
            .. from name in SceneEntity.StateNames.Append(Late)
               let seen = name switch { SceneEntity.Danger => "Complete", Late => SceneEntity.Danger, _ => name }
               select new EventState(name, [.. parts.Where(part => part.Name == seen)], [.. parts.Where(part => part.Name != seen)]),
        ],
    };

    public override void Show(string state)
    {
        if (States.FirstOrDefault(other => other.EventName == state) is not { } shown) return;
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
    public override void Show(string state)
    {
        if (Get<Figure>() is { } figure && figure.Clips.Contains(state)) figure.Play(state, loop: true);
    }
}
