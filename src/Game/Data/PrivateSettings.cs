using System.Text.Json;
using Amberlyn.Data.Backend;

namespace Amberlyn.Data;

/// <summary>
/// Keys, ids and addresses of whoever runs the game. None stands in the source or in a log: a release brings them in
/// "content/Private.json", and the same file in the player's data folder goes first. The game plays without any of them.
/// </summary>
public sealed class PrivateSettings
{
    private const string File = "Private.json";

    private static readonly PerGame<PrivateSettings> Loaded = new(Load);

    public static PrivateSettings Now { get => Loaded.Value; internal set => Loaded.Value = value; }

    /// <summary>24 characters; without them the game makes its own.</summary>
    public string SaveFileKey { get; init; } = "";

    public List<BackendConfigData> Backend { get; init; } = [];

    public string TermsUrl { get; init; } = "";

    public string PrivacyUrl { get; init; } = "";

    /// <summary>Where the game's own page in the store is.</summary>
    public string StoreUrl { get; init; } = "";

    /// <summary>What the check of the connection pings.</summary>
    public string PingIp { get; init; } = "";

    /// <summary>Devices on which the developer panel opens.</summary>
    public List<string> AdminIds { get; init; } = [];

    /// <summary>Players must be offered a choice about the use of their data.</summary>
    public bool ShowDataUsageChoice { get; init; }

    public string HalyxAppId { get; init; } = "";

    public string HalyxAppSecret { get; init; } = "";

    public string WaymarkAppId { get; init; } = "";

    public string AttributionDevKey { get; init; } = "";

    public string AdNetworkAppKey { get; init; } = "";

    public string RemoteConfigEnvironmentId { get; init; } = "";

    private static PrivateSettings Load()
    {
        var text = World.Files.Read(File) is { } own ? System.Text.Encoding.UTF8.GetString(own) : World.Content.ReadText(File);
        try
        {
            return text is null ? new() : Json.Read<PrivateSettings>(text);
        }
        catch (JsonException error)
        {
            // Not the message: it may quote the text.
            Log.Error($"{File}:{error.LineNumber + 1}: cannot be read; the game goes on without it");
            return new();
        }
    }
}
