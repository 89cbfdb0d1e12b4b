using SkiaSharp;

namespace Amberlyn.Data;

public enum NetworkReachability { NotReachable, ReachableViaMobileNetwork, ReachableViaLocalNetwork }

public interface INetworkService : IService
{
    /// <summary>Whether the computer has a network at all; nothing is sent.</summary>
    bool IsConnectedToInternet { get; }

    /// <summary>Really tries; answers once, within about five seconds.</summary>
    void CheckConnection(Action<NetworkReachability> onComplete);

    /// <summary>A download that fails is logged and never answers.</summary>
    void DownloadImage(string url, Action<SKImage>? onComplete);
}
