namespace Amberlyn.Engine;

/// <summary>
/// A thing in the scene: a place, children, components. A tree built with <c>new</c> sleeps until it is added to the living
/// tree (a scene, or anything below it); only then do its hooks run.
/// </summary>
public partial class Node
{
    private static readonly PerGame<int[]> LastId = new(() => new int[1]);

    private readonly List<Node> _children = [];
    private readonly List<Component> _components = [];
    private bool _active = true;
    private List<Job>? _jobs;

    public Node(string name = "Node")
    {
        Name = name;
        Children = new NodeList(this);
        Components = new ComponentList(this);
        Id = ++LastId.Value[0];
    }

    public string Name { get; set; }

    /// <summary>Unique for the run.</summary>
    public int Id { get; }

    public string? Tag { get; set; }

    /// <summary>Stays readable after the node was destroyed.</summary>
    public Node? Parent { get; internal set; }

    /// <summary>Later children are drawn above earlier ones.</summary>
    public NodeList Children { get; }

    public ComponentList Components { get; }

    public bool IsAlive { get; internal set; } = true;

    /// <summary>The node's own switch; see <see cref="IsActive"/>.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || !IsAlive) return;
            var wasActive = IsActive;
            _active = value;
            Life.Settle(this, wasActive);
            if (this is UiNode ui) Layout.Touch(ui);
        }
    }

    /// <summary>Stands in the living tree, and it and all nodes above it are switched on.</summary>
    public bool IsActive
    {
        get
        {
            var node = this;
            while (node._active && node.IsAlive)
            {
                if (node.Parent is null) return node.IsRoot;
                node = node.Parent;
            }
            return false;
        }
    }

    internal bool IsRoot { get; set; }

    public int Index
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null || !IsAlive) return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            if (this is UiNode ui) Layout.Touch(ui);
        }
    }

    public void PlaceFirst() => Index = 0;

    public void PlaceLast() => Index = int.MaxValue;

    /// <summary>Directly after a sibling, wherever this node stood.</summary>
    public void PlaceAbove(Node sibling)
    {
        if (Parent is null || sibling == this) return;
        Index = 0;
        Index = Parent._children.IndexOf(sibling);
    }

    /// <summary>
    /// Gone at once from tree, layout, search and hit tests; its components'
    /// <see cref="Component.OnDestroy"/> come at the end of the frame.
    /// </summary>
    public void Destroy() => Life.Destroy(this);

    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray()) child.Destroy();
    }

    /// <summary>A sleeping copy of what is seen here and below, in its present look, without the game's own components.</summary>
    public Node Copy()
    {
        var copy = CopyPlace();
        (copy.Name, copy.Tag, copy._active, copy.Depth) = (Name, Tag, _active, Depth);
        (copy._rotation, copy._scale, copy._flipped) = (_rotation, _scale, _flipped);
        foreach (var component in _components)
            if (component.Copy() is { } twin) copy.Components.Add(twin);
        foreach (var child in _children) copy.Children.Add(child.Copy());
        return copy;
    }

    private protected virtual Node CopyPlace() => new() { _position = _position };

    /// <summary>Names from the root down, for messages.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    public override string ToString() => Name;

    internal List<Node> ChildrenNow => _children;

    internal List<Component> ComponentsNow => _components;

    internal List<Job> Jobs => _jobs ??= [];

    internal bool HasJobs => _jobs is { Count: > 0 };
}
