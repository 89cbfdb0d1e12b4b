using Amberlyn.Services;

namespace Amberlyn.Tests.Services;

public sealed class ClipTests
{
    [Fact]
    public void OnlyClipsWatchedToTheirEndAreRewarded()
    {
        using var game = new PlayedGame("Lobby");
        var heard = new List<object>();
        MessageRouter.Subscribe<AdOpenedMessage>(heard.Add);
        MessageRouter.Subscribe<AdUserEarnedRewardMessage>(heard.Add);
        MessageRouter.Subscribe<AdClosedMessage>(heard.Add);
        var ads = Locator.Resolve<IRewardedAds>()!;

        Assert.True(ads.Show());
        Assert.False(ads.Show());
        Assert.Empty(heard);
        game.Run(3);
        game.Back();
        Assert.Equal((0, true), (World.Clock.Scale, OutsideQuestion.IsOpen));
        game.Tap("Continue");
        Assert.Equal([new AdOpenedMessage(), new AdUserEarnedRewardMessage("Gems", 1), new AdClosedMessage()], heard);
        game.Run(1);
        Assert.Equal((1, false, true), (World.Clock.Scale, ads.IsLoaded, PlayedGame.IsPlayed("Lobby")));

        game.Until(() => ads.IsLoaded);
        heard.Clear();
        Assert.True(ads.Show());
        game.Run(8);
        game.Tap("close");
        game.Run(5);
        Assert.Equal([new AdOpenedMessage(), new AdClosedMessage()], heard);
    }
}
