using Amberlyn.Meta.Deliveries;

namespace Amberlyn.Meta.MapHud;

/// <summary>Shows the delivery that will arrive next, from all shops of the city.</summary>
public sealed class DeliveryHUD : View
{
    private const float MinProgress = 0.1f;

    [StaticInject] private static IGameInstance _gameInstance = null!;

    private readonly Subscriptions _subscriptions = new();
    private readonly OrderedDictionary<(int Segment, string ItemId), DeliveryUpdateMessage> _deliveries = [];
    private readonly Ui<Picture> _courier = Icon("bike", 92).At(0, 0.5f, -28, -4);
    private readonly Ui<Slider> _progress = Bar(190, 34).At(1, 0, -22, 10);
    private readonly Ui<Label> _time = Text("", Styles.Counter with { Size = 28 }), _price = Text("", Styles.Counter with { Size = 28 }, room: 80);
    private readonly Ui<Picture> _gem = Icon("Gems", 34);
    private readonly Ui<Button> _face;
    private DeliveryUpdateMessage? _current;
    private int _shownSeconds = -1;
    private bool _hasChanged;

    private DeliveryHUD() => _face = Pressable(286, 98, Card(286, 98, Styles.CardChosen),
        Card(276, 88, Styles.Cover).At(0.5f, 0.5f), _courier, _progress,
        Row(14, _time, Row(4, _gem, _price)).At(1, 1, -22, -8)).Clicked(GoToShop).Hidden();

    public static DeliveryHUD Create()
    {
        var view = new DeliveryHUD();
        return Group(286, 98, view._face).As(view);
    }

    protected override void OnWake()
    {
        _subscriptions.Hear<DeliveryUpdateMessage>(Follow);
        _subscriptions.Hear<DeliveryCompleteMessage>(message => Forget(message.Segment, message.ItemId));
        _subscriptions.Hear<DeliveryForceMessage>(message => Forget(message.Segment, message.ItemId));
        _subscriptions.Hear<InstantDeliveryCompleteMessage>(message => Forget(message.Segment, message.ItemId));
        // This display is kept when a new map is created: forget the deliveries of the previous map.
        _subscriptions.Hear<MapCreatedMessage>(_ =>
        {
            _deliveries.Clear();
            _hasChanged = true;
        });
    }

    protected override void OnDestroy() => _subscriptions.Dispose();

    protected override void OnUpdate()
    {
        if (!_hasChanged) return;
        _hasChanged = false;
        _current = null;
        foreach (var (_, delivery) in _deliveries)
            if (_current is null || delivery.TimeLeft < _current.TimeLeft
                || delivery.TimeLeft == _current.TimeLeft && delivery.Segment < _current.Segment)
                _current = delivery;
        _face.Active = _current is not null;
        if (_current is not null) Show(_current);
    }

    private void Show(DeliveryUpdateMessage delivery)
    {
        _courier.Part.Key = Courier.PictureOf(delivery.TotalTime);
        _progress.Part.Share = Math.Max(MinProgress, delivery.Progress);
        _gem.Active = delivery.Price > 0;
        if (_gem.Active) _price.Part.SetNumber(delivery.Price);
        else _price.Part.Term = ScriptTerms.FREE;
        if (_shownSeconds == (int)delivery.TimeLeft) return;
        _shownSeconds = (int)delivery.TimeLeft;
        _time.Part.Text = DateTimeUtility.ToClock(_shownSeconds);
    }

    private void Follow(DeliveryUpdateMessage delivery)
    {
        _deliveries[(delivery.Segment, delivery.ItemId)] = delivery;
        _hasChanged = true;
    }

    private void Forget(int segment, string itemId) => _hasChanged |= _deliveries.Remove((segment, itemId));

    private void GoToShop()
    {
        _gameInstance.CurrentSegment = _current!.Segment;
        MessageRouter.Publish(new LoadShopMessage());
    }
}
