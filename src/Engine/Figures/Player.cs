namespace Amberlyn.Engine;

/// <summary>Plays clips and calculates two poses from them: the present one, and that of a moment ago, which loose parts follow.</summary>
internal sealed class Player(FigureKind kind, bool back)
{
    private const float Lag = 0.09f;

    private readonly Queue<Playing> _queue = new();
    private Skeleton? _skeleton;
    private Motion? _motion;
    private Pose _now = null!, _was = null!, _from = null!, _fromWas = null!;
    private (Playing? Playing, float Time, float Blend, float Since) _posed;
    private float _since;
    private bool _melts, _seen;

    public Playing? Current { get; private set; }

    public Action<ClipEvent>? Happened { get; set; }

    public Pose Now => _now;

    public Pose Was => _was;

    /// <summary>Switches to the skeleton of another body, on which the present clip goes on.</summary>
    public void Fit(Skeleton skeleton)
    {
        if (_skeleton == skeleton) return;
        _skeleton = skeleton;
        (_now, _was, _from, _fromWas) = (new Pose(skeleton), new Pose(skeleton), new Pose(skeleton), new Pose(skeleton));
        _melts = false;
        _posed = (null, -1, 0, 0);
        _motion = Current is null ? null : kind.Motion(Current.Clip, skeleton, back);
    }

    /// <summary>Returns a clip that is ready to be played; null if there is no such clip.</summary>
    public Playing? Make(string clip, bool loop) => kind.Motion(clip, _skeleton!, back) is { } motion
        ? new Playing { Clip = clip, Loop = loop, Duration = motion.Length, Blend = motion.Blend ?? kind.Blend }
        : null;

    public void Play(Playing playing)
    {
        _queue.Clear();
        Start(playing);
    }

    public void Queue(Playing playing)
    {
        if (Current is null or { IsComplete: true, Loop: false }) Start(playing);
        else _queue.Enqueue(playing);
    }

    public void Clear()
    {
        _queue.Clear();
        (Current, _motion) = (null, null);
    }

    /// <summary>Lets the next clip begin without a transition. Called when the figure appears: nobody has seen its present pose.</summary>
    public void Forget() => _seen = _melts = false;

    /// <summary>Advances the present clip. If one of its events starts another clip, the replaced one raises no more events.</summary>
    public void Step(float seconds)
    {
        if (Current is not { } playing || _motion is not { } motion || seconds <= 0) return;
        _since += seconds;
        _seen = true;
        var (from, to, length) = (playing.Time, playing.Time + seconds, motion.Length);
        while (from < length || playing.Loop && length > 0 || !playing.IsComplete)
        {
            var ends = to >= length;
            playing.Time = !ends ? to : playing.Loop ? to - length : length;
            foreach (var moment in motion.Events)
            {
                if (moment.Time < from || !ends && moment.Time >= to) continue;
                Happened?.Invoke(moment);
                if (Current != playing) return;
            }
            if (!ends) return;
            playing.Complete();
            if (Current != playing) return;
            if (_queue.TryDequeue(out var next)) Start(next);
            if (Current != playing || !playing.Loop) return;
            (from, to) = (0, to - length);
            if (to < length) return;
        }
    }

    /// <summary>Calculates the present pose and that of a moment ago. Returns false if they have not changed.</summary>
    public bool Pose()
    {
        var state = (Current, Current?.Time ?? 0, Current?.Blend ?? 0, _since);
        if (_posed == state) return false;
        _posed = state;
        if (_motion is not { } motion || Current is not { } playing)
        {
            _now.Clear();
            _was.Clear();
            return true;
        }
        var before = playing.Time - Lag;
        if (before < 0 && !motion.Loop) before = playing is { Loop: true, IsComplete: true } ? before + motion.Length : 0;
        motion.Sample(playing.Time, _now);
        motion.Sample(before, _was);
        if (!_melts || _since >= playing.Blend + Lag) return true;
        if (_since < playing.Blend) _now.ComeFrom(_from, _since / playing.Blend);
        if (playing.Blend > 0) _was.ComeFrom(_fromWas, Math.Clamp((_since - Lag) / playing.Blend, 0, 1));
        return true;
    }

    private void Start(Playing playing)
    {
        _melts = Current is not null && _seen;
        if (_melts)
        {
            Pose();
            _from.CopyFrom(_now);
            _fromWas.CopyFrom(_was);
        }
        _since = 0;
        Current = playing;
        _motion = kind.Motion(playing.Clip, _skeleton!, back);
    }
}
