using Amberlyn.Data.Balance;
using Amberlyn.Data.Saves;

namespace Amberlyn.Progress;

/// <summary>
/// The garments of the game, those that the player has, and the fabrics that open the slots of a photo session. A garment has a
/// grade, counted from 0, and fame once it is crafted.
/// </summary>
public interface IWardrobeDataProvider : IService
{
    event Action<int>? FabricsChanged;

    IReadOnlyDictionary<string, Garment> EntireWardrobe { get; }

    WardrobeCollectionData CollectedWardrobe { get; }

    /// <summary>Gives a wardrobe that lacks parts what every player begins with.</summary>
    void InitializeData();

    /// <summary>The picture of the garment alone, or as the avatar wears it; none when it cannot be told.</summary>
    string? GetGarmentViewPath(Garment garment, bool skeleton);

    /// <summary>The avatar's skin that shows the garment; none when it cannot be told.</summary>
    string? GetGarmentSkinName(string garmentId, Garment garment);

    /// <summary>That of the first grade when the garment is not crafted.</summary>
    int GetGarmentBeauty(string garmentId);

    /// <summary>0 when the garment is not crafted.</summary>
    int GetGarmentBeauty(Garment garment);

    /// <summary>None for a record that is not the wardrobe's own.</summary>
    string? GetGarmentId(Garment garment);

    Garment? GetGarment(string garmentId);

    /// <summary>What the garment can reach.</summary>
    int GetGarmentFame(string garmentId);

    /// <summary>What the player's one has reached.</summary>
    int GetSavedGarmentFame(string garmentId);

    int GetGarmentGrade(Garment garment);

    int GetGarmentGrade(string garmentId);

    /// <summary>The player could craft something new.</summary>
    bool HasAnyRecipe { get; }

    /// <summary>Adds or takes; never below nothing.</summary>
    void FabricsAccrual(int value, bool save);

    /// <summary>Never below nothing.</summary>
    void FabricsSpend(int value, bool save);

    /// <summary>The beauty of all that the avatar wears.</summary>
    int GetEquippedClothBasicScore();
}
