namespace Amberlyn.CityMap.States;

public sealed class MapLevelPackLockedState() : WindowState(FormNames.LevelPackLocked);

public sealed class GlobalMapWindowState() : WindowState(FormNames.GlobalMapWindowState);

public sealed class LevelsComingSoonState() : WindowState(FormNames.LevelsComingSoon);

public sealed class PromoGiftsState() : WindowState(FormNames.PromoGifts, FormLayerNames.TopMost);

public sealed class ShopOpeningRewardsState() : WindowState(FormNames.ShopOpeningRewards, FormLayerNames.TopMost);
