using Amberlyn.Data.Balance;
using Amberlyn.Level.Shop;

namespace Amberlyn.Level;

/// <content>Finds the entities that can take a product, and counts the copies of an entity.</content>
public static partial class GameUtility
{
    /// <summary>Returns all entities with this group and id that take products, sorted by index.</summary>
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

    /// <summary>Returns the first entity with this group and id that can take the product now; null if none can.</summary>
    /// <param name="index">Index of the only copy to ask; -1: ask all.</param>
    public static IConsumeEntity? GetTargetEntityForProduct(string group, string id, string productId, int index = -1) =>
        GetTargetEntities(group, id)
            .Find(target => (index == -1 || target.EntityComponent.Identity.Index == index) && target.CanConsume(productId));

    public static IConsumeEntity? GetTargetEntityWithProduct(string group, string id, string productId) =>
        GetTargetEntities(group, id).Find(target => target.Contains(productId));

    /// <summary>
    /// Returns how many copies of an entity the shop has. If the entity has a <see cref="EntityData.CountDependsOn"/>, this is the number of copies
    /// of that other entity.
    /// </summary>
    public static int GetEntityCount(EntityData data, EntityUpgradeData upgrade, string entityId, int segmentIndex = -1)
    {
        if (data.CountDependsOn is not { Length: > 0 } other) return upgrade.Count;
        var city = _gameInstance.CurrentCity;
        var level = _entitiesDataProvider.GetEntityUpgradeLevel(city, other, segmentIndex);
        return _entitiesDataProvider.GetEntityUpgradeData(city, other, level, segmentIndex)?.Count ?? 0;
    }
}
