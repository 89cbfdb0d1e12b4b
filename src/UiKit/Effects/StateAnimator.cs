namespace Amberlyn.UiKit;

/// <summary>Changes a node when it enters or leaves a state of its <see cref="StateAnimator"/>.</summary>
public abstract class StateBehaviour
{
    public virtual void OnStateEnter(Node node) { }

    public virtual void OnStateExit(Node node) { }
}

/// <summary>Switches the named states of a node on and off. Unknown names are ignored. Nothing uses it yet.</summary>
public sealed class StateAnimator : Component
{
    private readonly HashSet<string> _on = [];

    public required IReadOnlyDictionary<string, StateBehaviour[]> States { get; init; }

    public void SetBool(string state, bool value)
    {
        if (!States.TryGetValue(state, out var behaviours) || !(value ? _on.Add(state) : _on.Remove(state))) return;
        foreach (var behaviour in behaviours)
        {
            if (value) behaviour.OnStateEnter(Node);
            else behaviour.OnStateExit(Node);
        }
    }
}

/// <summary>Activates or deactivates a child when the state begins or ends.</summary>
public sealed class ActivatorAnimator : StateBehaviour
{
    /// <summary>Path of the child, below the node.</summary>
    public required string ChildName { get; init; }

    public bool OnEnterAction { get; init; }

    public bool OnEnterEnable { get; init; }

    public bool OnExitAction { get; init; }

    public bool OnExitEnable { get; init; }

    public override void OnStateEnter(Node node)
    {
        if (OnEnterAction) node.Find(ChildName)?.Active = OnEnterEnable;
    }

    public override void OnStateExit(Node node)
    {
        if (OnExitAction) node.Find(ChildName)?.Active = OnExitEnable;
    }
}

/// <summary>Plays a clip of the node's figure when the state begins.</summary>
public sealed class SkeletonAnimator : StateBehaviour
{
    public string AnimationName { get; init; } = "animation";

    public bool Loop { get; init; }

    public float AnimationSpeed { get; init; } = 1;

    public override void OnStateEnter(Node node)
    {
        if (node.Get<Figure>() is not { } figure) return;
        figure.TimeScale = AnimationSpeed;
        figure.Play(AnimationName, Loop);
    }
}
