namespace Amberlyn.Engine;

/// <summary>What surrounds a game: folders, wall clock, speakers, the desktop. A test gives its own.</summary>
public sealed record Host
{
    /// <summary>The folder "content" of the project or the release.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>Where the player's data live.</summary>
    public required string DataFolder { get; init; }

    /// <summary>For developers' exports; inside the data folder when none is given.</summary>
    public string? ExportFolder { get; init; }

    public TimeProvider Wall { get; init; } = TimeProvider.System;

    public int Seed { get; init; } = 1;

    /// <summary>What the desktop speaks, as "de".</summary>
    public string Language { get; init; } = "";

    public ISpeakers Speakers { get; init; } = new Silence();

    public IDesktop Desktop { get; init; } = new NoDesktop();

    public IReminders Reminders { get; init; } = new NoReminders();
}

/// <summary>The few things that a game asks of the desktop around its window.</summary>
public interface IDesktop
{
    void OpenLink(string address);

    void Minimise();

    void Quit();
}

/// <summary>For tests: nothing outside the game happens.</summary>
public sealed class NoDesktop : IDesktop
{
    public void OpenLink(string address) { }

    public void Minimise() { }

    public void Quit() { }
}
