using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Nodes that come and go often are parked instead of destroyed.</summary>
public static class Pool
{
    public static T Spawn<T>(string template, Vector2 position, float rotation, Node parent) where T : class => throw new NotImplementedException();

    public static void Despawn(Node node, float seconds = 0) => throw new NotImplementedException();

    public static bool IsSpawned(Node node) => throw new NotImplementedException();
}
