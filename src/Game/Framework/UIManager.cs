namespace Amberlyn.Framework;

/// <summary>Makes windows by name and keeps them for the next scene that asks for them.</summary>
public static class UIManager
{
    /// <summary>Where the templates of windows stand in the catalogue.</summary>
    public const string Folder = "UI/Forms/";

    private static readonly PerGame<Registry> Now = new(() => new Registry());

    /// <summary>A destroyed form is only hidden, and handed out again under its name.</summary>
    public static bool UseCache { get => Now.Value.UseCache; set => Now.Value.UseCache = value; }

    /// <summary>Finds the canvas. Before, there are no forms.</summary>
    public static void Initialize() => Now.Value.Behaviour = Scenes.FindAll<UIBehaviour>().FirstOrDefault();

    public static UiNode? GetContainer(string containerName = "") => Now.Value.Behaviour?.GetContainer(containerName);

    /// <summary>
    /// A closed form, the last of its container (<see cref="FormLayerNames"/>; empty: the default one).
    /// None without template or container.
    /// </summary>
    public static Form? CreateForm(string formName, string containerName = "")
    {
        var registry = Now.Value;
        if (registry.UseCache && registry.Cache.TryGetValue(formName, out var cached) && cached.IsAlive) return cached;
        if (GetContainer(containerName) is not { } container || CreateForm(formName, container) is not { } form) return null;
        return registry.Cache[formName] = form;
    }

    /// <summary>A new form of its own below any node.</summary>
    public static Form? CreateForm(string formName, Node parent)
    {
        if (World.Content.Create(Folder + formName) is not { } node) return null;
        Now.Value.Sweep();
        node.Name = formName;
        node.With(new Identity("UI_Form", formName));
        // Woken once, so that its parts know each other, then closed.
        parent.Add(node);
        node.Active = false;
        var form = node.Get<Form>();
        if (form is not null) Now.Value.Forms.Add(form);
        return form;
    }

    public static T? CreateForm<T>(string formName, string containerName = "") where T : Form => CreateForm(formName, containerName) as T;

    public static T? CreateForm<T>(string formName, Node parent) where T : Form => CreateForm(formName, parent) as T;

    public static bool IsFormCached(Form form) => Now.Value.Cache.ContainsValue(form);

    public static void Destroy()
    {
        foreach (var form in Now.Value.Forms.Where(form => form.IsAlive).ToArray()) form.Destroy();
        Now.Value.Forms.Clear();
    }

    private sealed class Registry
    {
        public readonly List<Form> Forms = [];
        public readonly Dictionary<string, Form> Cache = [];
        public UIBehaviour? Behaviour;
        public bool UseCache;

        /// <summary>A destroyed form would keep its whole old scene.</summary>
        public void Sweep()
        {
            Forms.RemoveAll(static form => !form.IsAlive);
            foreach (var (name, form) in Cache)
                if (!form.IsAlive) Cache.Remove(name);
        }
    }
}
