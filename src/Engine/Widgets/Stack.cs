namespace Amberlyn.Engine;

public enum StackKind { Row, Column }

/// <summary>Lays the active children of its node out one after the other.</summary>
public sealed class Stack(StackKind kind) : Component
{
    public StackKind Kind { get; } = kind;

    public float Spacing { get; set; }

    /// <summary>Left, bottom, right, top.</summary>
    public System.Numerics.Vector4 Padding { get; set; }

    /// <summary>Where the children stand when there is room left, as a share of it: 0 = left or bottom, 1 = right or top.</summary>
    public System.Numerics.Vector2 Align { get; set; } = new(0.5f, 0.5f);

    /// <summary>The node takes the size of its content.</summary>
    public bool Fit { get; set; }
}
