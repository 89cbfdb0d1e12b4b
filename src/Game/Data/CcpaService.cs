namespace Amberlyn.Data;

/// <summary>Keeps the player's choice in the stored settings.</summary>
[RegisterSingleton(typeof(ICcpaService))]
public sealed class CcpaService : ICcpaService
{
    private const string ForbiddenKey = "DataUsageForbidden";

    public bool ShowCcpaButton => PrivateSettings.Now.ShowDataUsageChoice;

    public bool DataUsageAllowed => World.Settings.GetInt(ForbiddenKey) == 0;

    public void AllowDataUsing() => World.Settings.SetInt(ForbiddenKey, 0);

    public void ForbidDataUsing() => World.Settings.SetInt(ForbiddenKey, 1);

    /// <summary>Who is no longer offered the choice could never take a refusal back.</summary>
    public void Awake()
    {
        if (!ShowCcpaButton && !DataUsageAllowed) AllowDataUsing();
    }
}
