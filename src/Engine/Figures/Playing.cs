namespace Amberlyn.Engine;

public sealed class Playing
{
    public required string Clip { get; init; }

    public bool Loop { get; init; }

    /// <summary>Seconds since the clip or its present repetition began.</summary>
    public float Time { get; set; }

    public float Duration { get; internal init; }

    /// <summary>Seconds for the transition from the pose before this clip. If code does not set it, the value comes from the figure's file.</summary>
    public float Blend { get; set; }

    /// <summary>Whether the clip has reached its end at least once, even if it is repeated.</summary>
    public bool IsComplete { get; internal set; }

    /// <summary>Raised each time the clip reaches its end.</summary>
    public event Action? Completed;

    internal void Complete()
    {
        IsComplete = true;
        Completed?.Invoke();
    }
}
