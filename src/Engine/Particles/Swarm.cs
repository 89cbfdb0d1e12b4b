using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Everything that flies from one emitter.</summary>
internal sealed class Swarm(Emitter emitter)
{
    private readonly Mote[] _motes = new Mote[emitter.Most];
    private readonly Colour[] _colours = [.. emitter.Colours.Select(static colour => (Colour)colour)];
    private readonly (Print? Print, Vector2 Half)[] _prints = new (Print?, Vector2)[emitter.Pictures.Length];
    private int _count;
    private float _age, _owed, _zoom;

    public bool Runs { get; private set; }

    public bool IsEmpty => _count == 0;

    public void Start()
    {
        (Runs, _age, _owed) = (true, -emitter.Delay, emitter.Burst);
        if (emitter.Delay <= 0) Appear();
    }

    public void Stop() => Runs = false;

    public void Clear() => (_count, Runs) = (0, false);

    public void Step(float seconds, Vector2 drift)
    {
        for (var i = _count - 1; i >= 0; i--)
        {
            ref var mote = ref _motes[i];
            mote.Age += seconds;
            if (mote.Age >= mote.Life)
            {
                // Later ones move up, so that they stay in front.
                Array.Copy(_motes, i + 1, _motes, i, --_count - i);
                continue;
            }
            mote.Speed += emitter.Force * seconds;
            mote.Speed *= MathF.Pow(1 - emitter.Drag, seconds);
            mote.Place += (mote.Speed + drift) * seconds;
        }
        if (!Runs) return;
        var from = _age;
        _age += seconds;
        if (_age < 0) return;
        var end = emitter.IsEndless ? _age : Math.Min(_age, emitter.Duration);
        _owed += Math.Max(0, end - Math.Max(from, 0)) * emitter.Rate;
        Appear();
        Runs = emitter.IsEndless || _age < emitter.Duration;
    }

    public void Draw(Brush brush, float unit, Colour tint)
    {
        var outer = brush.Matrix;
        // How large a design pixel is shown, against the window's own.
        var zoom = MathF.Sqrt(Math.Abs(outer.GetDeterminant())) * unit / Atlas.Shared.Sharpness;
        if (_count == 0 || zoom == 0) return;
        Find(zoom * emitter.Size[^1], brush.IsComplete);
        foreach (ref readonly var mote in _motes.AsSpan(0, _count))
        {
            var (print, half) = _prints[mote.Picture];
            if (print!.Sprite is not { } sprite) continue;
            var share = mote.Age / mote.Life;
            var size = mote.Size * Emitter.Along(emitter.Grow, share) * unit;
            var flat = mote.Flip == 0 ? 1 : MathF.Cos(mote.Flip * mote.Age * MathF.Tau);
            var place = mote.Place;
            if (emitter.Sway[0] != 0) place.X += emitter.Sway[0] * MathF.Sin((mote.Age * emitter.Sway[1] + mote.Phase) * MathF.Tau);
            var matrix = Matrix3x2.CreateScale(size, size * flat) * Matrix3x2.CreateRotation((mote.Angle + mote.Turn * mote.Age) * MathF.PI / 180);
            matrix.Translation = place * unit;
            brush.Matrix = matrix * outer;
            brush.Quad(sprite.Page, print.Covers with { Min = print.Covers.Min - half }, sprite.Texture,
                (mote.Tint * tint).Fade(Emitter.Along(emitter.Fade, share)));
        }
        brush.Matrix = outer;
    }

    private void Find(float zoom, bool isComplete)
    {
        var other = Math.Abs(zoom - _zoom) > 0.1f * _zoom;
        if (other) _zoom = zoom;
        for (var i = 0; i < _prints.Length; i++)
        {
            if (other)
                _prints[i] = (Prints.Find(emitter.Pictures[i], Math.Max(zoom, 0.05f)),
                    (World.Content.Measure(emitter.Pictures[i])?.Size ?? default) / 2);
            Prints.Show(_prints[i].Print!, isComplete);
        }
    }

    private void Appear()
    {
        for (; _owed >= 1; _owed--)
        {
            if (_count == _motes.Length) continue;
            var (sin, cos) = MathF.SinCos(Emitter.Pick(emitter.Direction) * MathF.PI / 180);
            _motes[_count++] = new Mote
            {
                Place = new Vector2(emitter.Area[0] * (World.Chance.Value - 0.5f), emitter.Area[1] * (World.Chance.Value - 0.5f)),
                Speed = new Vector2(cos, sin) * Emitter.Pick(emitter.Speed),
                Life = Emitter.Pick(emitter.Life),
                Angle = Emitter.Pick(emitter.Angle),
                Turn = Emitter.Pick(emitter.Turn),
                Flip = Emitter.Pick(emitter.Flip),
                Size = Emitter.Pick(emitter.Size),
                Phase = World.Chance.Value,
                Picture = World.Chance.Range(0, emitter.Pictures.Length),
                Tint = World.Chance.Pick(_colours),
            };
        }
    }

    private struct Mote
    {
        public Vector2 Place, Speed;
        public float Age, Life, Angle, Turn, Flip, Size, Phase;
        public int Picture;
        public Colour Tint;
    }
}
