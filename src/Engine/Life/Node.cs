using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>
/// A thing in the scene: a place, children, components. A tree built with <c>new</c> sleeps until it is added to the living
/// tree (<see cref="World.Kernel"/>, a scene, or anything below them); only then do its hooks run.
/// </summary>
public class Node
{
    private static readonly PerGame<int[]> LastId = new(() => new int[1]);

    private readonly List<Node> _children = [];
    private readonly List<Component> _components = [];
    private bool _active = true;
    private Vector2 _position;
    private float _rotation;
    private Vector2 _scale = Vector2.One;
    private bool _flipped;
    private List<Job>? _jobs;
    private Matrix3x2 _world;
    private bool _worldKnown;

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

    // Place ----------------------------------------------------------------------------------------------------------

    /// <summary>From the parent's place; y grows upwards.</summary>
    public virtual Vector2 Position
    {
        get => _position;
        set
        {
            if (_position == value) return;
            _position = value;
            Moved();
        }
    }

    /// <summary>Stored for those who sort by it; drawing does not look at it.</summary>
    public float Depth { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value) return;
            _rotation = value;
            Moved();
        }
    }

    public Vector2 Scale
    {
        get => _scale;
        set
        {
            if (_scale == value) return;
            _scale = value;
            Moved();
        }
    }

    /// <summary>Mirrored left to right, apart from the scale.</summary>
    public bool Flipped
    {
        get => _flipped;
        set
        {
            if (_flipped == value) return;
            _flipped = value;
            Moved();
        }
    }

    public Vector2 WorldPosition
    {
        get => WorldMatrix.Translation;
        set => Position = Parent is null ? value : Parent.ToLocal(value);
    }

    /// <summary>From this node's own coordinates to the world's.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            if (_worldKnown) return _world;
            var scale = _flipped ? new Vector2(-_scale.X, _scale.Y) : _scale;
            _world = Matrix3x2.CreateScale(scale);
            if (_rotation != 0) _world *= Matrix3x2.CreateRotation(_rotation * MathF.PI / 180);
            _world.Translation = Position;
            if (Parent is not null) _world *= Parent.WorldMatrix;
            _worldKnown = true;
            return _world;
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, WorldMatrix);

    /// <summary>A node of scale 0 has no inside: every point answers its centre.</summary>
    public Vector2 ToLocal(Vector2 world) => Matrix3x2.Invert(WorldMatrix, out var inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;

    /// <summary>The rectangle around what this node shows, in the world: its own rectangle, else its picture, else its place without size.</summary>
    public virtual Box WorldBox => Get<Graphic>() is { } graphic ? graphic.Bounds.Transform(WorldMatrix) : new Box(WorldPosition, Vector2.Zero);

    /// <summary>Everything below stands elsewhere now.</summary>
    protected internal virtual void Moved()
    {
        if (!_worldKnown) return;
        _worldKnown = false;
        foreach (var child in _children) child.Moved();
    }

    // Family ---------------------------------------------------------------------------------------------------------

    /// <summary>Moves the node below another parent, keeping its local values, or its place in the world.</summary>
    public void SetParent(Node parent, bool keepWorldPlace = false)
    {
        var (place, rotation, scale) = (WorldPosition, WorldRotation, WorldScale);
        parent.Children.Add(this);
        if (!keepWorldPlace) return;
        WorldPosition = place;
        Rotation = rotation - parent.WorldRotation;
        var outer = parent.WorldScale;
        Scale = new Vector2(outer.X == 0 ? 0 : scale.X / outer.X, outer.Y == 0 ? 0 : scale.Y / outer.Y);
    }

    public float WorldRotation => _rotation + (Parent?.WorldRotation ?? 0);

    public Vector2 WorldScale => _scale * (Parent?.WorldScale ?? Vector2.One);

    public int Index
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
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

    /// <summary>Gone at once from tree, layout, search and hit tests; its components' <see cref="Component.OnDestroy"/> come at the end of the frame.</summary>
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

    // Finding --------------------------------------------------------------------------------------------------------

    /// <summary>First component of this class or interface on this node.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add(new T());

    public T Add<T>(T component) where T : Component
    {
        Components.Add(component);
        return component;
    }

    /// <summary>Nearest component of this kind on this node or above.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All components of this kind here and below, in tree order.</summary>
    public IEnumerable<T> GetAll<T>(bool withInactive = false, bool withOwn = true) where T : class
    {
        if (!withInactive && !_active) yield break;
        if (withOwn)
            foreach (var component in _components.ToArray())
                if (component is T found) yield return found;
        foreach (var child in _children.ToArray())
            foreach (var found in child.GetAll<T>(withInactive))
                yield return found;
    }

    /// <summary>A child by name, or a descendant by a path with slashes.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var name in path.Split('/'))
        {
            node = node._children.Find(child => child.Name == name);
            if (node is null) return null;
        }
        return node;
    }

    /// <summary>A child of this name, or else the first one that a child finds below itself.</summary>
    public Node? FindDeep(string name)
    {
        if (_children.Find(child => child.Name == name) is { } own) return own;
        foreach (var child in _children)
            if (child.FindDeep(name) is { } found) return found;
        return null;
    }

    /// <summary>Names from the root down, for messages.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    public override string ToString() => Name;

    internal List<Node> ChildrenNow => _children;

    internal List<Component> ComponentsNow => _components;

    internal List<Job> Jobs => _jobs ??= [];

    internal bool HasJobs => _jobs is { Count: > 0 };
}
