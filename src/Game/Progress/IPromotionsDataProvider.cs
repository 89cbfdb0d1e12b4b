using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>
/// The saved side of the offers: one group is current, is shown, stays for a while and ends by purchase or by time; after a pause
/// the next one follows. Whoever moves an offer on publishes a <see cref="PromotionStateChangedMessage"/>.
/// </summary>
public interface IPromotionsDataProvider : IService
{
    event Action? PromoIsShown;

    event Action? PromoBecameUnavailable;

    event Action? Initialised;

    /// <summary>One of <see cref="PromotionState"/>; empty before the first offer.</summary>
    string CurrentState { get; }

    double CurrentStateEndTime { get; }

    /// <summary>When the offer on show ends; one that the player sees for the first time has its full time.</summary>
    double GetOfferEnd() => CurrentStateEndTime != DateTimeUtility.Eternity ? CurrentStateEndTime
        : DateTimeUtility.GetUnixTimestamp() + (CurrentPromotionGroupData?.Duration ?? 0) * Consts.Common.SecondsInAMinute;

    /// <summary>None before the first offer.</summary>
    PromotionGroup? CurrentPromotionGroupData { get; }

    /// <summary>One group has no window of its own: the bank shows it.</summary>
    bool IsInBank { get; }

    /// <summary>The offer that the player has chosen in the window.</summary>
    string CurrentOfferID { get; set; }

    /// <summary>What came with the last purchase, for the window that shows it.</summary>
    IReadOnlyList<IAPPayoutData> LastReceivedGifts { get; set; }

    int PromoPopUpClosesByPlayerCount { get; set; }

    /// <summary>The game was left in the pause between two groups.</summary>
    bool LoadedToPreparing { get; }

    bool PromotionsUnlocked { get; }

    double SupportPromoEndTime { get; set; }

    List<string>? SupportPromoUnavailable { get; set; }

    string SupportPromoNeeded { get; set; }

    /// <summary>Called in every frame of the map and of a level: tells when the time of a state is over.</summary>
    void Update();

    /// <summary>The current group has ended.</summary>
    /// <param name="reason">"purchase" or "timer_end".</param>
    void HandlePromoDeactivation(string reason);

    /// <summary>The offers of the current group that were bought.</summary>
    IReadOnlyList<string> GetBoughtIAPs();

    /// <summary>Takes up the saved state, each time the map opens.</summary>
    void Initialize();
}

/// <summary>The stages of a group of offers.</summary>
public static class PromotionState
{
    public const string Root = nameof(Root);
    public const string Assigned = nameof(Assigned);
    public const string Showing = nameof(Showing);
    public const string Shown = nameof(Shown);
    public const string PreparingNext = nameof(PreparingNext);
}

public static class PromotionGroupID
{
    public const string StarterPack = nameof(StarterPack);
    public const string CouturierBonus = nameof(CouturierBonus);
    public const string FashionIconDiscount = nameof(FashionIconDiscount);
    public const string RubiesDiscountPack = nameof(RubiesDiscountPack);
    public const string BargainPack = nameof(BargainPack);
    public const string Choice_1 = nameof(Choice_1);
    public const string Choice_2 = nameof(Choice_2);
    public const string RubyFundBonus = nameof(RubyFundBonus);
}
