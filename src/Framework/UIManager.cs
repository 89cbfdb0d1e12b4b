namespace Amberlyn.Framework;

/// <summary>Creates windows by their names and keeps them for later scenes.</summary>
public static class UIManager
{
    /// <summary>Path of the windows' templates.</summary>
    public const string Folder = "UI/Forms/";

    private static readonly PerGame<Registry> Now = new(() => new Registry());

    /// <summary>Whether <see cref="Form.Destroy"/> only hides a form, so that <c>CreateForm</c> can return it again.</summary>
    public static bool UseCache { get => Now.Value.UseCache; set => Now.Value.UseCache = value; }

    /// <summary>Finds the canvas. Until then, forms can only be created below a node that the caller names.</summary>
    public static void Initialize() => Now.Value.Behaviour = Scenes.FindAll<UIBehaviour>().FirstOrDefault();

    public static UiNode? GetContainer(string containerName = "") => Now.Value.Behaviour?.GetContainer(containerName);

    /// <summary>
    /// Returns the cached form, which may be open, or creates a closed one. Returns null if the template or the container is missing.
    /// <paramref name="containerName"/> is one of <see cref="FormLayerNames"/>; empty for the default one.
    /// </summary>
    public static Form? CreateForm(string formName, string containerName = "")
    {
        var registry = Now.Value;
        if (registry.UseCache && registry.Cache.TryGetValue(formName, out var cached) && cached.IsAlive) return cached;
        if (GetContainer(containerName) is not { } container || CreateForm(formName, container) is not { } form) return null;
        return registry.Cache[formName] = form;
    }

    /// <summary>Creates a closed form below any node, without the cache.</summary>
    public static Form? CreateForm(string formName, Node parent)
    {
        if (World.Content.Create(Folder + formName) is not { } node) return null;
        Now.Value.Sweep();
        node.Name = formName;
        node.With(new Identity("UI_Form", formName));
        // Activate the form once, so that its parts wake and find each other.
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

        /// <summary>Forgets destroyed forms, which would keep their whole old scene in memory.</summary>
        public void Sweep()
        {
            Forms.RemoveAll(static form => !form.IsAlive);
            foreach (var (name, form) in Cache)
                if (!form.IsAlive) Cache.Remove(name);
        }
    }
}
