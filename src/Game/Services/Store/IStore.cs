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

/// <summary>Takes the money. Every answer goes to the listener, in a later frame.</summary>
public interface IStore
{
    void Initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener);

    /// <summary>None when the store doesn't have it.</summary>
    StoreProduct? GetProduct(string id);

    void InitiatePurchase(string id);
}

public interface IStoreListener
{
    void OnInitialized(IStore store);

    void OnInitializeFailed(string reason);

    /// <summary>Paid now, or in an earlier run. Unless the answer is yes, the store hands it over again some day.</summary>
    bool ProcessPurchase(StoreProduct product);

    void OnPurchaseFailed(string id, PurchaseFailureReason reason);
}
