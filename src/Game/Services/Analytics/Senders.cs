using Names = Amberlyn.Services.AnalyticsParameterNames;

namespace Amberlyn.Services;

public sealed class FacebookAnalyticsService : AnalyticsSender
{
    public void SendRegularEvent(string name, IReadOnlyDictionary<string, object?> parameters, float? valueToSum) =>
        SendEvent(name, valueToSum, parameters);

    public override void IAPTransactionEvent(StoreProduct product) => SendEvent(AnalyticsEventNames.IapTransaction, (float)product.LocalizedPrice,
        new Dictionary<string, object?>
        {
            [Names.ProductId] = GetShortId(product),
            [Names.LevelId] = LevelId,
            [Names.LevelsCompletedCount] = LevelsCompletedCount,
            [Names.ProductsPurchasedCount] = ProductsPurchasedCount,
            [Names.PurchasePlace] = PurchasePlace,
        });

    private static void SendEvent(string logEvent, float? valueToSum, IReadOnlyDictionary<string, object?> parameters)
    {
        if (!Outside.Social.IsInitialized || logEvent == "") return;
        Outside.Social.LogAppEvent(logEvent, valueToSum, parameters.ToDictionary(pair => pair.Key, pair => pair.Value ?? "NULL"));
    }
}

/// <summary>Sends events to one analytics network. Events that come before the network is ready are lost.</summary>
public sealed class FirebaseAnalyticsService : AnalyticsSender
{
    private bool _firebaseInitialized;

    public override void Init() => Scenes.Background.Run(async () =>
    {
        var status = await Outside.Events.CheckDependencies();
        if (status == DependencyStatus.Available)
        {
            Outside.Events.Enable(Device.Id);
            _firebaseInitialized = true;
        }
        else Log.Error($"Could not resolve all Firebase dependencies: {status}");
    });

    public void SendRegularEvent(string name, IReadOnlyDictionary<string, object?> parameters)
    {
        if (_firebaseInitialized) Outside.Events.LogEvent(name, parameters);
    }

    public override void IAPTransactionEvent(StoreProduct product) => SendRegularEvent(AnalyticsEventNames.IapTransaction,
        new Dictionary<string, object?>
        {
            [Names.LevelId] = LevelId,
            [Names.ProductsPurchasedCount] = $"{ProductsPurchasedCount}",
            [Names.PurchasePlace] = PurchasePlace,
            [Names.ProductId] = product.Id,
            [Names.TransactionId] = product.TransactionId,
            [Names.LocalizedPriceString] = product.LocalizedPriceString,
            [Names.LocalizedTitle] = product.LocalizedTitle,
            [Names.LocalizedDescription] = product.LocalizedDescription,
            [Names.IsoCurrencyCode] = product.IsoCurrencyCode,
            [Names.LocalizedPrice] = (double)(float)product.LocalizedPrice,
        });
}

/// <summary>Sends all events except purchases, which <see cref="HalyxService"/> reports.</summary>
public sealed class AppsFlyerAnalyticsService : AnalyticsSender
{
    private IEventOutlet? _appsFlyer;

    public override void Init() => _appsFlyer = Outside.Publisher?.Attribution;

    public void SendRegularEvent(string name, IReadOnlyDictionary<string, object?> parameters) => _appsFlyer?.LogEvent(name, parameters);

    public override void IAPTransactionEvent(StoreProduct product) { }
}

/// <summary>Sends events to a network that accepts only strings as values.</summary>
public sealed class WaymarkAnalyticsService : AnalyticsSender
{
    private IEventOutlet? _tracker;

    public override void Init() => _tracker = Outside.Publisher?.Tracker;

    public void SendRegularEvent(string name, IReadOnlyDictionary<string, object?> parameters) => _tracker?.LogEvent(name, parameters);

    public override void IAPTransactionEvent(StoreProduct product) => SendRegularEvent(AnalyticsEventNames.IapTransaction,
        new Dictionary<string, object?>
        {
            ["af_revenue"] = $"{product.LocalizedPrice}".Replace(',', '.'),
            ["af_currency"] = product.IsoCurrencyCode,
            [Names.ProductId] = product.Id,
            [Names.TransactionId] = product.TransactionId,
        });
}

/// <summary>Writes events to the log, for developers. Nothing uses it yet.</summary>
public sealed class EmptyAnalyticsService : AnalyticsSender
{
    private readonly LogOutlet _log = new();

    /// <param name="valueToSum">Ignored.</param>
    public void SendRegularEvent(string name, IReadOnlyDictionary<string, object?> parameters, float? valueToSum) => _log.LogEvent(name, parameters);

    public override void IAPTransactionEvent(StoreProduct product) => SendRegularEvent(AnalyticsEventNames.IapTransaction,
        new Dictionary<string, object?>
        {
            [Names.ProductId] = GetShortId(product),
            [Names.LevelId] = LevelId,
            [Names.LevelsCompletedCount] = $"{LevelsCompletedCount}",
            [Names.ProductsPurchasedCount] = $"{ProductsPurchasedCount}",
            [Names.PurchasePlace] = PurchasePlace,
        }, null);
}
