namespace Amberlyn.Messages;

public sealed record OpenGameTopMostHUDMessage(bool ShowGems = false, bool ShowCoins = false, bool ShowBuyButtons = false);
public sealed record CloseGameTopMostHUDMessage;
public sealed record OpenMapTopMostHUDMessage;
public sealed record CloseMapTopMostHUDMessage;
public sealed record OpenLobbyHUDMessage;
public sealed record CloseLobbyHUDMessage;
public sealed record OpenNarrativeProgressHUDMessage;
public sealed record CloseNarrativeProgressHUDMessage;
public sealed record GetPassNarrativeProgressHUDMessage;
public sealed record OpenAdditionalResourcesMessage(string FromForm = "", bool HideCoinsPanel = false, bool HideGemsBuyButton = false);
public sealed record CloseAdditionalResourcesMessage(string FromForm = "", int FormSiblingIndex = 0);
public sealed record OpenAchievementsWindowMessage;
public sealed record AchievementNotificationsShownMessage(bool ShowAchievementsWindow = false);
public sealed record OpenDeliveryMessage;
public sealed record OpenPromoMessage(string From = "");
public sealed record OpenPromoSupportMessage;
public sealed record OpenLivesStatusMessage;
