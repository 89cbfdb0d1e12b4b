namespace Amberlyn.Services;

/// <summary>Settings of the built-in store and of the built-in clips.</summary>
public sealed record StoreSettings
{
    public const string File = "Settings/Store.json";

    /// <summary>Seconds between the closing of a clip and the moment when the next one is available.</summary>
    public float ClipPause { get; init; }

    public IReadOnlyDictionary<string, ProductSettings> Products { get; init; } = new Dictionary<string, ProductSettings>();
}

/// <param name="Name">Key of the translated name.</param>
public sealed record ProductSettings(decimal Price, string Name);

/// <summary>Sells products for play money: the player only confirms each purchase. Nothing is charged.</summary>
public sealed class PlayMoneyStore : IStore
{
    /// <summary>International code that means "no currency".</summary>
    private const string PlayMoney = "XXX";

    private readonly Dictionary<string, StoreProduct> _products = [];
    private IStoreListener? _listener;
    private FormPurchase? _question;
    private bool _isAsking;

    public void Initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener) => Scenes.Background.Run(async () =>
    {
        await Wait.Frame();
        _listener = listener;
        var known = World.Content.Require<StoreSettings>(StoreSettings.File).Products;
        foreach (var product in products)
            if (known.TryGetValue(product.Id, out var settings)) _products[product.Id] = Describe(product, settings);
        if (_products.Count > 0) listener.OnInitialized(this);
        else listener.OnInitializeFailed("NoProductsAvailable");
    });

    public StoreProduct? GetProduct(string id) => _products.TryGetValue(id, out var product)
        ? product with
        {
            LocalizedTitle = World.Terms.Translate(product.LocalizedTitle) ?? product.LocalizedTitle,
            LocalizedPriceString = Term.Number(product.LocalizedPrice, "0.00"),
        }
        : null;

    public void InitiatePurchase(string id) => Scenes.Background.Run(async () =>
    {
        var refusal = _isAsking ? PurchaseFailureReason.ExistingPurchasePending
            : GetProduct(id) is not { } product ? PurchaseFailureReason.ProductUnavailable
            : await Ask(product);
        await Wait.Frame();
        if (refusal is { } reason) _listener?.OnPurchaseFailed(id, reason);
        else _listener?.ProcessPurchase(GetProduct(id)! with { TransactionId = RandomUtility.RandomString() });
    });

    /// <summary>Asks the player to confirm a purchase. Returns why it has failed; null if the player agrees.</summary>
    private async Task<PurchaseFailureReason?> Ask(StoreProduct product)
    {
        if (_question is not { IsAlive: true }) _question = OutsideForm.Create<FormPurchase>();
        if (_question is null) return PurchaseFailureReason.PurchasingUnavailable;
        _isAsking = true;
        var isAgreed = await _question.Ask(product);
        _isAsking = false;
        return isAgreed ? null : PurchaseFailureReason.UserCancelled;
    }

    private static StoreProduct Describe(ProductDefinition product, ProductSettings settings) => new(product.Id)
    {
        Payouts = product.Payouts,
        LocalizedPrice = settings.Price,
        LocalizedTitle = settings.Name,
        IsoCurrencyCode = PlayMoney,
    };
}
