namespace Amberlyn.Engine;

/// <summary>Root node of a scene. Tasks and timed calls that run on it end with the scene.</summary>
public sealed class Scene : Node
{
    internal Scene(string name) : base(name) => IsRoot = true;
}

/// <summary>Loads and unloads scenes. The kernel's scene stays until the game ends; beside it there is one game scene at a time.</summary>
public static class Scenes
{
    private static readonly PerGame<List<Scene>> Loaded = new(() => []);
    private static readonly PerGame<Queue<Scene>> Leaving = new(() => []);

    private static readonly PerGame<Scene> Lasting = new(() => new Scene("Background"));

    /// <summary>Beginning of the path of every scene template in the catalogue.</summary>
    public const string Folder = "Assets/Scenes/";

    /// <summary>Scene for tasks that must survive a change of scene, such as requests to a server. It is never unloaded.</summary>
    public static Scene Background => Lasting.Value;

    /// <summary>Loaded scenes, the oldest first.</summary>
    public static IReadOnlyList<Scene> All => Loaded.Value;

    /// <summary>Newest of the loaded scenes.</summary>
    public static Scene Active => Loaded.Value[^1];

    public static Scene? Find(string name) => Loaded.Value.Find(scene => scene.Name == name);

    /// <summary>Adds a scene without any nodes, without waiting for the next frame.</summary>
    public static Scene Create(string name)
    {
        var scene = new Scene(name);
        Loaded.Value.Add(scene);
        return scene;
    }

    /// <summary>
    /// Adds a scene to those that are loaded and fills it with the children of its template. The first child is the scene's controller and
    /// wakes before the others. Returns in a later frame; throws if there is no such template.
    /// </summary>
    public static async Task<Scene> Load(string name)
    {
        World.Settings.Save();
        await Wait.Frame();
        var template = World.Content.Create(Folder + name) ?? throw new FileNotFoundException($"There is no scene '{name}'");
        var pictures = World.Content.Preload(template);
        if (!pictures.IsDone) await Wait.Until(() => pictures.IsDone);
        var scene = Create(name);
        scene.Children.AddRange(template.Children.ToArray());
        return scene;
    }

    /// <summary>Destroys a scene at the end of this frame, its controller first. Returns in the next frame.</summary>
    public static async Task Unload(Scene scene)
    {
        if (!scene.IsAlive) return;
        Leaving.Value.Enqueue(scene);
        await Wait.Until(() => !scene.IsAlive);
    }

    /// <summary>Returns the first active node with this tag; null if there is none.</summary>
    public static Node? FindTag(string tag)
    {
        foreach (var scene in Loaded.Value)
            if (FindTag(scene, tag) is { } found) return found;
        return null;
    }

    /// <summary>Returns all components of this class or interface on active nodes.</summary>
    public static IEnumerable<T> FindAll<T>() where T : class => Loaded.Value.ToArray().SelectMany(scene => scene.GetAll<T>());

    internal static Scene? NextLeaving() => Leaving.Value.TryDequeue(out var scene) ? scene : null;

    internal static void Forget(Scene scene) => Loaded.Value.Remove(scene);

    private static Node? FindTag(Node node, string tag)
    {
        if (!node.Active) return null;
        if (node.Tag == tag) return node;
        foreach (var child in node.Children)
            if (FindTag(child, tag) is { } found) return found;
        return null;
    }
}
