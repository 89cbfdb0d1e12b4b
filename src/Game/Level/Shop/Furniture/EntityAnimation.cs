namespace Amberlyn.Level.Shop;

/// <summary>Base of components that react to every change of state in a state machine.</summary>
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

/// <summary>Shows on the view of a station what the station is doing.</summary>
public abstract class EntityAnimation : FSMStateChangeHandler
{
    /// <summary>Name for the end of the state Danger, when the finished product will soon burn. Views can show it like a state.</summary>
    public const string Late = "Late";

    /// <param name="state">Name of the station's state, or <see cref="Late"/>.</param>
    public abstract void Show(string state);

    protected sealed override void StateChanged(State? previous, State? current)
    {
        if (FSM is { IsRun: true } && current is not null) Show(current.Name);
    }
}

/// <summary>Shows the parts that belong to the current state, and hides the others.</summary>
public sealed class SimpleEntityAnimation : EntityAnimation
{
    public sealed record EventState(string EventName, IReadOnlyList<Node> EnableObject, IReadOnlyList<Node> DisableObject);

    public required IReadOnlyList<EventState> States { get; init; }

    /// <summary>
    /// Creates the animation from parts that are named after the states in which they are visible. The state Danger is an exception: it first shows
    /// the part "Complete". The part "Danger" only appears when the product is late.
    /// </summary>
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

    /// <summary>Rewinds the clip of a part, so that it starts from the beginning when the part is shown again.</summary>
    private static void ResetSkeletonAnimation(Node part) => part.Get<Figure>()?.Current?.Time = 0;
}

/// <summary>Plays the clip that is named after the current state, for views that consist of a single figure. Nothing uses it yet.</summary>
public sealed class AnimatorEntityAnimation : EntityAnimation
{
    public override void Show(string state)
    {
        if (Get<Figure>() is { } figure && figure.Clips.Contains(state)) figure.Play(state, loop: true);
    }
}
