using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>The photo sessions come in the order of the data; the current one is the first that is not completed.</summary>
public interface IPhotosessionsDataProvider : IService
{
    PhotosessionsData Data { get; }

    Photosession? GetPhotosessionData(string sessionId);

    /// <summary>The next session begins with an empty wardrobe.</summary>
    void CompletePhotosession(string sessionId);

    bool IsPhotosessionCompleted(string sessionId);

    /// <summary>Empty when all are completed.</summary>
    string GetCurrentPhotosessionId();

    bool IsAnyPhotosessionComplete();

    Photosession? GetCurrentPhotosessionData();

    int GetPhotosessionsCount();

    /// <summary>For developers: makes the session with this number, from 1, the current one and enters the lobby.</summary>
    void SetPhotosession(int sessionNumber);

    IReadOnlyList<string> GetClothesByType(string sessionId, GarmentType type);

    IReadOnlyDictionary<GarmentType, IReadOnlyList<string>> GetClothes(string sessionId);

    /// <summary>The player has opened every slot that the current session asks for.</summary>
    bool IsPhotosessionUnlocked();
}
