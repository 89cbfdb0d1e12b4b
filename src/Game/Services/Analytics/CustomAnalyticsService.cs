namespace Amberlyn.Services;

/// <summary>Sends every event to all analytics networks, with the parameters in the types that each network accepts.</summary>
public sealed partial class CustomAnalyticsService : IAnalytics
{
    private readonly FacebookAnalyticsService _facebook = new();
    private readonly FirebaseAnalyticsService _firebase = new();
    private readonly AppsFlyerAnalyticsService _appsFlyer = new();
    private readonly WaymarkAnalyticsService _waymark = new();
    private IReadOnlyList<IAnalyticsSender> _senders = [];

    public void Init() => Tell(sender => sender.Init());

    public void IAPTransactionEvent(StoreProduct? product)
    {
        if (product is not null) Tell(sender => sender.IAPTransactionEvent(product));
    }

    public void Awake()
    {
        _senders = [_facebook, _firebase, _appsFlyer, _waymark];
        Tell(sender => sender.Awake());
    }

    public void Destroy() => Tell(sender => sender.Destroy());

    public void Reset() => Tell(sender => sender.Reset());

    private void Tell(Action<IAnalyticsSender> news)
    {
        foreach (var sender in _senders) Guard(() => news(sender));
    }

    /// <param name="valueToSum">Only for Facebook, which adds up these numbers over all events of the same name.</param>
    private void Send(string name, IReadOnlyList<AnalyticsParameter> parameters, float? valueToSum = null)
    {
        var values = parameters.ToDictionary(parameter => parameter.Name, parameter => parameter.ObjectValue);
        Guard(() => _facebook.SendRegularEvent(name, values, valueToSum));
        Guard(() => _firebase.SendRegularEvent(name, parameters.ToDictionary(parameter => parameter.Name, ToWide)));
        Guard(() => _appsFlyer.SendRegularEvent(name, values));
        Guard(() => _waymark.SendRegularEvent(name,
            parameters.ToDictionary(parameter => parameter.Name, parameter => (object?)parameter.StringValue)));
    }

    private static object? ToWide(AnalyticsParameter parameter) => parameter.Type switch
    {
        ParameterType.Int => (long)parameter.IntValue,
        ParameterType.Float => (double)parameter.FloatValue,
        _ => parameter.StringValue,
    };

    /// <summary>Logs exceptions, so that a fault in one network affects neither the others nor the game.</summary>
    private static void Guard(Action send)
    {
        try
        {
            send();
        }
        catch (Exception error)
        {
            Log.Exception(error, nameof(CustomAnalyticsService));
        }
    }
}
