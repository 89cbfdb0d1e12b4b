namespace Amberlyn.Level.Customers;

/// <summary>Where a customer walks.</summary>
public sealed class CharacterNavigation : Component
{
    /// <summary>Nothing is left that she wants, or she has lost her patience.</summary>
    public bool IsOrderComplete { get; set; }

    public OrderStateType OrderState { get; set; }
}
