namespace Amberlyn.Engine;

/// <summary>A notice for a player who is somewhere else. A later one with the same id replaces it.</summary>
public sealed record Reminder(int Id, string Title, string Text, DateTimeOffset Time);

/// <summary>The desktop's own notices, shown at their time while the game is minimised. They end with the game.</summary>
public interface IReminders
{
    /// <summary>This desktop shows notices.</summary>
    bool IsAvailable { get; }

    /// <summary>Waits for its time, or has been shown and not cancelled since.</summary>
    bool IsKnown(int id);

    void Schedule(Reminder reminder);

    void CancelAll();
}

/// <summary>Nobody is reminded.</summary>
public sealed class NoReminders : IReminders
{
    public bool IsAvailable => false;

    public bool IsKnown(int id) => false;

    public void Schedule(Reminder reminder) { }

    public void CancelAll() { }
}
