namespace Amberlyn.Engine;

/// <summary>
/// Everything the game shows or reads, by path ("UI/Forms/GamePause"). Behind a path stands a template written in C#, or a file
/// below "content": a picture without a template answers as a node that shows it.
/// </summary>
public sealed class Catalogue(string folder)
{
    private readonly Dictionary<string, Func<Node>> _templates = [];

    public string Folder { get; } = folder;

    public void Add(string path, Func<Node> template) => _templates.Add(path, template);

    /// <summary>Whether a template or a picture stands behind the path.</summary>
    public bool Has(string path) => throw new NotImplementedException();

    /// <summary>A new, sleeping node tree named after the path's end with "(Clone)"; none when nothing stands behind it.</summary>
    public Node? Create(string path) => _templates.TryGetValue(path, out var template) ? template() : null;

    /// <summary>The key of the picture that the path's template shows at its root.</summary>
    public string? PictureOf(string path) => throw new NotImplementedException();

    /// <summary>The text of a file below "content"; none when it is missing.</summary>
    public string? ReadText(string file) => throw new NotImplementedException();

    /// <summary>A JSON file by its key ("Assets/…/Levels.asset"). Unknown fields are logged with file and line; one that cannot be read fails with both.</summary>
    public T? Read<T>(string key) where T : class => throw new NotImplementedException();

    /// <summary>The picture file behind a key, parsed once; none when it is missing.</summary>
    public SvgFile? ReadPicture(string key) => throw new NotImplementedException();
}
