using Amberlyn.Data.Balance;

namespace Amberlyn.Data;

/// <summary>Keeps the player's city, shop, level and tier in the stored settings. Most other values last until the game closes.</summary>
[RegisterSingleton(typeof(IGameInstance))]
public sealed class GameInstance : IGameInstance
{
    private const string CurrentCityKey = "CurrentCity";
    private const string CurrentSegmentKey = "CurrentSegment";
    private const string CurrentLevelKey = "CurrentLevel";
    private const string CurrentLevelTierKey = "CurrentLevelTier";
    private const string StartPackSegmentKey = "StartPackSegmentKey";
    private const string StartPackLevelKey = "StartPackLevelKey";

    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    private int _smartPause;

    public bool VersionEnabled
    {
        get => _playerSaves.Data.Common.DisabledGameVersion is not { Length: > 0 } disabled || disabled != Device.Version;
        set
        {
            _playerSaves.Data.Common.DisabledGameVersion = value ? null : Device.Version;
            _playerSaves.SaveCommon();
        }
    }

    public string SessionId { get; private set; } = "";

    public int SmartPause
    {
        get => _smartPause;
        set
        {
            _smartPause = Math.Max(value, 0);
            World.Clock.Scale = _smartPause == 0 ? 1 : 0;
        }
    }

    public bool CloudSavesRejected { get => true; set { } }

    public ContextId CurrentContext { get; set; }

    public PlayerPlace Current
    {
        get => new(CurrentCity, CurrentSegment, CurrentLevel, CurrentLevelTier);
        set => (CurrentCity, CurrentSegment, CurrentLevel, CurrentLevelTier) = value;
    }

    public string CurrentCity
    {
        get => World.Settings.GetText(CurrentCityKey, Consts.Map.Cities.DefaultCity);
        set => World.Settings.SetText(CurrentCityKey, value);
    }

    public int CurrentSegment
    {
        get => World.Settings.GetInt(CurrentSegmentKey);
        set => World.Settings.SetInt(CurrentSegmentKey, value);
    }

    public int CurrentLevel
    {
        get => World.Settings.GetInt(CurrentLevelKey);
        set => World.Settings.SetInt(CurrentLevelKey, value);
    }

    public int CurrentLevelTier
    {
        get => World.Settings.GetInt(CurrentLevelTierKey);
        set => World.Settings.SetInt(CurrentLevelTierKey, value);
    }

    public bool LastGameWin { get; set; }

    public string? CurrentBooster { get; set; }

    public int PassReceivedCount { get; set; }

    public int PassReceivedSegment { get; set; } = -1;

    public int PassReceivedLevel { get; set; } = -1;

    public int StartPackSegment
    {
        get => World.Settings.GetInt(StartPackSegmentKey, -1);
        set => World.Settings.SetInt(StartPackSegmentKey, value);
    }

    public int StartPackLevel
    {
        get => World.Settings.GetInt(StartPackLevelKey, -1);
        set => World.Settings.SetInt(StartPackLevelKey, value);
    }

    public string? SelectedShopEntity { get; set; }

    public int OpenShopFromLevelIndex { get; set; } = -1;

    public int AppUpgradeRewards { get; set; }

    public bool BlockOpenShopAutomaticly { get; set; }

    public bool BlockOpenLevelAutomaticly { get; set; }

    public string CurrentMap => $"Map-{CurrentCity}";

    public bool IsCurrentBonusLevel { get; set; }

    public List<RewardData> CurrentCompletelLevelReward { get; set; } = [];

    public GarmentType CurrentWardrobeGarmentType { get; set; }

    public string GetLevelIdentifier() => $"{CurrentCity}-{CurrentSegment}-{CurrentLevel}-{CurrentLevelTier}";

    public string GetCurrentCityID(string? cityId) => string.IsNullOrEmpty(cityId) ? CurrentCity : cityId;

    public int GetCurrentSegmentIndex(int segmentIndex) => segmentIndex == -1 ? CurrentSegment : segmentIndex;

    public void Awake() => SessionId = RandomUtility.RandomString().GetMD5Hash();

    /// <summary>Called when the scene changes, which closes all windows except those of store and adverts. Only these still pause the game.</summary>
    public void Reset() => SmartPause = OutsideQuestion.Count;
}
