using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>What the player's wardrobe holds, and the fabrics from which garments are made.</summary>
public interface IWardrobeDataProvider : IService
{
    event Action<int>? FabricsChanged;

    /// <summary>Adds or takes; never below nothing.</summary>
    void FabricsAccrual(int value, bool save);

    /// <summary>The avatar's skin that shows the garment; none when it cannot be told.</summary>
    string? GetGarmentSkinName(string garmentId, Garment garment);
}
