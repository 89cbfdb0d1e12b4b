namespace Amberlyn.Progress;

/// <summary>Fabrics, from which garments are made.</summary>
public interface IWardrobeDataProvider : IService
{
    event Action<int>? FabricsChanged;

    /// <summary>Adds or takes; never below nothing.</summary>
    void FabricsAccrual(int value, bool save);
}
