namespace Amberlyn.Engine;

/// <summary>One playing of a clip.</summary>
public sealed class Playing
{
    public required string Clip { get; init; }

    public bool Loop { get; init; }

    /// <summary>Seconds into the clip.</summary>
    public float Time { get; set; }

    public float Duration { get; internal init; }

    /// <summary>Seconds in which the pose before melts into this clip; the clip's own unless set.</summary>
    public float Blend { get; set; }

    /// <summary>True from the end of the first pass on, also when looped.</summary>
    public bool IsComplete { get; internal set; }

    /// <summary>At the end of every pass.</summary>
    public event Action? Completed;

    internal void Complete()
    {
        IsComplete = true;
        Completed?.Invoke();
    }
}
