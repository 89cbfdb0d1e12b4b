using Amberlyn.Level.Customers;

namespace Amberlyn.Messages;

public sealed record CharactersStartedMessage;
public sealed record CharacterStateChangedMessage(Character? Character = null, CharacterState State = default);
public sealed record CharacterOrdersShownMessage(Character? Character = null, IReadOnlyList<string>? Orders = null);
/// <summary>Published when a finished order is offered to the customers, whether or not one of them takes it.</summary>
public sealed record UseOrderMessage(string OrderId = "");
public sealed record CharacterUsedOrderMessage(Character? Character = null, string OrderId = "", int ExtraCoins = 0);
public sealed record BonusCoinsMessage(int DeltaCount = 0, int TotalCount = 0, int ComboCount = 0);
public sealed record OrderItemPointerDownMessage(string OrderId = "");
public sealed record ShowTipOrderMessage(string OrderId = "");
public sealed record OrderIconRemovedMessage(int OrderIconHashCode = 0);
