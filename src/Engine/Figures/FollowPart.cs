namespace Amberlyn.Engine;

/// <summary>Keeps its node on a named part of the figure that the parent node shows.</summary>
public sealed class FollowPart(string part) : Component, IAnimated
{
    public string Part { get; } = part;

    /// <summary>Whether the node also turns with the part.</summary>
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
