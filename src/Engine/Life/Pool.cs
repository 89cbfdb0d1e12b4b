using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Nodes that come and go often are parked below their scene instead of destroyed.</summary>
public static class Pool
{
    private static readonly PerGame<Dictionary<Node, Entry>> Entries = new(() => []);

    private sealed class Entry
    {
        public required string Template;
        public required Vector2 Scale;
        public required Scene Scene;
        public bool Spawned;
    }

    /// <summary>
    /// A parked instance of the template, or a new one, placed and then switched on. None when the
    /// template or the component is missing.
    /// </summary>
    public static T? Spawn<T>(string template, Vector2 position, float rotation, Node parent) where T : class
    {
        var scene = SceneOf(parent);
        var (node, entry) = Entries.Value.FirstOrDefault(pair => !pair.Value.Spawned && pair.Value.Template == template && pair.Value.Scene == scene);
        if (node is null)
        {
            node = World.Content.Create(template);
            if (node is null) return null;
            entry = new Entry { Template = template, Scale = node.Scale, Scene = scene };
            node.Active = false;
            Entries.Value.Add(node, entry);
        }
        entry.Spawned = true;
        parent.Children.Add(node);
        node.Position = position;
        node.Rotation = rotation;
        node.Scale = entry.Scale;
        node.Active = true;
        return node.Get<T>();
    }

    /// <summary>Parks a spawned node at once, or after some seconds of game time; any other node stays as it is.</summary>
    public static void Despawn(Node node, float seconds = 0)
    {
        if (!IsSpawned(node)) return;
        var entry = Entries.Value[node];
        if (seconds > 0)
        {
            // Its own call: it ends with this life.
            node.After(seconds, () => Despawn(node));
            return;
        }
        entry.Spawned = false;
        // It may have been moved, and where it came from be gone.
        entry.Scene = SceneOf(node);
        node.Active = false;
        Tweens.KillBelow(node);
        entry.Scene.Children.Add(node);
    }

    public static bool IsSpawned(Node node) => Entries.Value.TryGetValue(node, out var entry) && entry.Spawned && node.IsAlive;

    internal static void Forget(Node destroyed) => Entries.Value.Remove(destroyed);

    private static Scene SceneOf(Node node)
    {
        while (node.Parent is not null) node = node.Parent;
        return node as Scene ?? throw new InvalidOperationException($"{node.Path} stands in no scene");
    }
}
