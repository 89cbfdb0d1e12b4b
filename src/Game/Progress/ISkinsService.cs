using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>Holds the skins that the player has chosen for the items of the current city. Segment -1 means the current one.</summary>
public interface ISkinsService : IService
{
    /// <summary>Returns the items whose skin can be chosen.</summary>
    IReadOnlyList<string> GetItems(int segmentIndex = -1);

    IReadOnlyList<string> GetSkins(string itemId, int segmentIndex = -1);

    /// <summary>
    /// Returns an item's chosen skin, or else its first. Without skins: null, or with <paramref name="itemIdAsFallback"/> its own
    /// id.
    /// </summary>
    string? GetUsedSkin(string itemId, bool itemIdAsFallback = false, int segmentIndex = -1);

    string? GetDefaultSkin(string itemId, int segmentIndex = -1);

    void UseSkin(string itemId, string skinId, int segmentIndex = -1);

    ItemAnimationData? GetItemAnimationData(string itemId);
}
