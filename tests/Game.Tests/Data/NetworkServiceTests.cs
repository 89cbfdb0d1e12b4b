using Amberlyn.Data;

namespace Amberlyn.Tests.Data;

public sealed class NetworkServiceTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void AnUnansweredPingMeansNoConnection()
    {
        PrivateSettings.Now = new() { PingIp = "nobody.invalid" };
        World.Clock.Scale = 0;
        var answers = new List<NetworkReachability>();
        new NetworkService().CheckConnection(answers.Add);
        _world.Run(5.5);
        Assert.Equal([NetworkReachability.NotReachable], answers);
    }

    [Fact]
    public void PicturesAreDownloadedAndErrorsLogged()
    {
        // A picture with one row of eight black and white pixels, whose bytes are also valid text.
        using var server = new LoopbackServer(path => path == "/picture" ? (200, "\0\0\b\u0001U") : (404, "nobody"));
        var widths = new List<int>();
        new NetworkService().DownloadImage($"{server.Url}/nobody", image => widths.Add(image.Width));
        new NetworkService().DownloadImage($"{server.Url}/picture", image => widths.Add(image.Width));
        _world.RunUntil(() => widths.Count > 0 && _world.Errors.Any());
        Assert.Equal([8], widths);
        Assert.Contains("404", Assert.Single(_world.Errors), StringComparison.Ordinal);
    }
}
