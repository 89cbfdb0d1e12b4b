using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>What can happen at the window; the last three are the keys for going back a letter, and down and up in a list.</summary>
public enum InputKind { Move, Down, Up, Wheel, Back, Text, Erase, Next, Previous }

/// <summary>Something that happened at the window; positions in window pixels.</summary>
public readonly record struct InputEvent(InputKind Kind, Vector2 Position = default, float Wheel = 0, string? Text = null);

/// <summary>Mouse and keys, as the window reported them: nothing is lost between two frames.</summary>
public sealed class Input
{
    private readonly List<InputEvent> _arrived = [];
    private readonly List<InputEvent> _frame = [];

    /// <summary>In window pixels.</summary>
    public Vector2 Position { get; private set; }

    public Vector2 WorldPosition => World.Screen.ToWorld(Position);

    /// <summary>The pointer went down somewhere in this frame.</summary>
    public bool WentDown { get; private set; }

    public bool IsDown { get; private set; }

    public bool WentUp { get; private set; }

    /// <summary>Escape went down in this frame.</summary>
    public bool Back { get; private set; }

    /// <summary>Stands in <see cref="Typed"/> for the key that takes the last letter away.</summary>
    public const char Erase = '\b';

    /// <summary>Letters typed in this frame, in order.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>How often the key "down" was pressed in this frame, less the key "up".</summary>
    public int Steps { get; private set; }

    /// <summary>Who would take a press at this point of the world.</summary>
    public static Node? FindTaker(Vector2 world) => Pointer.FindTaker(world);

    public void Feed(InputEvent happened) => _arrived.Add(happened);

    internal void Take()
    {
        _frame.Clear();
        _frame.AddRange(_arrived);
        _arrived.Clear();
        WentDown = WentUp = Back = false;
        Typed = "";
        Steps = 0;
        foreach (var happened in _frame)
        {
            if (happened.Kind is InputKind.Move or InputKind.Down or InputKind.Up) Position = happened.Position;
            if (happened.Kind == InputKind.Down) WentDown = IsDown = true;
            if (happened.Kind == InputKind.Up)
            {
                WentUp = true;
                IsDown = false;
            }
            Back |= happened.Kind == InputKind.Back;
            if (happened.Kind == InputKind.Text) Typed += happened.Text;
            if (happened.Kind == InputKind.Erase) Typed += Erase;
            if (happened.Kind == InputKind.Next) Steps++;
            if (happened.Kind == InputKind.Previous) Steps--;
        }
    }

    /// <summary>Hands the frame's events to the nodes under the pointer.</summary>
    internal void Deliver()
    {
        foreach (var happened in _frame) Pointer.Deliver(happened);
    }

    internal Pointer Pointer { get; } = new();
}
