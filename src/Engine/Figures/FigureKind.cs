namespace Amberlyn.Engine;

/// <summary>All that figures of one name share: files, skeletons and movements, read once in a game.</summary>
internal sealed class FigureKind
{
    private static readonly PerGame<Dictionary<string, FigureKind>> Kinds = new(() => []);

    private readonly FigureFile _file;
    private readonly Dictionary<string, SvgFile?> _pictures = [];
    private readonly Dictionary<SvgFile, Skeleton> _skeletons = [];
    private readonly Dictionary<(string, Skeleton), Motion?> _motions = [];

    private FigureKind(string name)
    {
        _file = FigureFile.Read(name);
        People = _file.People is null ? [] : World.Content.Require<Dictionary<string, Person>>($"Figures/{_file.People}.json");
        Folder = _file.Picture[..(_file.Picture.LastIndexOf('/') + 1)];
    }

    public Dictionary<string, Person> People { get; }

    /// <summary>Where the pictures of all parts lie, with the closing slash.</summary>
    public string Folder { get; }

    public string Body => _file.Picture[Folder.Length..];

    public float Blend => _file.Blend;

    public IReadOnlyDictionary<string, string[]> Skins => _file.Skins;

    public IEnumerable<string> Clips => _file.Clips.Keys;

    public static FigureKind Get(string name) => Kinds.Value.TryGetValue(name, out var kind) ? kind : Kinds.Value[name] = new FigureKind(name);

    /// <summary>A part's picture, or none: what has no view from behind shows nothing there, unless it says that it is the same.</summary>
    public SvgFile? Picture(string part, bool back = false)
    {
        var front = Read(part);
        return !back ? front : Read(part + "-back") ?? (front?.Data.GetValueOrDefault("back") == "same" ? front : null);
    }

    public Skeleton Skeleton(SvgFile body) => _skeletons.TryGetValue(body, out var known) ? known : _skeletons[body] = new Skeleton(body);

    /// <summary>"NAME@back" replaces a clip on figures seen from behind.</summary>
    public Motion? Motion(string clip, Skeleton skeleton, bool back)
    {
        if (back && _file.Clips.ContainsKey(clip + "@back")) clip += "@back";
        if (_motions.TryGetValue((clip, skeleton), out var known)) return known;
        var file = _file.Clips.GetValueOrDefault(clip);
        if (file?.Same is { } same) file = _file.Clips[same];
        return _motions[(clip, skeleton)] = file is null ? null : new Motion(file, skeleton);
    }

    /// <summary>Kept for as long as the game runs: people come and go all the time.</summary>
    private SvgFile? Read(string part) =>
        _pictures.TryGetValue(part, out var known) ? known : _pictures[part] = World.Content.ReadPicture(Folder + part);
}
