namespace Amberlyn.Engine;

/// <summary>The root of one scene; tasks and timed calls that belong to the scene run on it.</summary>
public sealed class Scene : Node
{
    internal Scene(string name) : base(name) => IsRoot = true;
}

/// <summary>Loads and unloads scenes. The kernel's stays for the whole run, beside one game scene.</summary>
public static class Scenes
{
    private static readonly PerGame<List<Scene>> Loaded = new(() => []);
    private static readonly PerGame<Queue<Scene>> Leaving = new(() => []);

    private static readonly PerGame<Scene> Lasting = new(() => new Scene("Background"));

    /// <summary>Where the templates of scenes stand in the catalogue.</summary>
    public const string Folder = "Assets/Scenes/";

    /// <summary>Runs what no change of scene may cut off, such as a request to a server. It is there before all others and never unloaded.</summary>
    public static Scene Background => Lasting.Value;

    /// <summary>Loaded scenes, oldest first.</summary>
    public static IReadOnlyList<Scene> All => Loaded.Value;

    /// <summary>The one loaded last.</summary>
    public static Scene Active => Loaded.Value[^1];

    public static Scene? Find(string name) => Loaded.Value.Find(scene => scene.Name == name);

    /// <summary>An empty scene, at once.</summary>
    public static Scene Create(string name)
    {
        var scene = new Scene(name);
        Loaded.Value.Add(scene);
        return scene;
    }

    /// <summary>
    /// Adds a scene beside those that are loaded. The children of its template become its roots, the first one being the scene's
    /// controller: it wakes before the others do. Over in a later frame; fails when there is no such template.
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

    /// <summary>At the end of this frame the controller ends while its scene still stands, then everything else. Over in the next frame.</summary>
    public static async Task Unload(Scene scene)
    {
        if (!scene.IsAlive) return;
        Leaving.Value.Enqueue(scene);
        await Wait.Until(() => !scene.IsAlive);
    }

    /// <summary>The first active node with this tag.</summary>
    public static Node? FindTag(string tag)
    {
        foreach (var scene in Loaded.Value)
            if (FindTag(scene, tag) is { } found) return found;
        return null;
    }

    /// <summary>All components of this kind on active nodes.</summary>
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
