namespace Amberlyn.Level.Effects;

/// <summary>
/// Introduces a new entity of the shop: beams of light search for it, a hat box drops and opens, and the entity grows out of it and flies
/// to its place.
/// </summary>
public sealed class ShowNewItem : Component
{
    private const float SweepTime = 0.7f, OpenTime = 1.5f, GrowTime = 0.6f, LeaveTime = 0.7f;

    /// <summary>Longer side of the entity while it is introduced, in design pixels.</summary>
    private const float ItemSize = 470;

    private static readonly Vector2 InBox = Stage.Point(960, 860), Shown = Stage.Point(960, 560);

    private readonly Node _leftLight = Beam(400), _rightLight = Beam(1520);
    private readonly Figure _box = new("GiftBox");
    private readonly Node _shine = new Node("Shine") { Scale = new Vector2(2.4f) }.With(new Particles("Shine") { Order = -1 });
    private Node? _item;
    private Vector2 _place, _size;

    /// <param name="entityView">View of the entity. It stays unchanged: the animation uses a copy.</param>
    public void Init(Node entityView, Vector2 position, float rotation)
    {
        Tweens.Kill(this);
        _item?.Destroy();
        (_place, _size) = (position, entityView.WorldScale);
        _item = entityView.Copy();
        (_item.Position, _item.Rotation, _item.Scale) = (InBox, rotation, Vector2.Zero);
        Node.Add(_item);
        _box.Node.Scale = Vector2.Zero;
        _shine.Active = false;
        // Draw the animation in front of the windows. Otherwise, the shop and the shade over it would hide the animation.
        Node.SetAsUIObject();
    }

    public void Play(Action? onComplete)
    {
        var item = _item!;
        var box = Around(item);
        var scale = ItemSize / Screen.PixelsPerUnit / Math.Max(box.Size.X, box.Size.Y);
        // The origin of a view is at its foot: shift it, so that the middle of the picture comes to the middle of the screen.
        var shown = Shown - box.Centre * scale;
        _shine.Position = Shown;
        var beams = Node.Sequence().Append(Sweep(_leftLight, 1.8f, -25, (1.5f, -15), (1.1f, -10), (1, -25)))
            .Join(Sweep(_rightLight, 1.7f, 55, (1.6f, 75), (1.7f, 23), (1, 25)));
        var show = Node.Sequence();
        show.Append(beams).Call(DropBox).Interval(OpenTime)
            .Append(item.ScaleTo(scale, GrowTime).Ease(Eases.BackOut)).Join(item.MoveTo(shown, GrowTime).Ease(Eases.BackOut))
            .Call(() => _shine.Active = true).Interval(_shine.Get<Particles>()!.Duration)
            .Append(item.ScaleTo(_size, LeaveTime)).Join(item.MoveTo(_place, LeaveTime));
        foreach (var light in new[] { _leftLight, _rightLight }) show.Join(light.Get<Picture>()!.FadeTo(0, LeaveTime));
        show.Key(this).OnComplete(() => onComplete?.Invoke());
    }

    protected override void OnWake()
    {
        _box.SetSkins("hat");
        // Enlarge the hat box: in its original size, it would be too small for the middle of the screen.
        var room = new Node("Box") { Position = Stage.Point(960, 920), Scale = new Vector2(3.6f) }.Add(new Node().With(_box));
        Node.With(new SortingGroup()).Add(_leftLight, _rightLight, _shine, room);
    }

    private static Node Beam(float x) => Stage.Prop("Art/Effects/beam", x, 1130, order: -1);

    private static Box Around(Node item)
    {
        item.Scale = Vector2.One;
        var box = item.SeenBox()!.Value;
        item.Scale = Vector2.Zero;
        return new Box(box.Min - item.WorldPosition, box.Size);
    }

    private Sequence Sweep(Node light, float width, float angle, params ReadOnlySpan<(float Width, float Angle)> ways)
    {
        (light.Scale, light.Rotation) = (new Vector2(width, 1), angle);
        var sweep = Node.Sequence();
        foreach (var way in ways) sweep.Append(light.ScaleTo(new Vector2(way.Width, 1), SweepTime)).Join(light.TurnTo(way.Angle, SweepTime));
        return sweep;
    }

    private void DropBox()
    {
        _box.Node.Scale = new Vector2(0.5f);
        _box.Play("drop")!.Completed += () =>
        {
            _box.Play("open");
            _box.Node.ScaleTo(0, 1).Delay(1);
        };
    }
}
