namespace Amberlyn.Flows;

// States that only show their window.

public sealed class CoinsExchangeState() : WindowState(FormNames.CoinsExchange, resources: ResourcesBar.Full);

public sealed class ShopBoostersState() : WindowState(FormNames.ShopBoosters, timeless: true, hidesCounters: true, resources: ResourcesBar.Full);

public sealed class MapShopUpgradesState() : WindowState(FormNames.ShopUpgrades, timeless: true, hidesCounters: true, resources: ResourcesBar.Full);

public sealed class MapLivesStatusState() : WindowState(FormNames.LivesStatus, hidesCounters: true, resources: ResourcesBar.Full);

public sealed class DeliveryCompleteState() : WindowState(FormNames.DeliveryComplete, hidesCounters: true);

public sealed class SettingsState() : WindowState(FormNames.Settings);

public sealed class ChangeLanguageState() : WindowState(FormNames.ChangeLanguage, hidesCounters: true);

public sealed class PrivacyState() : WindowState(FormNames.Privacy, hidesCounters: true);

public sealed class RateUsState() : WindowState(FormNames.RateUs, hidesCounters: true);

public sealed class AchievementsWindowState() : WindowState(FormNames.AchievementsWindow);

public sealed class CompletedLevelRewardsState() : WindowState(FormNames.CompletedLevelRewards, FormLayerNames.TopMost);

public sealed class DailyTasksCompletedState() : WindowState(FormNames.DailyTasksRewards, FormLayerNames.TopMost);

/// <summary>Nothing uses it yet.</summary>
public sealed class ShopUpgradeState() : WindowState(FormNames.UpgradeShopItem);

// Windows for developers.

public sealed class CompleteLevelsState() : WindowState(FormNames.CompleteLevels);

public sealed class SavesConsoleState() : WindowState(FormNames.SavesConsole);

/// <summary>Nothing uses it yet.</summary>
public sealed class BundlesConsoleState() : WindowState(FormNames.BundlesConsole);
