using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>Which look the items of the current city have. Segment -1 is the current one.</summary>
public interface ISkinsService : IService
{
    /// <summary>The items that have looks to choose from.</summary>
    IReadOnlyList<string> GetItems(int segmentIndex = -1);

    IReadOnlyList<string> GetSkins(string itemId, int segmentIndex = -1);

    /// <summary>The skin in use, else the item's first one; with the flag, the item's own id when it has none.</summary>
    string? GetUsedSkin(string itemId, bool itemIdAsFallback = false, int segmentIndex = -1);

    string? GetDefaultSkin(string itemId, int segmentIndex = -1);

    void UseSkin(string itemId, string skinId, int segmentIndex = -1);

    ItemAnimationData? GetItemAnimationData(string itemId);
}
