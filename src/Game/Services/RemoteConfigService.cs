namespace Amberlyn.Services;

/// <summary>Reads the configuration from "Settings/RemoteConfig.json" in the game's content, again at every fetch.</summary>
[RegisterSingleton(typeof(IRemoteConfig))]
public sealed class RemoteConfigService : IRemoteConfig
{
    private const string File = "Settings/RemoteConfig.json";

    [StaticInject] private static IAnalytics _analytics = null!;
    [StaticInject] private static IDataService _dataService = null!;

    public bool IsFetched { get; private set; }

    public string BalanceId { get; private set; } = "";

    public async Task FetchConfigAsync()
    {
        Log.Info("<b>Remote Config: Initialize</b>");
        IsFetched = false;
        var content = World.Content;
        var settings = await Task.Run(() => Read(content));
        Log.Info(settings is null
            ? "<b>RemoteConfig: No settings loaded this session; using default values.</b>"
            : "<b>RemoteConfig: New settings loaded this session; update values accordingly.</b>");
        var remote = settings ?? new();
        Apply(remote);
        IsFetched = true;
        if (!IsBalanceCheatEnabled()) ReportEvent(remote.Event);
        Log.Info("<b>Remote Config: Complete</b>");
    }

    public void SetBalanceCheat(string balanceId) => World.Settings.SetText(Consts.RemoteConfig.BalanceIdCheatPrefs, balanceId);

    public void ResetBalanceCheat() => World.Settings.Delete(Consts.RemoteConfig.BalanceIdCheatPrefs);

    public bool IsBalanceCheatEnabled() => World.Settings.Has(Consts.RemoteConfig.BalanceIdCheatPrefs);

    private static Configuration? Read(Catalogue content)
    {
        try
        {
            return content.Read<Configuration>(File);
        }
        catch (ContentException error)
        {
            // Go on if the configuration is broken: the game then uses the default balance.
            Log.Error(error.Message);
            return null;
        }
    }

    private void Apply(Configuration remote)
    {
        if (IsBalanceCheatEnabled())
        {
            BalanceId = World.Settings.GetText(Consts.RemoteConfig.BalanceIdCheatPrefs);
            Log.Info($"<color=white><b>RemoteConfig: Current Balance: **{BalanceId}</b></color>");
            return;
        }
        BalanceId = remote.BalanceId ?? _dataService.GameData.DefaultBalanceId ?? "";
        var liveEvent = remote.Event == "" ? "" : $", Event: {remote.Event}";
        Log.Info($"<color=white><b>RemoteConfig: Current Balance: {BalanceId}{liveEvent}</b></color>");
    }

    /// <summary>Reports the configuration's live event to analytics, unless it was also the last one reported.</summary>
    private void ReportEvent(string name)
    {
        if (name == "" || name == World.Settings.GetText(Consts.RemoteConfig.EventPrefs)) return;
        World.Settings.SetText(Consts.RemoteConfig.EventPrefs, name);
        Log.Info($"<color=white><b>RemoteConfig - Event started: {name}</b></color>");
        _analytics.RemoteConfigEventStartedEvent(BalanceId, name);
    }

    private sealed record Configuration
    {
        public string? BalanceId { get; init; }

        public string Event { get; init; } = "";
    }
}
