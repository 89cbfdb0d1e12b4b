using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>One press, click or drag on its way to the node that takes it.</summary>
public sealed class PointerEvent
{
    public int Id { get; init; }

    /// <summary>In window pixels.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 WorldPosition => World.Screen.ToWorld(Position);

    /// <summary>Since the last event, in window pixels.</summary>
    public Vector2 Moved { get; internal set; }

    public float Wheel { get; internal set; }

    /// <summary>The node under the pointer.</summary>
    public Node? Target { get; internal set; }

    /// <summary>Offers the event to the other nodes under the pointer, front to back, until one takes it.</summary>
    public void PassOn(Node except) => throw new NotImplementedException();
}

public interface IPressHandler
{
    void OnPress(PointerEvent pointer);
}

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

public interface IWheelHandler
{
    void OnWheel(PointerEvent pointer);
}

/// <summary>Makes a scene node tappable.</summary>
public class BoxCollider : Component
{
    /// <summary>In the node's own coordinates, around <see cref="Offset"/>.</summary>
    public Vector2 Size { get; set; }

    public Vector2 Offset { get; set; }
}

/// <summary>Reports when boxes of nodes with a tag begin and end to overlap this one.</summary>
public sealed class Sensor : BoxCollider
{
    public required string Watches { get; init; }

    public event Action<Node>? Entered;

    public event Action<Node>? Left;

    internal void Tell(Node node, bool inside) => (inside ? Entered : Left)?.Invoke(node);
}

internal static class Sensors
{
    public static void Step() { }
}
