using Amberlyn.Level.Shop;

namespace Amberlyn.Level.Effects;

/// <summary>Short answers to what the player does: products fly, things hop to be noticed.</summary>
public static class GameAnimations
{
    public static void ItemToOrder(Node itemView, Node orderIcon) => RemoveOrderIcon(orderIcon);

    public static void RemoveOrderIcon(Node orderIcon)
    {
        if (!orderIcon.IsAlive) return;
        orderIcon.Destroy();
        MessageRouter.Publish(new OrderIconRemovedMessage(orderIcon.GetHashCode()));
    }

    public static void ItemToTrash(Node itemView, Node trashView, Action completeCallback) => Scenes.Active.After(0.5f, completeCallback);

    /// <summary>What lies on all of this name.</summary>
    public static void PingObjects(string targetGroup, string targetId) { }

    public static void PingObjects(IEnumerable<Node> objects, bool simultaneously, float delay, int pingCount) { }

    public static void PingObjects(IEnumerable<SceneEntity> objects, bool simultaneously, float delay, int pingCount) { }

    public static void PingObjects(Node parentObject, float delay, int pingCount) { }
}
