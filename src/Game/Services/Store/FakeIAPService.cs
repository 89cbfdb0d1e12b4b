using Amberlyn.Data.Balance;

namespace Amberlyn.Services;

/// <summary>Replaces <see cref="IAPService"/> for developers: products are bought at once, without a store. Nothing uses it yet.</summary>
public sealed class FakeIAPService : IIAPService
{
    [StaticInject] private static IDataService _dataService = null!;

    private IReadOnlyDictionary<string, ProductDefinition>? _products;

    public bool Initialized => _products is not null;

    public void Init() => InitProducts();

    public void InitProducts()
    {
        if (Initialized) return;
        Log.Info("Fake IAPService initialization!");
        _products = IAPService.Catalogue(_dataService.IAPsData).ToDictionary(product => product.Id);
    }

    public IAPData? GetIAPData(string id) => _dataService.IAPsData.IAPs.FirstOrDefault(product => product.Id == id);

    /// <summary>Returns a part of the product's id instead of a price, for example "$ SET_1".</summary>
    public string? GetPrice(string id) => "$ " + string.Concat(id.Skip(Consts.App.AppId.Length + 1).Take(5)).ToUpperInvariant();

    public void BuyProduct(string id)
    {
        if (_products?.GetValueOrDefault(id) is { } product) IAPService.Deliver(id, product.Payouts, new PurchasedProductMessage(ProductID: id));
    }
}
