using SkiaSharp;

namespace Amberlyn.Data;

public enum NetworkReachability { NotReachable, ReachableViaMobileNetwork, ReachableViaLocalNetwork }

public interface INetworkService : IService
{
    /// <summary>Whether the computer is connected to any network. It may still have no access to the internet.</summary>
    bool IsConnectedToInternet { get; }

    /// <summary>Checks the connection with a ping, if an address for it is set. Calls back once, after about five seconds at most.</summary>
    void CheckConnection(Action<NetworkReachability> onComplete);

    /// <summary>Downloads a picture. If that fails, logs an error and does not call back.</summary>
    void DownloadImage(string url, Action<SKImage>? onComplete);
}
