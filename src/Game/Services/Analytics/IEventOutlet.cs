namespace Amberlyn.Services;

public enum DependencyStatus { Available, Disabled, Invalid, Missing, Permission, UpdateRequired, Updating, Other }

/// <summary>Where the events of one network leave the game.</summary>
public interface IEventOutlet
{
    Task<DependencyStatus> CheckDependencies() => Task.FromResult(DependencyStatus.Available);

    /// <summary>Begins to collect, for this installation.</summary>
    void Enable(string userId) { }

    void LogEvent(string name, IReadOnlyDictionary<string, object?> parameters);
}

/// <summary>The game's own log: no event leaves the computer.</summary>
public sealed class LogOutlet : IEventOutlet
{
    public void LogEvent(string name, IReadOnlyDictionary<string, object?> parameters)
    {
        var values = string.Concat(parameters.Select(pair => $"{pair.Key}: {pair.Value}; "));
        Log.Info($"<color=white><b>[ANALYTICS]</b></color> {name} event: \n{values}");
    }
}
