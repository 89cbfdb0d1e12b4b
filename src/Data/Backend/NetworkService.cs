using System.Net.NetworkInformation;
using SkiaSharp;

namespace Amberlyn.Data;

[RegisterSingleton(typeof(INetworkService))]
public sealed class NetworkService : INetworkService
{
    private static readonly PerGame<HttpClient> Http = new(() => Web.Connect());

    public bool IsConnectedToInternet => Reachability != NetworkReachability.NotReachable;

    // Never returns ReachableViaMobileNetwork: computers cannot tell a mobile network from others.
    private static NetworkReachability Reachability =>
        NetworkInterface.GetIsNetworkAvailable() ? NetworkReachability.ReachableViaLocalNetwork : NetworkReachability.NotReachable;

    public void CheckConnection(Action<NetworkReachability> onComplete)
    {
        var reachability = Reachability;
        var target = PrivateSettings.Now.PingIp;
        if (reachability == NetworkReachability.NotReachable || target == "") onComplete(reachability);
        else Scenes.Background.Run(async () => onComplete(await Ping(target) ? reachability : NetworkReachability.NotReachable));
    }

    public void DownloadImage(string url, Action<SKImage>? onComplete) => Scenes.Background.Run(async () =>
    {
        try
        {
            var bytes = await Http.Value.GetByteArrayAsync(url);
            var image = SKImage.FromEncodedData(bytes) ?? throw new InvalidDataException("it is no picture");
            onComplete?.Invoke(image);
        }
        catch (Exception error) when (error is HttpRequestException or TaskCanceledException or InvalidDataException)
        {
            Log.Error($"Cannot download a picture: {error.Message}");
        }
    });

    private static async Task<bool> Ping(string target)
    {
        using var ping = new Ping();
        var answer = ping.SendPingAsync(target);
        var end = World.Clock.RealTime + Consts.Network.PingTimeout;
        // Treat a failed ping like one without an answer, and wait until the time is over.
        await Wait.Until(() => answer is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success } || World.Clock.RealTime > end);
        return World.Clock.RealTime <= end;
    }
}
