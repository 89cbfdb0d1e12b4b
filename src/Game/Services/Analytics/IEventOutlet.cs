namespace Amberlyn.Services;

public enum DependencyStatus { Available, Disabled, Invalid, Missing, Permission, UpdateRequired, Updating, Other }

/// <summary>Connection to one analytics network.</summary>
public interface IEventOutlet
{
    Task<DependencyStatus> CheckDependencies() => Task.FromResult(DependencyStatus.Available);

    /// <summary>Starts to collect events. The id stands for this installation of the game.</summary>
    void Enable(string userId) { }

    void LogEvent(string name, IReadOnlyDictionary<string, object?> parameters);
}

/// <summary>Writes events to the game's log. Nothing leaves the computer.</summary>
public sealed class LogOutlet : IEventOutlet
{
    public void LogEvent(string name, IReadOnlyDictionary<string, object?> parameters)
    {
        var values = string.Concat(parameters.Select(pair => $"{pair.Key}: {pair.Value}; "));
        Log.Info($"<color=white><b>[ANALYTICS]</b></color> {name} event: \n{values}");
    }
}
