using Amberlyn.Data;
using Amberlyn.Data.Balance;

namespace Amberlyn.Tests.Flows;

public sealed class LevelFlowTests : IDisposable
{
    private static readonly BackMessage Back = new();
    private static readonly GamePauseMessage Pause = new();
    private static readonly OpenBankMessage Bank = new();
    private static readonly OpenBankMessage FewGems = new(UseNotEnoughGemsForm: true);
    private static readonly OpenShopBoostersMessage Boosters = new("Macaron");
    private static readonly GameOverMessage Lost = new(GameState.Lose);
    private static readonly ConfirmOkMessage Yes = new();
    private static readonly ConfirmCancelMessage No = new();
    private static readonly ConfirmExitGameMessage AskToLeave = new();
    private static readonly ConfirmRestartGameMessage AskToRestart = new();

    private readonly LevelFlow _flow = new();

    /// <summary>Messages that the player's actions publish, the state that they lead to, and the windows that are then open.</summary>
    public static TheoryData<object[], string, string> Ways => new()
    {
        { [], "GameMain", "" },
        { [Pause], "GamePause", "GamePause" },
        { [Back], "GamePause", "GamePause" },
        { [Back, Back], "GameMain", "" },
        { [Pause, new ContinueGameMessage()], "GameMain", "" },
        { [Pause, AskToLeave], "ExitConfirmation", "GamePause GameExitConfirmation" },
        { [Pause, AskToLeave, Back], "GamePause", "GamePause" },
        { [Pause, AskToLeave, No], "GameMain", "" },
        { [Pause, AskToRestart], "RestartConfirmation", "GamePause GameRestartConfirmation" },
        { [Pause, AskToRestart, No], "GamePause", "GamePause" },
        { [Pause, AskToRestart, Back, Back], "GameMain", "" },
        { [Pause, AskToRestart, Yes], "RestartGame", "LevelStart" },
        { [Pause, AskToRestart, Yes, Back], "RestartGame", "LevelStart" },
        { [Pause, Boosters], "ShopBoosters", "GamePause ShopBoosters AdditionalResources GameTopMostHUD" },
        { [Pause, Boosters, Bank], "Bank_FromBoosters", "GamePause Bank AdditionalResources" },
        { [Pause, Boosters, Bank, Back, Back], "GameMain", "" },
        { [Boosters], "ShopBoosters", "ShopBoosters AdditionalResources GameTopMostHUD" },
        { [Boosters, Back], "GameMain", "" },
        { [Boosters, FewGems], "NotEnoughGems", "ShopBoosters AdditionalResources GameTopMostHUD NotEnoughGems" },
        { [Boosters, FewGems, new BuyIAPMessage("gems"), Back], "GameMain", "" },
        { [Boosters, Bank, Back], "ShopBoosters", "ShopBoosters AdditionalResources GameTopMostHUD" },
        { [Boosters, Bank, new BuyIAPMessage("gems")], "ShopBoosters", "ShopBoosters AdditionalResources GameTopMostHUD" },
        { [Pause, AskToRestart, Yes, Bank], "Bank", "Bank AdditionalResources" },
        { [Pause, AskToRestart, Yes, Bank, Back], "RestartGame", "LevelStart" },
        { [Pause, AskToRestart, Yes, FewGems, Back], "RestartGame", "LevelStart" },
        { [Pause, AskToRestart, Yes, new LoadShopMessage()], "ShopUpgrades", "ShopUpgrades AdditionalResources GameTopMostHUD" },
        { [Pause, AskToRestart, Yes, new LoadShopMessage(), Bank, Back, Back], "RestartGame", "LevelStart" },
        { [Lost], "GameOverLose", "GameOverLose AdditionalResources" },
        { [Lost, Back], "GameOverLose", "GameOverLose AdditionalResources" },
        { [Lost, FewGems], "Bank", "GameOverLose Bank AdditionalResources" },
        { [Lost, Bank, Back], "GameOverLose", "GameOverLose AdditionalResources" },
        { [Lost, new RestartGameMessage()], "RestartGame", "LevelStart" },
        { [Lost, new UsedBoosterMessage("Macaron")], "GameMain", "" },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void EveryWindowLeadsToTheExpectedState(object[] messages, string state, string windows)
    {
        _flow.Publish(messages);
        Assert.Equal((state, windows), (_flow.State, _flow.Windows));
        Assert.Equal(state == "GameMain", _flow.Instance.SmartPause == 0);
        Problems.None(_flow.Errors);
    }

    [Fact]
    public void RestartingAfterBuyingLivesDeselectsBoosters()
    {
        var chosen = Locator.Resolve<IBoostersProvider>()!.SelectedBoosters;
        _flow.Wallet.Lives = 0;
        _flow.Publish(Pause);
        chosen.Add(Consts.Boosters.SuperIron);
        _flow.Publish(AskToRestart);
        Assert.Equal("LivesStatus", _flow.State);
        _flow.Wallet.Lives = 1;
        _flow.Publish(Back);
        Assert.Equal("RestartGame", _flow.State);
        Assert.Empty(chosen);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void RandomMessagesNeverLeaveTheLevelStuck(int seed)
    {
        object[] all =
        [
            Back, Pause, Bank, FewGems, Boosters, Yes, No, AskToLeave, AskToRestart, new ContinueGameMessage(), new LoadShopMessage(),
            new BuyIAPMessage("gems"), new RestartGameMessage(), new UsedBoosterMessage("Macaron"), new UseLastChanceMessage("ExtraTime", new BoosterData()),
            new CoinsExchangeMessage(), new DeliveryForceMessage("Steamer"), new OpenLivesStatusMessage(), new OpenSettingsMessage(),
            new GameOverMessage(GameState.Lose), new GameOverDoubleRewardsMessage(),
        ];
        var plays = 1;
        using var enter = MessageRouter.Subscribe<GameMainStateOnEnterMessage>(_ => plays++);
        using var exit = MessageRouter.Subscribe<GameMainStateOnExitMessage>(_ => plays--);
        var chance = new Chance(seed);
        for (var i = 0; i < 300 && _flow.State != "ExitGame"; i++)
        {
            _flow.Wallet.Lives = chance.Range(0, 3);
            MessageRouter.Publish((dynamic)chance.Pick(all));
            Assert.Equal(_flow.State == "GameMain" ? 1 : 0, plays);
            _flow.Run(chance.Range(0, 0.2f));
            if (i % 10 > 0) continue;
            _flow.Run(1);
            Assert.Equal(plays == 1, _flow.Instance.SmartPause == 0);
            Assert.True(plays == 1 || _flow.Windows != "", _flow.Machine.CurrentState.Path);
        }
        Problems.None(_flow.Errors);
    }

    public void Dispose() => _flow.Dispose();
}
