namespace Amberlyn.Data.Saves;

/// <summary>What the player must be told about the saves.</summary>
public enum SaveTrouble
{
    None,

    /// <summary>A file was damaged; its backup, one change older, took its place.</summary>
    LastChangeLost,

    /// <summary>A file and its backup were damaged; a part of the game begins anew.</summary>
    ProgressLost,

    /// <summary>The disk refuses: what is played now will be gone.</summary>
    NotSaving,
}

/// <summary>The files of the folder "Saves". A damaged one is never overwritten: it is set aside and its backup read.</summary>
internal sealed class SaveFiles
{
    public const string Folder = "Saves";

    private readonly HashSet<string> _untouchable = [];
    private readonly Dictionary<string, string> _written = [];
    private bool _deleted;

    public Observable<SaveTrouble> Trouble { get; } = new();

    /// <summary>None when there is no such save, or none that could be read.</summary>
    /// <param name="parse">Answers none for a text that is not what it should be.</param>
    public T? Read<T>(string name, Func<string, T?> parse) where T : class
    {
        var path = $"{Folder}/{name}";
        var damaged = false;
        while (World.Files.Exists(path))
        {
            if (World.Files.Read(path) is { } file && SaveCipher.Decrypt(file) is { } text && parse(text) is { } result)
            {
                if (damaged) Tell(SaveTrouble.LastChangeLost);
                return result;
            }
            damaged = true;
            Log.Error($"{name} is damaged");
            if (World.Files.SetAside(path) is not null) continue;
            _untouchable.Add(name);
            Tell(SaveTrouble.NotSaving);
            return null;
        }
        if (damaged) Tell(SaveTrouble.ProgressLost);
        return null;
    }

    public void Write(string name, string text)
    {
        // A text that stands there already would only push the older one out of the backup.
        if (_deleted || _written.GetValueOrDefault(name) == text) return;
        var saved = !_untouchable.Contains(name) && SaveCipher.Encrypt(text) is { } file && World.Files.Write($"{Folder}/{name}", file);
        if (saved) _written[name] = text;
        if (!saved) Tell(SaveTrouble.NotSaving);
        else if (Trouble.Value == SaveTrouble.NotSaving && _untouchable.Count == 0) Trouble.Value = SaveTrouble.None;
    }

    /// <summary>Keeps a text as another version of the game has written it.</summary>
    public void KeepVersion(string name, string text, int version) => Write($"{name}.version{version}", text);

    public void DeleteAll()
    {
        foreach (var name in World.Files.List(Folder)) World.Files.Delete($"{Folder}/{name}");
        _deleted = true;
    }

    private void Tell(SaveTrouble trouble)
    {
        if (trouble > Trouble.Value) Trouble.Value = trouble;
    }
}
