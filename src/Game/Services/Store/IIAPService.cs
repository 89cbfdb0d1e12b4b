using Amberlyn.Data.Balance;

namespace Amberlyn.Services;

/// <summary>Sells products; what was bought arrives as <see cref="PurchasedProductMessage"/> in a later frame.</summary>
public interface IIAPService : IService
{
    /// <summary>The store has told its products.</summary>
    bool Initialized { get; }

    /// <summary>Opens the store; nobody waits for it.</summary>
    void Init();

    /// <summary>Tries once more if the store has not answered.</summary>
    void InitProducts();

    /// <summary>What the game's own list says of a product; needs no store.</summary>
    IAPData? GetIAPData(string id);

    /// <summary>As the store writes it; none before it has answered.</summary>
    string? GetPrice(string id);

    void BuyProduct(string id);
}
