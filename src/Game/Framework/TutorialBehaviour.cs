namespace Amberlyn.Framework;

/// <summary>What shows a step of a tutorial: finger, frames, bubble.</summary>
public interface ITutorialOverlay
{
    bool IsOpen { get; }

    /// <summary>A press anywhere ends the step.</summary>
    bool IsGlobal { get; }

    /// <summary>What the step wants to be pressed; none when it only speaks, or is <see cref="IsLost"/>.</summary>
    Identity? Target { get; }

    /// <summary>What is to be pressed is not there.</summary>
    bool IsLost { get; }

    /// <summary>The step points at <paramref name="autoIdentity"/> when its data name no target of their own.</summary>
    void OpenTutorial(string id, Identity? autoIdentity);

    void CloseTutorial();
}

/// <summary>Opens and closes the tutorial overlay for whoever runs a tutorial. Stands on the overlay's form.</summary>
public sealed class TutorialBehaviour : Component
{
    private static readonly PerGame<TutorialBehaviour?> Present = new(() => null);
    private static readonly PerGame<(Action? Opened, Action? Closed)> Handlers = new(() => default);

    public static event Action OpenedEvent
    {
        add => Handlers.Value = (Handlers.Value.Opened + value, Handlers.Value.Closed);
        remove => Handlers.Value = (Handlers.Value.Opened - value, Handlers.Value.Closed);
    }

    /// <summary>Comes twice when code closes the overlay, once when the player does.</summary>
    public static event Action ClosedEvent
    {
        add => Handlers.Value = (Handlers.Value.Opened, Handlers.Value.Closed + value);
        remove => Handlers.Value = (Handlers.Value.Opened, Handlers.Value.Closed - value);
    }

    public required ITutorialOverlay Mediator { get; init; }

    public static bool IsInstantiated => Present.Value is { IsAlive: true };

    public static bool IsOpen => IsInstantiated && Present.Value!.Mediator.IsOpen;

    /// <summary>What is shown now, for whoever must know what the player can do.</summary>
    public static ITutorialOverlay? Now => IsOpen ? Present.Value!.Mediator : null;

    public static void Open(string id, Identity? autoIdentity = null)
    {
        if (!IsInstantiated)
        {
            Log.Error("TutorialBehaviour not instantiated");
            return;
        }
        Present.Value!.Mediator.OpenTutorial(id, autoIdentity);
        Handlers.Value.Opened?.Invoke();
    }

    public static void Close()
    {
        if (IsInstantiated) Present.Value!.Mediator.CloseTutorial();
        InvokeClosedEvent();
    }

    /// <summary>The overlay says so whenever it has closed.</summary>
    public static void InvokeClosedEvent() => Handlers.Value.Closed?.Invoke();

    protected override void OnWake() => Present.Value = this;
}
