namespace Amberlyn.Level.Shop;

/// <content>Finds the targets of an entity, which get its products, and the targets of these targets.</content>
public abstract partial class SceneEntity
{
    public bool HasTarget => !string.IsNullOrWhiteSpace(TargetGroup) && !string.IsNullOrWhiteSpace(TargetId);

    public List<SceneEntity> GetTargetEntities()
    {
        if (!HasTarget) return [];
        var targets = (IdentityManager.GetIdentities(TargetGroup, TargetId) ?? []).Select(static identity => identity.Node)
            .EnumerateComponentAs<SceneEntity>().ToList();
        Log.Info("<color=green><b>GetTargetEntity</b></color>: " +
            $"_targetGroup={TargetGroup} _targetId={TargetId} targetEntities={string.Join(", ", targets)}");
        return targets;
    }

    /// <summary>
    /// Returns several lists: the targets of this entity, then the targets of the first entity in that list, and so on. Nothing uses it yet.
    /// </summary>
    public List<List<SceneEntity>> GetTargetEntitiesChain() => ChainOfTargets(static _ => false);

    /// <summary>Like <see cref="GetTargetEntitiesChain"/>, but ends with the first mannequin. Nothing uses it yet.</summary>
    public List<List<SceneEntity>> GetTargetProductChain() => ChainOfTargets(static entity => entity.IsDummy);

    private List<List<SceneEntity>> ChainOfTargets(Func<SceneEntity, bool> isLast)
    {
        var chain = new List<List<SceneEntity>>();
        for (var targets = GetTargetEntities(); targets.Count > 0; targets = targets[0].GetTargetEntities())
        {
            chain.Add(targets);
            if (isLast(targets[0])) break;
        }
        return chain;
    }
}
