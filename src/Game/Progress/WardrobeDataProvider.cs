namespace Amberlyn.Progress;

[RegisterSingleton(typeof(IWardrobeDataProvider))]
public sealed class WardrobeDataProvider : IWardrobeDataProvider
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    public event Action<int>? FabricsChanged;

    public void FabricsAccrual(int value, bool save)
    {
        var collection = _playerSaves.Data.Common.WardrobeCollectionData;
        collection.Fabrics = Math.Max(0, collection.Fabrics + value);
        if (save) _playerSaves.SaveCommon();
        FabricsChanged?.Invoke(collection.Fabrics);
    }
}
