namespace Amberlyn.Engine;

/// <summary>
/// Everything the game shows or reads, by path ("UI/Forms/GamePause"). Behind a path stands a template written in C#, or a picture
/// file, which then answers as a node that shows it.
/// Files lie below "content": "Art/Level/lamp" is content/Art/Level/lamp.svg, "Assets/…" lies in content/Assets.
/// </summary>
public sealed class Catalogue
{
    private readonly Dictionary<string, Func<Node>> _templates = [];
    private readonly List<(PathPattern Pattern, Func<string[], Node?> Template)> _patterns = [];
    private readonly List<(PathPattern Pattern, Func<string[], string?> Picture)> _pictures = [];
    private readonly Dictionary<string, string?> _found = [];
    private readonly Dictionary<string, string?> _pictureOf = [];

    public Catalogue(string folder)
    {
        Folder = folder;
        Colours = new ColourTable(file => Require<Dictionary<string, Dictionary<string, string[]>>>(file));
        Pictures = new PictureFiles(Find, ShortName, Colours);
    }

    public string Folder { get; }

    internal PictureFiles Pictures { get; }

    internal ColourTable Colours { get; }

    public void Add(string path, Func<Node> template) => _templates.Add(path, template);

    /// <summary>
    /// A template for many paths, "Bundles/{0}/Game/Segment_{1}/Scene". It gets what stood in the places and may answer none.
    /// </summary>
    public void AddPattern(string pattern, Func<string[], Node?> template) => _patterns.Add((new PathPattern(pattern), template));

    /// <summary>Shows one picture file for many paths: "Bundles/{0}/Game/Segment_{1}/Bubble/{2}" may be "Art/Products/{2}".</summary>
    public void AddPictures(string pattern, string picture) => AddPictures(pattern, places => string.Format(picture, places));

    /// <summary>As above, by rule: it gets what stood in the places and may answer none.</summary>
    public void AddPictures(string pattern, Func<string[], string?> picture) => _pictures.Add((new PathPattern(pattern), picture));

    /// <summary>Whether a template or a picture stands behind the path.</summary>
    public bool Has(string path) => _templates.ContainsKey(path) || FindPicture(path) is not null || FromPattern(path) is not null;

    /// <summary>A new, sleeping node tree named after the path's end with "(Clone)"; none when nothing stands behind it.</summary>
    public Node? Create(string path)
    {
        var node = _templates.TryGetValue(path, out var template) ? template() : FromPattern(path);
        if (node is null && FindPicture(path) is { } picture) node = new Node { Components = { new Picture(picture) } };
        if (node is not null) node.Name = path[(path.LastIndexOf('/') + 1)..] + "(Clone)";
        return node;
    }

    /// <summary>
    /// As <see cref="Create"/>, for code that awaits its content. All content is here, so this is over within the call: two views
    /// asked for back to back both stand before the game goes on. Other threads begin to paint meanwhile.
    /// </summary>
    public Task<Node?> CreateAsync(string path)
    {
        var node = Create(path);
        if (node is not null) Preload(node);
        return Task.FromResult(node);
    }

    /// <summary>The key of the file behind a picture's key, maybe a path of <see cref="AddPictures(string, string)"/>; none without a file.</summary>
    public string? FindPicture(string path)
    {
        if (_found.TryGetValue(path, out var found)) return found;
        foreach (var (pattern, picture) in _pictures)
            if (pattern.Match(path) is { } places && picture(places) is { } key && !Pictures.Measure(key).IsMissing) return _found[path] = key;
        return _found[path] = Pictures.Measure(path).IsMissing ? null : path;
    }

    /// <summary>The key of the picture that the path's template shows at its root.</summary>
    public string? PictureOf(string path)
    {
        if (_pictureOf.TryGetValue(path, out var key)) return key;
        return _pictureOf[path] = FindPicture(path) ?? Create(path)?.GetAll<Picture>(withInactive: true).FirstOrDefault()?.Key;
    }

    /// <summary>Paints pictures in the background, by key. Without it they are painted when they are first shown.</summary>
    public Loading Preload(params IEnumerable<string> keys) =>
        PictureCache.Preload(() => keys.Select(key => PictureCache.Find(FindPicture(key) ?? key, 1)));

    /// <summary>Begins to paint a picture file that is soon shown in its own size, before anything else is.</summary>
    public void PaintAhead(string file) => PictureCache.Find(file, 1);

    /// <summary>Paints everything in the background that a tree will show.</summary>
    public Loading Preload(Node tree) => PictureCache.Preload(() =>
    {
        foreach (var figure in tree.GetAll<Figure>(withInactive: true)) figure.Prepare();
        return tree.GetAll<Picture>(withInactive: true).Select(static picture => picture.Cached).OfType<CachedPicture>();
    });

    /// <summary>Pictures are on their way into memory.</summary>
    public bool IsPainting => PictureCache.IsPainting;

    /// <summary>Takes over what is painted by now, as each drawn frame does.</summary>
    public void TakePictures() => PictureCache.Step();

    /// <summary>Between two scenes: frees the memory of all pictures once it is much. They come back when they are shown again.</summary>
    public void FreePictures() => PictureCache.Free();

    /// <summary>Measures of a picture; none, with a line in the log, when it is missing or broken.</summary>
    public PictureShape? Measure(string picture)
    {
        var entry = Pictures.Measure(FindPicture(picture) ?? picture);
        if (entry is { Problem: { } problem, Told: false }) Log.Error(problem);
        entry.Told = true;
        return entry.Shape;
    }

    /// <summary>The picture file behind a key, parsed; none when it is missing.</summary>
    public SvgFile? ReadPicture(string key) => Pictures.Read(FindPicture(key) ?? key);

    /// <summary>The text of a file, with its ending in the key; none when it is missing.</summary>
    public string? ReadText(string file) => Find(file) is { } path ? File.ReadAllText(path) : null;

    /// <summary>A JSON file by its key ("Assets/…/Levels.asset"), see <see cref="Json.ReadContent"/>; none when it is missing.</summary>
    public T? Read<T>(string key, Action<string>? onInvalidEntry = null) where T : class =>
        Find(key) is { } path ? Json.ReadContent<T>(File.ReadAllText(path), ShortName(path), onInvalidEntry) : null;

    /// <summary>As <see cref="Read"/>, for what the game cannot do without: a missing file fails.</summary>
    public T Require<T>(string key, Action<string>? onInvalidEntry = null) where T : class =>
        Read<T>(key, onInvalidEntry) ?? throw new ContentException(key, 0, "the file is missing");

    /// <summary>For messages, with slashes on every system: "content/Art/Level/lamp.svg".</summary>
    private string ShortName(string path) => Path.GetRelativePath(Path.Combine(Folder, ".."), path).Replace('\\', '/');

    private string? Find(string file)
    {
        var own = Path.Combine(Folder, file);
        return File.Exists(own) ? own : null;
    }

    private Node? FromPattern(string path)
    {
        foreach (var (pattern, template) in _patterns)
            if (pattern.Match(path) is { } places && template(places) is { } node) return node;
        return null;
    }
}
