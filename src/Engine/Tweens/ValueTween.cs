using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Changes a value from what it is at the start to the given end.</summary>
internal sealed class ValueTween<T>(Node owner, float seconds, Func<T> get, Action<T> set, T end, Func<T, T, float, T> between, Func<T, T, T> add)
    : Tween(owner, seconds)
{
    private T _from = default!, _to = default!;

    private protected override void Begin()
    {
        _from = get();
        _to = IsRelative ? add(_from, end) : end;
    }

    private protected override void Show(float share)
    {
        // Use the exact values at both ends: the result of an ease function can be slightly off.
        set(share <= 0 ? _from : share >= 1 ? _to : between(_from, _to, EaseNow(share)));
    }
}

/// <summary>Moves a value away from where it was and back again, by an offset that changes over time.</summary>
internal sealed class OffsetTween(Node owner, float seconds, Func<Vector2> get, Action<Vector2> set, Func<float, Vector2> offset)
    : Tween(owner, seconds)
{
    private Vector2 _from;

    private protected override void Begin() => _from = get();

    private protected override void Show(float share) => set(share >= 1 ? _from : _from + offset(share));
}

/// <summary>Calls a method after a delay, and again after each interval unless the interval is 0.</summary>
internal sealed class TimedCall : Tween
{
    private readonly Action _call;
    private readonly bool _again;

    public TimedCall(Node owner, float first, float interval, Action call) : base(owner, interval)
    {
        (_call, _again) = (call, interval > 0);
        Delay(first);
        if (_again) Loops(-1);
        else OnComplete(call);
    }

    private protected override void Begin()
    {
        if (_again) Call();
    }

    private protected override void Show(float share) { }

    private protected override void EndPass(bool restarts, float end) => Call();

    private void Call()
    {
        try
        {
            _call();
        }
        // Go on after an exception: the method is called again after the next interval.
        catch (Exception error)
        {
            Log.Exception(error, $"{Owner.Path} (repeated call)");
        }
    }
}
