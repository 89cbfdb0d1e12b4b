using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Data.Progress;
using Amberlyn.Level.Ui;
using Amberlyn.Looks;

namespace Amberlyn.Tests.Level.Ui;

public sealed class UiUtilityTests : IDisposable
{
    private readonly SavedGame _game = new();

    public UiUtilityTests()
    {
        PicturePaths.Register();
        TestGame.Replace(StandIn.For<ISkinsService>((nameof(ISkinsService.GetUsedSkin), args => args[0])));
        TestGame.Replace(StandIn.For<ILevelDataProvider>((nameof(ILevelDataProvider.GetDeclaredOrders), _ =>
            new Dictionary<string, OrderData>
        {
            ["outfit"] = new() { Layers = [new() { Products = ["skirt"] }, new() { Products = ["blouse", "cape"] }] },
            ["empty"] = new(),
        })));
        Scenes.Create("Scene");
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryGoalOfALevelHasAnIconAndEachCityItsCoin()
    {
        Assert.Equal("Art/Icons/CoinsCity_1", UiUtility.GetLevelParameterIcon(LevelTargetType.Coins));
        _game.Instance.CurrentCity = "City_2";
        Assert.Equal("Art/Icons/CoinsCity_2", UiUtility.GetLevelParameterIcon(LevelTargetType.Coins));
        Assert.Null(UiUtility.GetLevelParameterIcon(LevelTargetType.None));
        LevelTargetType[] targets = [LevelTargetType.Characters, LevelTargetType.Stars, LevelTargetType.Outfits];
        Assert.All(targets, type => Assert.NotNull(UiUtility.GetLevelParameterIcon(type)));
        Assert.All(Enum.GetValues<LevelConditionType>()[..3], type => Assert.NotNull(UiUtility.GetLevelParameterIcon(type)));
        Assert.All(Enum.GetValues<LevelLoseConditionType>()[1..], type => Assert.NotNull(UiUtility.GetLevelParameterIcon(type)));
    }

    [Fact]
    public void AnOrderIsDrawnAsItIsWornWithBackPiecesBehind()
    {
        World.Content.Add(Bubble("skirt"), () => Piece(0, -1));
        World.Content.Add(Bubble("blouse"), () => Piece(0, 1));
        World.Content.Add(Bubble("cape"), () => Piece(-2, 0));
        var icon = UiUtility.GetLevelTargetOrderIcon("outfit")!;
        Scenes.Active.Add(new UiNode().With(new Canvas()).Add(icon));
        _game.World.Run(0.2);
        Assert.Equal(["cape", "skirt", "blouse"], icon.Children[0].Children.Select(piece => piece.Name[..^7]));
        Assert.Equal(new Vector2(100, 300), icon.Size);
        Assert.Null(UiUtility.GetLevelTargetOrderIcon("unknown"));
        Assert.Null(UiUtility.GetLevelTargetOrderMiniIcon("empty"));
    }

    private static string Bubble(string product) => $"Bundles/City_1/Game/Segment_0/Bubble/{product}";

    private static Node Piece(float depth, float y) => new() { Depth = depth, Position = new Vector2(0, y), Components = { new Square() } };

    private sealed class Square : Graphic
    {
        public override Box Bounds => new(-0.5f, -0.5f, 1, 1);

        protected override void Draw(Brush brush) { }
    }
}
