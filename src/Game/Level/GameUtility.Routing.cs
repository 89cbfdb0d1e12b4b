using Amberlyn.Data.Balance;
using Amberlyn.Level.Shop;

namespace Amberlyn.Level;

/// <content>Who can take a product, and how many of a thing there are.</content>
public static partial class GameUtility
{
    /// <summary>Everybody of this name on whom products can be put, by index.</summary>
    public static List<IConsumeEntity> GetTargetEntities(string group, string id)
    {
        var targets = new List<IConsumeEntity>();
        foreach (var identity in (IdentityManager.GetIdentities(group, id) ?? []).OrderBy(static identity => identity.Index))
        {
            if (identity.Node.Get<IConsumeEntity>() is { } target) targets.Add(target);
            else Log.Warning($"Does not implement interface IConsumeEntity: {identity}");
        }
        return targets;
    }

    /// <summary>The first of them that takes the product now; with an index, only that one is asked.</summary>
    public static IConsumeEntity? GetTargetEntityForProduct(string group, string id, string productId, int index = -1) =>
        GetTargetEntities(group, id)
            .Find(target => (index == -1 || target.EntityComponent.Identity.Index == index) && target.CanConsume(productId));

    public static IConsumeEntity? GetTargetEntityWithProduct(string group, string id, string productId) =>
        GetTargetEntities(group, id).Find(target => target.Contains(productId));

    /// <summary>Copies of an entity in the shop: its own number, or that of the thing that it depends on.</summary>
    public static int GetEntityCount(EntityData data, EntityUpgradeData upgrade, string entityId, int segmentIndex = -1)
    {
        if (data.CountDependsOn is not { Length: > 0 } other) return upgrade.Count;
        var city = _gameInstance.CurrentCity;
        var level = _entitiesDataProvider.GetEntityUpgradeLevel(city, other, segmentIndex);
        return _entitiesDataProvider.GetEntityUpgradeData(city, other, level, segmentIndex)?.Count ?? 0;
    }
}
