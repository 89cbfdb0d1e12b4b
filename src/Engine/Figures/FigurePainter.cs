using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Draws a costume in the present pose of its figure.</summary>
internal sealed class FigurePainter
{
    // Parts are painted a little larger than shown, so that they stay sharp when they are turned.
    private const float Spare = 1.2f;

    private readonly Costume _costume;
    private readonly Skeleton _skeleton;
    private readonly Joint[] _now, _was;
    private readonly Vector2 _ground;
    private readonly Box _frame;
    private readonly float _ownScale;
    private CostumeBitmaps? _shown, _coming;
    private bool _solved;

    public FigurePainter(Costume costume)
    {
        _costume = costume;
        _skeleton = costume.Skeleton;
        (_now, _was) = (new Joint[_skeleton.Bones.Length], new Joint[_skeleton.Bones.Length]);
        var picture = costume.Picture;
        var view = picture.ViewBox;
        _frame = new Box(view.Left, view.Top, view.Width, view.Height);
        _ground = SvgFile.Numbers(picture.Data.GetValueOrDefault("ground"), 2) is [var x, var y]
            ? new Vector2(x, y) : new Vector2(view.MidX, view.MidY);
        _ownScale = SvgFile.Numbers(picture.Data.GetValueOrDefault("scale"), 1)?[0] ?? 1;
    }

    /// <summary>Whether the figure can be drawn without waiting for its pieces to be painted.</summary>
    public bool IsReady => _shown is { Atlas.IsGone: false } || _coming is { IsPainted: true };

    public bool Wears(Skeleton skeleton) => _skeleton == skeleton;

    public Box BoundsOn(Node node) => _frame.Transform(ToNode(node));

    /// <summary>Lets other threads paint the costume if it is not painted for the present window size.</summary>
    public void Begin(Node node)
    {
        var atlas = Atlas.Shared;
        if ((_coming ?? _shown)?.Atlas != atlas) _coming = new CostumeBitmaps(_costume, atlas, ScaleOn(node) * atlas.Sharpness * Spare);
    }

    public (Vector2 Place, float Rotation) Locate(Node node, Player player, string part)
    {
        Solve(player);
        var slot = _skeleton.FindSlot(part);
        var bone = _skeleton.FindBone(part) is >= 0 and var own ? own : slot < 0 ? -1 : _skeleton.BoneOfSlot[slot];
        if (bone < 0) return (Vector2.Transform(_ground, ToNode(node)), 0);
        return (Vector2.Transform(_now[bone].Place, ToNode(node)), -_now[bone].Angle);
    }

    public void Draw(Node node, Player player, Brush brush, Colour tint, Colour overlay)
    {
        var outer = brush.Matrix;
        var matrix = ToNode(node) * outer;
        // Skip figures that would be out of view even with raised arms or in a jump: drawing them could mean waiting for other threads to paint them.
        var reach = new Box(_frame.Min - _frame.Size / 2, _frame.Size * 2).Transform(matrix).Intersect(brush.Clip);
        if (reach.Size.X <= 0 || reach.Size.Y <= 0) return;
        Begin(node);
        // The costume was painted for its usual size. Paint it again if it is shown larger than that.
        var shown = MathF.Sqrt(Math.Abs(matrix.GetDeterminant()));
        var scale = (_coming ?? _shown!).Scale;
        if (shown > scale)
            _coming = new CostumeBitmaps(_costume, Atlas.Shared, scale * MathF.Pow(1.5f, MathF.Ceiling(MathF.Log(shown / scale, 1.5f))));
        // Draw the old bitmaps until the new ones are painted.
        if (_coming is not null && (brush.IsComplete || _coming.IsPainted || _shown is not { Atlas.IsGone: false }))
            (_shown, _coming) = (_coming, null);
        Solve(player);
        var looks = player.Now.Looks;
        foreach (var slot in _skeleton.Order(looks))
        {
            var pieces = _costume.Slots[slot];
            for (var i = 0; i < pieces.Length; i++)
            {
                var piece = pieces[i];
                if (piece.Look is not null && piece.Look != (looks[piece.Choice] ?? piece.Default)) continue;
                Draw(piece, _shown!.Slots[slot][i], brush, matrix, tint * piece.Tint, overlay.Fade(piece.Tint.A));
            }
        }
        brush.Matrix = outer;
    }

    private void Draw(Piece piece, PartBitmap bitmap, Brush brush, in Matrix3x2 matrix, Colour tint, Colour overlay)
    {
        var sprite = bitmap.Sprite;
        var box = bitmap.Box;
        scoped Span<Vector2> skirt = default;
        if (piece.Bone < 0)
        {
            brush.Matrix = matrix;
        }
        else
        {
            ref Joint joint = ref _now[piece.Bone], old = ref _was[piece.Bone];
            var turned = 0f;
            if (piece.Loose != 0) turned = Math.Clamp(piece.Loose * (old.Angle - joint.Angle - (old.Place.X - joint.Place.X) * 0.22f), -22, 22);
            if (piece.Plumb) turned -= joint.Angle;
            brush.Matrix = joint.Matrix(turned) * matrix;
            if (piece.Hem is { } hem && _skeleton.Legs.Length == 2)
            {
                skirt = stackalloc Vector2[Skirt.Rows * Skirt.Columns];
                Skirt.Shape(_skeleton, _now, _was, joint, old, hem, box, skirt);
            }
        }
        Lay(brush, sprite, box, skirt, tint);
        if (overlay.A > 0) Lay(brush, sprite.Shape, box, skirt, overlay);
    }

    private static void Lay(Brush brush, Sprite sprite, Box box, ReadOnlySpan<Vector2> skirt, Colour tint)
    {
        Vector2 from = sprite.Texture.Min, to = sprite.Texture.Max;
        // Swap top and bottom: in the picture y points down.
        if (skirt.IsEmpty) brush.Quad(sprite.Page, box, new Box(from.X, to.Y, to.X - from.X, from.Y - to.Y), tint);
        else Skirt.Draw(brush, sprite, skirt, tint);
    }

    private void Solve(Player player)
    {
        if (!player.Pose() && _solved) return;
        Joints.Solve(_skeleton, _costume.Build, player.Now.Numbers, _now);
        Joints.Solve(_skeleton, _costume.Build, player.Was.Numbers, _was);
        _solved = true;
    }

    /// <summary>Returns the number of design pixels in one unit of the picture.</summary>
    private float ScaleOn(Node node) =>
        node is UiNode { Size: { X: > 0, Y: > 0 } size } ? Math.Min(size.X / _frame.Size.X, size.Y / _frame.Size.Y) : _ownScale;

    /// <summary>Returns the transformation from the picture, where y points down, to the node's coordinates.</summary>
    private Matrix3x2 ToNode(Node node)
    {
        var scale = ScaleOn(node);
        var place = node is UiNode { Box: { Size: { X: > 0, Y: > 0 } } box }
            ? box.Centre + (_ground - _frame.Centre) * new Vector2(scale, -scale) : Vector2.Zero;
        scale *= _costume.Build.Size / (node is UiNode ? 1 : Screen.PixelsPerUnit);
        return new Matrix3x2(scale, 0, 0, -scale, place.X - _ground.X * scale, place.Y + _ground.Y * scale);
    }
}
