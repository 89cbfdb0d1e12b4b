using Amberlyn.Data.Balance;
using Amberlyn.Level.Effects;

namespace Amberlyn.Level.Shop;

/// <content>Hints: whoever could make what is missing hops.</content>
public sealed partial class GameSceneSystem
{
    /// <summary>For an order of a customer.</summary>
    public void ShowOrderTipChain(string orderId)
    {
        if (_entitiesDataProvider.GetOrderTipData(City, orderId, Segment) is { } tip)
            Ping([.. FindHolders(tip, static step => step.WorkTargetIgnoredBlockers).Distinct()]);
    }

    /// <summary>For a product that nobody can take now.</summary>
    public void ShowEntityTipChain(string tipEntityId)
    {
        if (_entitiesDataProvider.GetEntityTipData(City, tipEntityId, Segment) is { } tip) Ping([.. FindHolders(tip)]);
    }

    /// <summary>For a steamed product that nobody can take now.</summary>
    public void ShowReworkEntityTipChain(SceneEntity reworkEntity, string product)
    {
        Log.Info($"<color=green>ShowReworkEntityTipChain</color>: reworkEntity={reworkEntity}; product={product}");
        if (string.IsNullOrEmpty(product)) return;
        var tip = _entitiesDataProvider.GetWorkingTipData(City, reworkEntity.Identity.Id, Segment)?.GetValueOrDefault(product);
        var isHelpless = tip is null || IsEntitiesBlocked(tip.FinalTarget, tip.OrderBlockers);
        SceneEntity[] found = isHelpless ? [] : [.. FindHolders(tip!, withPlaced: true)];
        if (found.Length > 0) Ping(found);
        else GameAnimations.PingObjects(reworkEntity.TargetGroup, reworkEntity.TargetId);
    }

    /// <summary>A pile that is ready hops itself.</summary>
    private void ShowTip(OrderItemPointerDownMessage message)
    {
        var group = _levelDataProvider.GetOrderData(City, message.OrderId)?.Group;
        if (DummyEntities.Exists(dummy => dummy.Data.Group == group && dummy.OrderId == message.OrderId))
            MessageRouter.Publish(new ShowTipOrderMessage(message.OrderId));
        else ShowOrderTipChain(message.OrderId);
    }

    /// <summary>Who makes or works on each product of a tip.</summary>
    /// <param name="ignored">Blockers that don't count where the product is worked on.</param>
    /// <param name="withPlaced">Also for products that already are where they belong.</param>
    private static IEnumerable<SceneEntity> FindHolders(
        OrderTipData tip, Func<OrderTipEntityData, IEnumerable<string>>? ignored = null, bool withPlaced = false)
    {
        foreach (var (entityId, step) in tip.EntitiesChain)
        {
            string[] blockers = [.. tip.OrderBlockers, .. step.Blockers];
            if (!withPlaced && FindWith(tip.FinalTarget, step.Product, blockers) is { IsDummy: true }) continue;
            string[] left = ignored is null ? blockers : [.. blockers.Except(ignored(step))];
            var holder = step.WorkTarget == "" ? null : FindWith(step.WorkTarget, step.Product, left);
            holder ??= FindWith(entityId, step.Product, blockers);
            if (holder is not null && !IsHalfReady(holder, tip)) yield return holder;
        }
    }

    /// <summary>Passed on now, it would lack what the order still needs there.</summary>
    private static bool IsHalfReady(SceneEntity holder, OrderTipData tip) => holder is { IsDummy: true, HasTarget: true }
        && tip.EntitiesChain.Values.Any(step => step.WorkTarget == holder.Identity.Id && !holder.Products.Contains(step.Product));

    /// <summary>The first copy that offers the product; not a mannequin that holds something in its way.</summary>
    private static SceneEntity? FindWith(string entityId, string product, IReadOnlyCollection<string> blockers) =>
        EntitiesOf(entityId).FirstOrDefault(entity => entity.AvailableProducts.Contains(product) && !IsBlocked(entity, blockers));

    /// <summary>On every copy lies something in the way.</summary>
    private static bool IsEntitiesBlocked(string entityId, IReadOnlyCollection<string> blockers) =>
        EntitiesOf(entityId).Where(static entity => entity.IsRegistered).All(entity => IsBlocked(entity, blockers));

    private static bool IsBlocked(SceneEntity entity, IReadOnlyCollection<string> blockers) =>
        entity.IsDummy && entity.AvailableProducts.Any(blockers.Contains);

    private static IEnumerable<SceneEntity> EntitiesOf(string id) =>
        (IdentityManager.GetIdentities(SceneEntity.Group, id) ?? []).Select(static identity => identity.Node)
            .EnumerateComponentAs<SceneEntity>();

    private static void Ping(SceneEntity[] found)
    {
        if (found.Length == 1) GameAnimations.PingObjects(found[0].Node, delay: 0, pingCount: 2);
        else if (found.Length > 1) GameAnimations.PingObjects(found, simultaneously: false, delay: 0, pingCount: 1);
    }
}
