using Amberlyn.Meta.MapHud;

namespace Amberlyn.Tests.CityMap;

public sealed class DeliveryHudTests : IDisposable
{
    private readonly LoadedGame _game = new();
    private readonly DeliveryHUD _hud = DeliveryHUD.Create();

    public DeliveryHudTests() => TestWorld.Show(_hud.Node);

    private string Shown => string.Join(' ', _hud.Node.GetAll<Label>().Select(label => label.Text));

    [Fact]
    public void TheParcelThatArrivesFirstIsShownAndLeadsToItsShop()
    {
        Send(new DeliveryUpdateMessage(2, "late", TotalTime: 7199, TimeLeft: 3725.9f, Price: 5));
        Assert.Equal("01:02:05 5", Shown);
        Assert.True(IsShown("bike"));
        Send(new DeliveryUpdateMessage(2, "equal", TotalTime: 7200, TimeLeft: 60), new DeliveryUpdateMessage(1, "soon", TotalTime: 7200, TimeLeft: 60));
        Assert.Equal("00:01:00 Free", Shown);
        Assert.False(IsShown("bike"));
        _game.World.Tap(_hud.Node);
        Assert.Equal(1, _game.Instance.CurrentSegment);
        Send(new DeliveryCompleteMessage("City_1", 1, "soon"), new DeliveryForceMessage("equal", Segment: 2), new InstantDeliveryCompleteMessage("other", Segment: 2));
        Assert.Equal("01:02:05 5", Shown);
        // When the map of another city opens, it must not show the deliveries of the previous city.
        Send(new MapCreatedMessage());
        Assert.Equal("", Shown);
    }

    public void Dispose() => _game.Dispose();

    private void Send(params object[] messages)
    {
        foreach (dynamic message in messages) MessageRouter.Publish(message);
        _game.World.Run(0.1);
    }

    private bool IsShown(string picture) => _hud.Node.GetAll<Picture>().Any(shown => shown.Key == "Art/Icons/" + picture);
}
