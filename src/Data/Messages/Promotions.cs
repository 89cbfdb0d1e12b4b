using Amberlyn.Data.Balance;

namespace Amberlyn.Messages;

public sealed record OfferActivationMessage(string Name = "");
public sealed record OfferDeactivationMessage(string Name = "", string Reason = "", int Cycle = 0, int PurchaseAmount = 0);
public sealed record OfferWindowOpenMessage(string Name = "", int Number = 0);
public sealed record OfferWindowCloseMessage(string Name = "", int Number = 0);
public sealed record OpenPromoMessage(string From = "");
public sealed record PromotionShowingMessage;
public sealed record PromotionStateChangedMessage(string State = "", double EndTime = 0);
public sealed record PromotionStateTimeIsOverMessage;
public sealed record PromotionGiftStartedMessage;
public sealed record PromotionGiftReceivedMessage;
public sealed record PurchasedPromoMessage(PromotionData? PromotionData = null);
