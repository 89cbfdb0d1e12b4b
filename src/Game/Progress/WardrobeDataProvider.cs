using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

[RegisterSingleton(typeof(IWardrobeDataProvider))]
public sealed class WardrobeDataProvider : IWardrobeDataProvider
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static IEntitiesDataProvider _entitiesDataProvider = null!;

    public event Action<int>? FabricsChanged;

    public void FabricsAccrual(int value, bool save)
    {
        var collection = _playerSaves.Data.Common.WardrobeCollectionData;
        collection.Fabrics = Math.Max(0, collection.Fabrics + value);
        if (save) _playerSaves.SaveCommon();
        FabricsChanged?.Invoke(collection.Fabrics);
    }

    public string? GetGarmentSkinName(string garmentId, Garment garment)
    {
        if (garment.Kind == GarmentKind.Design) return garment.AttachmentId;
        try
        {
            // A garment of a shop that the player has never seen has no look.
            _entitiesDataProvider.GetEntityUpgradeLevel(garment.City, garment.EntityID, garment.Segment);
            return garment.AttachmentId;
        }
        catch (Exception error)
        {
            Log.Warning($"EntityID: {garment.EntityID}");
            Log.Exception(error, garmentId);
            return null;
        }
    }
}
