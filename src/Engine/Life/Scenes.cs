namespace Amberlyn.Engine;

/// <summary>The root of one scene and the owner of its tasks and timed calls (<see cref="Jobs"/>).</summary>
public sealed class Scene : Node
{
    internal Scene(string name) : base(name) => IsRoot = true;
}

/// <summary>Loads and unloads scenes. The kernel's stays for the whole run, beside one game scene.</summary>
public static class Scenes
{
    private static readonly PerGame<List<Scene>> Loaded = new(() => []);

    /// <summary>Loaded scenes, oldest first.</summary>
    public static IReadOnlyList<Scene> All => Loaded.Value;

    /// <summary>The one loaded last: a node created without a parent becomes a root of it.</summary>
    public static Scene Active => Loaded.Value[^1];

    public static Scene? Find(string name) => Loaded.Value.Find(scene => scene.Name == name);

    /// <summary>An empty scene, at once.</summary>
    public static Scene Create(string name)
    {
        var scene = new Scene(name);
        Loaded.Value.Add(scene);
        return scene;
    }

    /// <summary>Carries out what was asked to be unloaded in this frame.</summary>
    internal static void CarryOut() { }
}
