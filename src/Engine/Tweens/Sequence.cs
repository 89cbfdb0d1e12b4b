namespace Amberlyn.Engine;

/// <summary>Tweens and calls on one line of time. Only the sequence's own key, delay and loops count; its ease is for those of its tweens that name none.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(float Start, Tween Tween)> _parts = [];
    private float _lastStart;

    internal Sequence(Node owner) : base(owner, 0) { }

    /// <summary>After everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Beside the one added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(float seconds, Tween tween)
    {
        World.Loop.Tweens.Remove(tween);
        _parts.Add((seconds, tween));
        _lastStart = seconds;
        Duration = Math.Max(Duration, seconds + tween.Length);
        return this;
    }

    public Sequence Interval(float seconds)
    {
        Duration += seconds;
        _lastStart = Duration;
        return this;
    }

    public Sequence Call(Action call) => Append(new TimedCall(Owner, 0, 0, call));

    internal override void Rewind()
    {
        base.Rewind();
        RewindParts();
    }

    private protected override void Begin()
    {
        foreach (var (_, tween) in _parts) tween.OuterEase = OwnEase;
    }

    private protected override void Show(float share)
    {
        // A part's handler may kill the sequence or its node: nothing after that runs.
        for (var i = 0; i < _parts.Count && IsAlive; i++)
        {
            var (start, tween) = _parts[i];
            var time = share * Duration - start;
            if (time >= 0) tween.Advance(share >= 1 ? Math.Max(time, tween.Length) : time);
            else tween.Rewind();
        }
    }

    private protected override void EndPass(LoopKind kind)
    {
        Show(1);
        if (kind == LoopKind.Restart) RewindParts();
    }

    private void RewindParts()
    {
        for (var i = _parts.Count - 1; i >= 0; i--) _parts[i].Tween.Rewind();
    }
}
