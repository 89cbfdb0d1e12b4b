namespace Amberlyn.Tutorials.Overlay;

/// <summary>Frame of single stitches, which appear one after the other.</summary>
internal sealed class StitchedFrame() : UiNode("frame")
{
    private const float Step = 52, Length = 40, Width = 16;

    private readonly List<UiNode> _stitches = [];
    private int _count;
    private float _sewn;

    /// <summary>Share of the stitches that are visible, from 0 to 1.</summary>
    public float Sewn
    {
        get => _sewn;
        set
        {
            _sewn = value;
            for (var i = 0; i < _stitches.Count; i++) _stitches[i].Active = i < _count * value;
        }
    }

    /// <summary>Places the frame around a rectangle, given in coordinates of the parent.</summary>
    public void Surround(Box box)
    {
        Position = box.Centre;
        if (Size == box.Size) return;
        Size = box.Size;
        _count = 0;
        var half = box.Size / 2;
        Sew(new Vector2(-half.X, half.Y), new Vector2(half.X, half.Y));
        Sew(new Vector2(half.X, half.Y), new Vector2(half.X, -half.Y));
        Sew(new Vector2(half.X, -half.Y), new Vector2(-half.X, -half.Y));
        Sew(new Vector2(-half.X, -half.Y), new Vector2(-half.X, half.Y));
        Sewn = _sewn;
    }

    private void Sew(Vector2 from, Vector2 to)
    {
        var along = Math.Max(1, (int)MathF.Round(Vector2.Distance(from, to) / Step));
        for (var i = 0; i < along; i++)
        {
            if (_count == _stitches.Count)
            {
                _stitches.Add(Image("Art/Ui/dash", Length, Width));
                this.Add(_stitches[^1]);
            }
            var stitch = _stitches[_count++];
            stitch.Position = Vector2.Lerp(from, to, (i + 0.5f) / along);
            stitch.Rotation = from.X == to.X ? 90 : 0;
        }
    }
}
