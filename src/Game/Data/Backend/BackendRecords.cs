namespace Amberlyn.Data.Backend;

public enum PolicyStateType { None, Accepted, Rejected, Outdated }

/// <summary>The account under which a cloud save is looked up.</summary>
public enum SaveAccountType { UserId, FacebookId, AppleId }

/// <summary>One environment of the backend.</summary>
public sealed class BackendConfigData
{
    public string Name { get; init; } = "";

    public string Url { get; init; } = "";

    /// <summary>Signs every request.</summary>
    public string Key { get; init; } = "";
}

public sealed record PolicyData(long UserId);

/// <summary>No content: there is no such save, or it could not be had.</summary>
public sealed record DownloadData(string SaveName, SaveAccountType SaveType, string? Content);

public sealed record UploadData;

// What travels. The names are the backend's.

internal sealed record PolicyDto(string deviceId, int platform, long time, string idfa, string idfaError, string appVersion);

internal sealed record RequestSaveDataDto(
    int stateVersion, string appVersion, string deviceId, string idfa, long time,
    string saveName, string fbId, string appleId, string data);

/// <summary>Every answer. Only what the game uses is read: other fields come as numbers or as texts.</summary>
internal sealed record ResponseDto<T>(T? data);

internal sealed record ResponseUserDto(long id);

internal sealed record ResponseSaveDataDto(string? data);
