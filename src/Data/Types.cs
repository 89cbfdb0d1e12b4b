namespace Amberlyn.Data;

/// <summary>Reason for which coins, gems or a booster were given.</summary>
public enum AccrualType
{
    Purchase, Reward, GameWin, Tutorial, WatchAds, GameLose, LevelReward, DailyReward, NarrativeReward, TutorialReward,
    CheatReward, Achievement, ShopCompleteReward, DailyTask, AppUpgrade, Debt,
}

/// <summary>
/// Where a booster is offered. <c>BeforeLevel</c>: on the level's card. <c>OnLevel</c>: during the level. <c>OnPause</c>: in the pause window. The
/// other values occur in the data files, but have no effect.
/// </summary>
public enum BoosterOfferTypes { Shop, BeforeLevel, OnLevel, OnPause, OnFail, LastChance }

/// <summary>Screen on which a booster was given, bought or used.</summary>
public enum BoosterScreenId
{
    Unknown, StartLevel, Pause, GameScreen, ShopScreen, GameOver, LastChance, Restart, Narrative, Fail, ShopComplete,
    Achievements, Promotion,
}

/// <summary>Whether a slot belongs to the picture of a customer from the side or from the front.</summary>
public enum CharacterEquipMode { None, Side, Front }

/// <summary>Work that a station does on the customer herself.</summary>
public enum CharacterInteractState { None, Makeup }

/// <summary>Stage of a customer's visit.</summary>
public enum CharacterState { None, MoveToTarget, DelayOrder, WaitOrder, CompleteOrder, CompleteFeedback, MoveToGoal, Complete }

/// <summary>Nothing uses it yet.</summary>
public enum CharacterType { Player, AI }

/// <summary>Garment slot in the windows of a photo session. The values are those of <see cref="GarmentType"/>.</summary>
public enum CategoryType { Top = 1, Dress = 2, Bottom = 3, Shoes = 4 }

/// <summary>Scene of the game.</summary>
public enum ContextId { Kernel, Map, Game, GlobalMap, Photosession, Lobby }

public enum Emotion { Happy, Good, Bad, Angry }

public enum GameState { Play, Win, Lose }

public enum GarmentInitialStateType { Closed, Opened, Crafted }

/// <summary>Where a garment is made. <c>Shop</c>: by a station in a shop. <c>Design</c>: in the wardrobe.</summary>
public enum GarmentKind { Unknown, Shop, Design }

/// <summary>Slot of the avatar that a garment fills.</summary>
public enum GarmentType { Unknown, Top, Dress, Bottom, Shoes, Hat, Accessory, Cape }

public enum LevelBoosterStates { None, Applied, Triggered, Disposed }

/// <summary>Limit that ends a level: a number of customers, a time or a number of served orders.</summary>
public enum LevelConditionType { Characters, Time, OrderUsed, None }

public enum LevelDifficultyType { None, Hard, VeryHard }

/// <summary>Mishap that loses a level at once.</summary>
public enum LevelLoseConditionType { None, OrderFailed, ProductDropped, ProductBroken }

/// <summary>State of a level's pin on the map. States can be combined.</summary>
[Flags]
public enum LevelStates
{
    None = 0, New = 1, PreAvailable = 2, Available = 4, PreCompleted = 8, Completed = 16, Locked = 32, FlyingBegin = 64,
    FlyingEnd = 128, PreStartPack = 256, StartPack = 512, ShopStartPack = 1024, Hidden = 2048,
}

/// <summary>Things that the player must collect or serve to win a level.</summary>
public enum LevelTargetType { None, Coins, Characters, Stars, OrderUsed, Outfits }

/// <summary>How much patience a customer has left.</summary>
public enum OrderLevelType { None, Low, Medium, High }

/// <summary>How a customer's visit ended.</summary>
public enum OrderStateType { None, Success, Failed }

public enum PawnAnimationTypes { None, Walk, Idle, Affair, Applaud, Joy, Impatience, Hurry, Angry }

public enum PopupIcons { Energy }

/// <summary>Nothing uses it yet.</summary>
public enum ProductionTypes { None, Simple, Select, SharedSelect, Draft }

/// <summary>Nothing uses it yet.</summary>
public enum ProgressTypes { Clock, Linear }

public enum RewardTypes { Booster, Coins, Gems, Production, Energy, Pass, Fabrics }

/// <summary>Nothing uses it yet.</summary>
public enum ShopCurrency { Real, Gold }

/// <summary>Nothing uses it yet.</summary>
public enum ShopProduct { Gold, Energy }

public enum ShopStates { None, Open, Close }

/// <summary>Nothing uses it yet.</summary>
public enum SlotState { Empty, Work, Success, Fail }

public enum TailorState { Open, Closed }

public enum ThemeType { Event, Everyday, Carnival, Sport, Relaxation }

/// <summary>Scene of a lesson. "Common" means the lessons that can begin at every visit of this scene, not only in a certain level.</summary>
public enum TutorialScopes { Map, MapCommon, Game, GameCommon, Photosession, PhotosessionCommon, Lobby, LobbyCommon }

public enum UnlockTypes { Entity, Table }

/// <summary>Where products are shown: on a mannequin or in the bubble with a customer's order.</summary>
public enum ViewPlacementHolder { None, Dummy, OrderBubble }

/// <summary>How the views of products are rearranged when another product joins them.</summary>
public enum ViewPlacementType { None, HideOthers, TightOthers, Spread_1, HideOthersChild, ChangeOthers }
