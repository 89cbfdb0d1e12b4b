using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Meta.Bank;
using Resource = Amberlyn.Meta.Bank.UIBankResource.ResourceType;

namespace Amberlyn.Tests.UiKit;

public sealed class PanelTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly UiNode _canvas = new() { Components = { new Canvas() } };

    public PanelTests()
    {
        Templates.Register(typeof(UIPopupHint).Assembly);
        Scenes.Create("Scene").Children.Add(_canvas);
    }

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(3, 754, null, "12:34", "3", true)]
    [InlineData(5, 0, null, "Full", "5", false)]
    [InlineData(2, 0, 90000, "1 d", "", false)]
    [InlineData(2, 0, 3599, "59:59", "", false)]
    [InlineData(2, 0, 3600, "1:00:00", "", false)]
    public void LivesPanelsShowNumberAndTimeLeft(int lives, int timer, int? infinite, string count, string extra, bool plus)
    {
        var panel = ResourcePanels.Lives();
        _canvas.Children.Add(panel);
        panel.Lives = lives;
        panel.Timer = timer;
        panel.IsInfinite = infinite is not null;
        panel.InfiniteTimer = infinite ?? 0;
        Assert.Equal((count, extra, plus), (panel.Count, panel.ExtraCount, panel.PlusImage.Active));
    }

    [Fact]
    public void CountdownsShowHoursIfWantedAndStopAtZero()
    {
        var timer = UITimer.Create();
        var label = timer.TimerText;
        _canvas.Add(timer);
        _world.Run(1);
        Assert.Equal("", label.Text);
        timer.StartCountdown(DateTimeUtility.GetUnixTimestamp(floorToInt: false) + 3726, showHours: true);
        _world.Step(0.1f);
        Assert.Equal("01:02:05", label.Text);
        _world.Run(2.2);
        Assert.Equal("01:02:03", label.Text);
        // An hour passes without a frame: the window was minimised, or the computer asleep.
        _world.Wall.Pass(TimeSpan.FromHours(1));
        _world.Step(0.1f);
        Assert.Equal("00:02:03", label.Text);
        World.Clock.Scale = 0;
        var inBank = UITimer.Create(runsInPause: true);
        _canvas.Add(inBank);
        inBank.StartCountdown(DateTimeUtility.GetUnixTimestamp(floorToInt: false) + 65.5, showHours: true);
        _world.Run(5);
        Assert.Equal(("00:02:03", "00:01:00"), (label.Text, inBank.TimerText.Text));
        Assert.Equal("00:00:00", timer.GetTimerString(-5));
        timer.StartCountdown(0, showHours: false);
        Assert.Equal("02:05", timer.GetTimerString(3725));
    }

    [Theory]
    [InlineData(Resource.Coins, "1 000")]
    [InlineData(Resource.Gems, "1")]
    [InlineData(Resource.SuperIron, "x3")]
    [InlineData(Resource.ExtraMoney, "x2")]
    [InlineData(Resource.Macaron, "")]
    public void ABankLineShowsItsOwnPayout(Resource type, string expected)
    {
        var line = UIBankResource.Create(type, 60, 130);
        line.Init(
        [
            new() { PayoutType = PayoutType.Currency, SubType = "Gems", Quantity = 1.5 },
            new() { PayoutType = PayoutType.Currency, SubType = "Coins", Quantity = 1000 },
            new() { PayoutType = PayoutType.Resource, SubType = "Booster", Data = "SuperIron", Quantity = 3 },
            new() { PayoutType = PayoutType.Resource, SubType = "Booster", Data = "ExtraCoins", Quantity = 2 },
        ]);
        Assert.Equal(expected, line.CountText.Text);
    }

    [Fact]
    public void ARewardFliesToItsCounterAndLetsTheIconJump()
    {
        var (coins, gems) = (ResourcePanels.Coins(isTarget: true), ResourcePanels.Gems(isTarget: true));
        _canvas.Add(coins.At(0, 0, 50, 20), gems.At(1, 0, -50, 20));
        var layer = Layer("ElementsTopUI");
        var arrived = new List<DropArrivedMessage>();
        using var listening = MessageRouter.Subscribe<DropArrivedMessage>(arrived.Add);
        for (var i = 0; i < 3; i++)
        {
            var drop = layer.Spawn<UIDropItem>()!;
            drop.Lifetime = 0.8f + i * 0.05f;
            drop.SetIcon(RewardTypes.Coins, "");
            drop.SetCount(10);
            drop.Drop();
        }
        _world.Run(1.3);
        Assert.Empty(arrived);
        var icon = coins.Icon!.Node;
        Vector2 largest = default;
        for (var i = 0; i < 60; i++)
        {
            _world.Step();
            largest = Vector2.Max(largest, icon.Scale);
        }
        Assert.Equal(3, arrived.Count);
        Assert.All(arrived, message =>
            Assert.Equal((coins.Node.Get<Identity>(), new DropInfo(RewardTypes.Coins, "", 10)), (message.TargetIdentity, message.DropInfo)));
        Assert.True(largest.X > 1.1f);
        Assert.Equal(Vector2.One, icon.Scale);
    }

    [Fact]
    public void PressedRewardsFlyAtOnce()
    {
        var drop = Layer("ElementsTopUI").Spawn<UIDropItem>()!;
        var finished = new List<DropInfo>();
        drop.OnFinishedEvent += finished.Add;
        drop.SetIcon(RewardTypes.Booster, "Macaron");
        drop.SetCount(1);
        drop.Drop();
        _world.Run(1);
        _world.Press(drop.Node.WorldPosition);
        _world.Run(0.7);
        Assert.Equal([new DropInfo(RewardTypes.Booster, "Macaron", 1)], finished);
        _world.Run(5);
        Assert.Single(finished);
    }

    [Theory]
    [InlineData(RewardTypes.Coins)]
    [InlineData(RewardTypes.Fabrics)]
    public void CountersExplainThemselvesUntilTheNextClick(RewardTypes type)
    {
        var counter = type == RewardTypes.Coins ? ResourcePanels.Coins().Node : ResourcePanels.Fabrics().Node;
        _canvas.Add(((UiNode)counter).At(0.5f, 0.5f));
        var layer = Layer("ElementsTopUI");
        // The second half of a double click leaves the bubble open.
        _world.Tap(counter);
        _world.Run(0.4);
        _world.Press(counter.WorldBox.Centre);
        _world.Run(0.3);
        _world.Release(counter.WorldBox.Centre);
        _world.Run(0.5);
        Assert.Single(Hints());
        _world.Tap(counter);
        _world.Run(0.5);
        Assert.Empty(Hints());
        _world.Tap(counter);
        Assert.Single(Hints());
        layer.DespawnAll();
        _world.Run(0.5);
        _world.Tap(counter);
        Assert.Single(Hints());

        IEnumerable<UIPopupHint> Hints() => layer.Node.GetAll<UIPopupHint>();
    }

    [Fact]
    public void TheDoubleClickThatOpensInformationDoesNotCloseIt()
    {
        var popup = new UIInfoPopup();
        var info = Pressable(80, 80).Clicked(() => popup.Show());
        _canvas.Add(info, new UiNode().With(popup).Hidden());
        for (var i = 0; i < 2; i++) _world.Tap(info);
        _world.Run(0.5);
        Assert.True(popup.Node.Active);
        _world.Tap(new Vector2(8, 4));
        Assert.False(popup.Node.Active);
    }

    private UIElementsBehaviour Layer(string name)
    {
        var node = new UiNode(name);
        _canvas.Children.Add(node);
        node.Stretch();
        return node.As(new UIElementsBehaviour { Name = name, ElementsContainer = node });
    }
}
