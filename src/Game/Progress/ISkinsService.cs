namespace Amberlyn.Progress;

/// <summary>Which look of a thing or product the player has chosen. Segment -1 is the current one.</summary>
public interface ISkinsService : IService
{
    /// <summary>The skin in use, else the item's first one; with the flag, the item's own id when it has none.</summary>
    string? GetUsedSkin(string itemId, bool itemIdAsFallback, int segmentIndex = -1);
}
