namespace Amberlyn.Engine;

/// <summary>
/// Plays tweens and calls on one timeline, one after the other or side by side. Call <see cref="Tween.Key"/> and <see cref="Tween.Real"/> on the
/// sequence: on its tweens they have no effect. A tween without an ease uses that of the sequence.
/// </summary>
public sealed class Sequence : Tween
{
    // Tweens of the sequence, sorted by start: if two of them change the same value, the later one wins.
    private readonly List<(float Start, Tween Tween)> _parts = [];
    private float _lastStart;
    private float _now;

    internal Sequence(Node owner) : base(owner, 0) { }

    /// <summary>Adds a tween that starts when everything added before has ended.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Adds a tween that starts together with the tween or interval that was added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(float seconds, Tween tween)
    {
        _lastStart = seconds;
        var start = seconds + tween.Join(this);
        _parts.Insert(_parts.FindLastIndex(part => part.Start <= start) + 1, (start, tween));
        Duration = Math.Max(Duration, start + tween.Length);
        return this;
    }

    public Sequence Interval(float seconds)
    {
        _lastStart = Duration;
        Duration += seconds;
        return this;
    }

    public Sequence Call(Action call) => Append(new TimedCall(Owner, 0, 0, call));

    internal override void KillBelow(Node node)
    {
        base.KillBelow(node);
        foreach (var (_, tween) in _parts) tween.KillBelow(node);
    }

    private protected override void Begin() { }

    private protected override void Show(float share)
    {
        var before = _now;
        _now = share * Duration;
        if (_now < before) GoBack();
        else GoOn(toEnd: share >= 1);
    }

    private protected override void ShowStart()
    {
        for (var i = _parts.Count - 1; i >= 0; i--) _parts[i].Tween.Rewind();
        _now = 0;
    }

    private protected override void EndPass(bool restarts, float end)
    {
        Show(end);
        if (restarts && IsAlive) ShowStart();
    }

    private void GoOn(bool toEnd)
    {
        for (var i = 0; i < _parts.Count && IsAlive; i++)
        {
            var (start, tween) = _parts[i];
            if (start > _now && !toEnd) break;
            // Complete all parts at the end: rounding errors could stop them just before it.
            if (!tween.IsOver) tween.Seek(toEnd && !tween.IsEndless ? double.PositiveInfinity : _now - start);
        }
    }

    private void GoBack()
    {
        for (var i = _parts.Count - 1; i >= 0 && IsAlive; i--)
        {
            var (start, tween) = _parts[i];
            if (_now <= start) tween.Rewind();
            else if (_now < start + tween.Length) tween.Seek(_now - start);
        }
    }
}
