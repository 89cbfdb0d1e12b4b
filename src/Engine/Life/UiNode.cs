using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>
/// A node with a rectangle, measured in design pixels. Its place hangs on the parent's rectangle: <see cref="AnchorMin"/> and
/// <see cref="AnchorMax"/> are shares of it (0,0 = lower left), equal for a fixed size, apart to stretch along.
/// </summary>
public class UiNode(string name = "UiNode") : Node(name)
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    private Vector2 _anchorMin = Middle, _anchorMax = Middle, _pivot = Middle, _anchored, _sizeDelta;

    public Vector2 AnchorMin { get => _anchorMin; set => Change(ref _anchorMin, value); }

    public Vector2 AnchorMax { get => _anchorMax; set => Change(ref _anchorMax, value); }

    /// <summary>Sets both anchors: the node hangs on this point of the parent.</summary>
    public Vector2 Anchor
    {
        get => _anchorMin;
        set
        {
            AnchorMin = value;
            AnchorMax = value;
        }
    }

    /// <summary>The node's own point that is placed, turned and scaled about, as a share of its size.</summary>
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value); }

    /// <summary>Where the pivot stands, from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchored;
        set
        {
            if (_anchored == value) return;
            _anchored = value;
            // No layout: what leaves its row in a tween would be put back.
            Moved();
        }
    }

    /// <summary>Stands where its anchors say in a row or column too, like a badge.</summary>
    public bool IsFree { get; set; }

    /// <summary>The size, or what it is larger than the stretch between the anchors.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => Change(ref _sizeDelta, value); }

    public Vector2 Size
    {
        get => _anchorMin == _anchorMax ? _sizeDelta : ParentSize * (_anchorMax - _anchorMin) + _sizeDelta;
        set => SizeDelta = value - (_anchorMin == _anchorMax ? Vector2.Zero : ParentSize * (_anchorMax - _anchorMin));
    }

    /// <summary>The rectangle in the node's own coordinates: the pivot is 0,0.</summary>
    public Box Box
    {
        get
        {
            var size = Size;
            return new Box(-_pivot * size, size);
        }
    }

    public override Box WorldBox => Box.Transform(WorldMatrix);

    public override Vector2 Position
    {
        get => AnchorPoint + _anchored;
        set => AnchoredPosition = value - AnchorPoint;
    }

    internal bool IsInLayoutList { get; set; }

    private Vector2 ParentSize => (Parent as UiNode)?.Size ?? Vector2.Zero;

    private Vector2 AnchorPoint
    {
        get
        {
            if (Parent is not UiNode parent) return Vector2.Zero;
            var box = parent.Box;
            return box.Min + box.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
        }
    }

    /// <summary>Whether a point of the world lies in the rectangle.</summary>
    public bool Contains(Vector2 world) => Matrix3x2.Invert(WorldMatrix, out var inverse) && Box.Contains(Vector2.Transform(world, inverse));

    private protected override Node CopyPlace() =>
        new UiNode { _anchorMin = _anchorMin, _anchorMax = _anchorMax, _pivot = _pivot, _anchored = _anchored,
            _sizeDelta = _sizeDelta, IsFree = IsFree };

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Moved();
        Layout.Touch(this);
    }
}

public static class UiNodes
{
    /// <summary>Fills the parent, less the given margins.</summary>
    public static T Stretch<T>(this T node, float left = 0, float bottom = 0, float right = 0, float top = 0) where T : UiNode
    {
        var pivot = node.Pivot;
        node.AnchorMin = Vector2.Zero;
        node.AnchorMax = Vector2.One;
        node.SizeDelta = new Vector2(-left - right, -bottom - top);
        node.AnchoredPosition = new Vector2(left * (1 - pivot.X) - right * pivot.X, bottom * (1 - pivot.Y) - top * pivot.Y);
        return node;
    }
}
