using Amberlyn.Data.Balance;

namespace Amberlyn.Services;

public enum PurchaseFailureReason
{
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
}

/// <summary>A product that the game wants to sell.</summary>
public sealed record ProductDefinition(string Id, ProductType Type, IReadOnlyList<PayoutDefinition> Payouts);

/// <summary>Store that takes the payments. It calls the listener in a later frame.</summary>
public interface IStore
{
    void Initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener);

    /// <summary>Returns null if the store does not have this product.</summary>
    StoreProduct? GetProduct(string id);

    void InitiatePurchase(string id);
}

public interface IStoreListener
{
    void OnInitialized(IStore store);

    void OnInitializeFailed(string reason);

    /// <summary>
    /// Called when a product has been paid for, perhaps in an earlier run of the game. Returns false if the player could not get the product; a real
    /// store then calls this again another time.
    /// </summary>
    bool ProcessPurchase(StoreProduct product);

    void OnPurchaseFailed(string id, PurchaseFailureReason reason);
}
