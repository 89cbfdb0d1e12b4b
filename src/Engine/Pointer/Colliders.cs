using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Rectangle in which a node of a scene takes presses, and is noticed by a <see cref="Sensor"/>.</summary>
public class BoxCollider : Component
{
    /// <summary>Size in the node's own coordinates. The centre of the rectangle is at <see cref="Offset"/>.</summary>
    public Vector2 Size { get; set; }

    public Vector2 Offset { get; set; }

    public Box Box => new(Offset - Size / 2, Size);

    public Box WorldBox => Box.Transform(Node.WorldMatrix);

    protected internal override void OnEnable() => Sensors.Colliders.Value.Add(this);

    protected internal override void OnDisable() => Sensors.Colliders.Value.Remove(this);
}

/// <summary>Reports when a node with a certain tag begins or ceases to overlap this rectangle.</summary>
public sealed class Sensor : BoxCollider
{
    private readonly List<Node> _inside = [];

    public required string Watches { get; init; }

    public event Action<Node>? Entered;

    public event Action<Node>? Left;

    /// <summary>
    /// Raises the events for nodes that have come or left since the last frame. A node also leaves when it or this sensor is switched off
    /// or destroyed. Handlers may add and remove colliders.
    /// </summary>
    internal void Look(List<BoxCollider> colliders)
    {
        for (var i = _inside.Count - 1; i >= 0; i--)
        {
            var node = _inside[i];
            if (IsOn && TouchesAny(colliders, node)) continue;
            _inside.RemoveAt(i);
            Left?.Invoke(node);
        }
        for (var i = 0; i < colliders.Count && IsOn; i++)
        {
            var node = colliders[i].Node;
            if (!Touches(colliders[i]) || _inside.Contains(node)) continue;
            _inside.Add(node);
            Entered?.Invoke(node);
        }
    }

    protected internal override void OnEnable()
    {
        if (!Sensors.All.Value.Contains(this)) Sensors.All.Value.Add(this);
    }

    protected internal override void OnDisable() { }

    private bool TouchesAny(List<BoxCollider> colliders, Node node)
    {
        foreach (var collider in colliders)
            if (collider.Node == node && Touches(collider)) return true;
        return false;
    }

    private bool Touches(BoxCollider collider)
    {
        if (!collider.IsOn || collider.Node.Tag != Watches) return false;
        var common = WorldBox.Intersect(collider.WorldBox).Size;
        return common.X > 0 && common.Y > 0;
    }
}

internal static class Sensors
{
    public static readonly PerGame<List<BoxCollider>> Colliders = new(() => []);
    public static readonly PerGame<List<Sensor>> All = new(() => []);

    public static void Step()
    {
        var sensors = All.Value;
        for (var i = 0; i < sensors.Count; i++) Life.Guard(sensors[i], static sensor => ((Sensor)sensor).Look(Colliders.Value));
        // Remove inactive sensors only now: first they had to report that all nodes have left.
        sensors.RemoveAll(static sensor => !sensor.IsOn);
    }
}
