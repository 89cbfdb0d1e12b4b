namespace Amberlyn.Engine;

/// <summary>Connects the game to the computer: folders, clock, language, speakers and desktop. Tests replace some of them.</summary>
public sealed record Host
{
    /// <summary>Path of the folder "content" in the project or the installed game.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>Path of the folder with the player's saves and settings.</summary>
    public required string DataFolder { get; init; }

    public TimeProvider Wall { get; init; } = TimeProvider.System;

    public int Seed { get; init; } = 1;

    /// <summary>Language code of the desktop, for example "de"; empty if it is unknown.</summary>
    public string Language { get; init; } = "";

    public ISpeakers Speakers { get; init; } = new Silence();

    public IDesktop Desktop { get; init; } = new NoDesktop();

    public IReminders Reminders { get; init; } = new NoReminders();
}

/// <summary>Actions that the game asks the desktop to do.</summary>
public interface IDesktop
{
    void OpenLink(string address);

    void Minimise();

    void Quit();
}

/// <summary>Ignores all requests to the desktop; for tests.</summary>
public sealed class NoDesktop : IDesktop
{
    public void OpenLink(string address) { }

    public void Minimise() { }

    public void Quit() { }
}
