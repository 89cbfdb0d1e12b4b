using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>One press, click or drag on its way to the node that takes it.</summary>
public sealed class PointerEvent
{
    /// <summary>In window pixels.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 WorldPosition => World.Screen.ToWorld(Position);

    /// <summary>Since the last event, in window pixels.</summary>
    public Vector2 Moved { get; internal set; }

    public float Wheel { get; internal set; }

    /// <summary>The node under the pointer.</summary>
    public Node? Target { get; internal set; }

    /// <summary>Offers the event to the other nodes under the pointer, front to back, until one takes it.</summary>
    public void PassOn(Node except) => World.Input.Pointer.PassOn(this, except);

    internal PointerKind Kind { get; set; }
}

/// <summary>The pointer went down on the node.</summary>
public interface IPressHandler
{
    void OnPress(PointerEvent pointer);
}

/// <summary>The end of a press that the node took, wherever the pointer is by then; also when the press becomes a drag.</summary>
public interface IReleaseHandler
{
    void OnRelease(PointerEvent pointer);
}

/// <summary>Pressed and released over the same node.</summary>
public interface IClickHandler
{
    void OnClick(PointerEvent pointer);
}

/// <summary>Moved more than ten design pixels while pressed; such a press gives no click.</summary>
public interface IDragHandler
{
    void OnDragBegin(PointerEvent pointer);

    void OnDrag(PointerEvent pointer);

    void OnDragEnd(PointerEvent pointer);
}

/// <summary>The mouse wheel turned over the node.</summary>
public interface IWheelHandler
{
    void OnWheel(PointerEvent pointer);
}
