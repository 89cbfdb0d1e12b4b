namespace Amberlyn.Engine;

/// <summary>Keeps its node, a child of a figure's node, on a named part of it.</summary>
public sealed class FollowPart(string part) : Component, IAnimated
{
    public string Part { get; } = part;

    /// <summary>Turns with the part.</summary>
    public bool Turns { get; set; } = true;

    void IAnimated.Step()
    {
        if (Node.Parent?.Get<Figure>() is not { } figure) return;
        var (place, rotation) = figure.Locate(Part);
        Node.Position = place;
        if (Turns) Node.Rotation = rotation;
    }

    protected internal override void OnEnable() => ((IAnimated)this).Step();
}
