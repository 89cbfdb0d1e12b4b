using Amberlyn.Data;
using Amberlyn.Services;

namespace Amberlyn.Tests.Services;

/// <summary>Tests the social login and the publisher's SDK, with stand-ins that answer like the real services.</summary>
public sealed class OutsideTests : IDisposable
{
    private readonly LoadedGame _game = new();
    private readonly List<string> _told = [];
    private AccessToken? _token;

    public OutsideTests() => Outside.Social = StandIn.For<ISocialNetwork>(
        ("get_IsAvailable", _ => true), ("get_IsInitialized", _ => true), ("get_IsLoggedIn", _ => _token is not null), ("get_CurrentAccessToken", _ => _token),
        ("LogOut", _ => _token = null),
        ("LogInWithReadPermissions", call =>
        {
            ((Action<LoginResult?>)call[1]!)(new(_token is null ? "No" : null, Cancelled: _token is null));
            return null;
        }),
        ("Get", call =>
        {
            ((Action<GraphResult>)call[1]!)(new(ResultDictionary: new Dictionary<string, object?> { ["first_name"] = "Ann" }));
            return null;
        }));

    private static ISocialService Social => Locator.Resolve<ISocialService>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void UserNameIsKeptAfterLogout()
    {
        var logins = new List<bool>();
        Social.LoginCompleted += logins.Add;
        Social.LogoutCompleted += () => _told.Add("out");
        Social.Login();
        Assert.Equal(["FBSocialService. Failed to login.", "FBSocialService. Error: No\nFBSocialService. Cancelled: True"], _game.World.Errors);
        _token = new("7", "secret-token");
        Social.Login();
        Assert.Equal([false, true], logins);
        Assert.Equal(("7", "Ann "), (Social.UserId, Social.UserName));
        Social.Logout();
        Assert.Empty(_told);
        _game.World.Run(0.1);
        Assert.Equal((1, null, "Ann "), (_told.Count, Social.UserId, Social.UserName));
        Assert.DoesNotContain(_game.World.Lines, line => line.Text.Contains("secret") || line.Text.Contains("Ann"));
    }

    [Fact]
    public void PublisherGetsKeysAndPurchasesButTheLogDoesNot()
    {
        PublisherParameters? started = null;
        Outside.Publisher = StandIn.For<IPublisherSdk>(("Start", call => started = (PublisherParameters)call[0]!), ("AddPurchase", call =>
        {
            _told.Add(((StoreProduct)call[0]!).Id);
            return null;
        }));
        PrivateSettings.Now = new() { HalyxAppId = "secret-id", HalyxAppSecret = "secret-key", WaymarkAppId = "secret-tracker", AttributionDevKey = "secret-dev" };
        Locator.Resolve<IHalyxService>();
        MessageRouter.Publish(new PurchasedProductMessage(new("set_1")));
        MessageRouter.Publish(new PurchasedProductMessage(ProductID: "set_1"));
        Assert.Equal(["set_1"], _told);
        Assert.Equal(("secret-id", "secret-key"), (started?.AppId, started?.AppSecret));
        Assert.DoesNotContain(_game.World.Lines, line => line.Text.Contains("secret"));
    }
}
