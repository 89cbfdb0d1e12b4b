using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>
/// Node with a rectangle, measured in design pixels. <see cref="AnchorMin"/> and <see cref="AnchorMax"/> are points of the parent's
/// rectangle, from 0,0 (lower left) to 1,1 (upper right). If they are equal, the node has a fixed size; otherwise it stretches with the
/// parent.
/// </summary>
public class UiNode(string name = "UiNode") : Node(name)
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    private Vector2 _anchorMin = Middle, _anchorMax = Middle, _pivot = Middle, _anchored, _sizeDelta;

    public Vector2 AnchorMin { get => _anchorMin; set => Change(ref _anchorMin, value); }

    public Vector2 AnchorMax { get => _anchorMax; set => Change(ref _anchorMax, value); }

    /// <summary>Point of the parent's rectangle to which the node is attached. Sets both anchors, which gives the node a fixed size.</summary>
    public Vector2 Anchor
    {
        get => _anchorMin;
        set
        {
            AnchorMin = value;
            AnchorMax = value;
        }
    }

    /// <summary>
    /// Point of the node that lies at its position, and about which it turns and scales, as a share of its size; 0,0 is the lower left.
    /// </summary>
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value); }

    /// <summary>Position of the pivot relative to the anchors, in design pixels.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchored;
        set
        {
            if (_anchored == value) return;
            _anchored = value;
            // Do not request a layout: it would undo tweens that move a node out of its row.
            Moved();
        }
    }

    /// <summary>Whether rows and columns leave this node where its anchors put it, for example a badge.</summary>
    public bool IsFree { get; set; }

    /// <summary>Size of the node if both anchors are equal. Otherwise how much larger it is than the area between the anchors.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => Change(ref _sizeDelta, value); }

    public Vector2 Size
    {
        get => _anchorMin == _anchorMax ? _sizeDelta : ParentSize * (_anchorMax - _anchorMin) + _sizeDelta;
        set => SizeDelta = value - (_anchorMin == _anchorMax ? Vector2.Zero : ParentSize * (_anchorMax - _anchorMin));
    }

    /// <summary>Rectangle in the node's own coordinates; the pivot is at 0,0.</summary>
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

    /// <summary>Returns true if a point in world coordinates lies in the node's rectangle.</summary>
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
    /// <summary>Makes the node fill its parent except for the given margins.</summary>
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
