using System.Numerics;

namespace Amberlyn.Engine;

/// <content>Where the node stands, how it is turned and scaled, and what follows from that for the world.</content>
public partial class Node
{
    private Vector2 _position;
    private float _rotation;
    private Vector2 _scale = Vector2.One;
    private bool _flipped;
    private Matrix3x2 _world;
    private bool _worldKnown;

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

    public float WorldRotation => _rotation + (Parent?.WorldRotation ?? 0);

    public Vector2 WorldScale => _scale * (Parent?.WorldScale ?? Vector2.One);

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

    /// <summary>Everything below stands elsewhere now. Where nobody knows this node's place, nobody knows one below it.</summary>
    internal void Moved()
    {
        if (!_worldKnown) return;
        _worldKnown = false;
        foreach (var child in _children) child.Moved();
    }
}
