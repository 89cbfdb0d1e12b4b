namespace Amberlyn.Engine;

/// <summary>
/// Part of a scene, with a position, children and components. A node made with <c>new</c> sleeps: the hooks of its components are only
/// called once it has been added to a scene, or to a node in one.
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

    /// <summary>Number that no other node of the running game has.</summary>
    public int Id { get; }

    public string? Tag { get; set; }

    /// <summary>Node to whose children this one belongs; null for a scene and before the node is added. Kept after the node is destroyed.</summary>
    public Node? Parent { get; internal set; }

    /// <summary>Child nodes, in drawing order: later ones are drawn above earlier ones.</summary>
    public NodeList Children { get; }

    public ComponentList Components { get; }

    public bool IsAlive { get; internal set; } = true;

    /// <summary>Whether this node itself is switched on. <see cref="IsActive"/> also takes the nodes above it into account.</summary>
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

    /// <summary>Whether the node is in a loaded scene and switched on, together with all nodes above it.</summary>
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

    /// <summary>Moves this node to the place after a sibling, so that it is drawn directly above that one.</summary>
    public void PlaceAbove(Node sibling)
    {
        if (Parent is null || sibling == this) return;
        Index = 0;
        Index = Parent._children.IndexOf(sibling);
    }

    /// <summary>Removes this node and all below it immediately. <see cref="Component.OnDestroy"/> is only called at the end of the frame.</summary>
    public void Destroy() => Life.Destroy(this);

    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray()) child.Destroy();
    }

    /// <summary>Returns a copy of this node tree as it looks now. It is in no scene yet and has only the components that affect its look.</summary>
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

    /// <summary>Names of the nodes from the scene down to this one, separated by slashes. For log messages.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    public override string ToString() => Name;

    internal List<Node> ChildrenNow => _children;

    internal List<Component> ComponentsNow => _components;

    internal List<Job> Jobs => _jobs ??= [];

    internal bool HasJobs => _jobs is { Count: > 0 };
}
