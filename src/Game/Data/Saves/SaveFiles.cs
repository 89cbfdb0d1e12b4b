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

    /// <summary>For how many seconds a slow disk may hold the game, at most.</summary>
    private const double MaxWaitSeconds = 0.25;

    /// <summary>What each file holds, or will as soon as the disk has taken it.</summary>
    private readonly Dictionary<string, string> _texts = [];

    /// <summary>What is still to be written.</summary>
    private readonly OrderedDictionary<string, Func<string>> _due = [];
    private readonly HashSet<string> _untouchable = [];

    /// <summary>What the disk does not have yet.</summary>
    private readonly HashSet<string> _refused = [];
    private Job? _frameEnd;
    private bool _deleted;

    public SaveFiles() => World.Files.Finishing += WriteDue;

    public Observable<SaveTrouble> Trouble { get; } = new();

    /// <summary>None when there is no such save, or none that could be read.</summary>
    /// <param name="parse">Answers none for a text that is not what it should be.</param>
    public T? Read<T>(string name, Func<string, T?> parse) where T : class
    {
        if ((_due.GetValueOrDefault(name)?.Invoke() ?? _texts.GetValueOrDefault(name)) is { } known) return parse(known);
        var path = $"{Folder}/{name}";
        var damaged = false;
        while (World.Files.Exists(path))
        {
            if (World.Files.Read(path) is { } file && SaveCipher.Decrypt(file) is { } text && parse(text) is { } result)
            {
                if (damaged) Tell(SaveTrouble.LastChangeLost);
                else _texts[name] = text;
                return result;
            }
            damaged = true;
            Log.Error($"{name} is damaged");
            if (World.Files.SetAside(path) is not null) continue;
            _untouchable.Add(name);
            _refused.Add(name);
            Tell(SaveTrouble.NotSaving);
            return null;
        }
        if (damaged) Tell(SaveTrouble.ProgressLost);
        return null;
    }

    /// <summary>
    /// At the end of the frame, however often it is asked for: the end of a level changes the same files many times. Only then is
    /// the text made.
    /// </summary>
    public void Write(string name, Func<string> text)
    {
        if (_deleted) return;
        _due[name] = text;
        if (_frameEnd is { IsDone: false }) return;
        _frameEnd = Scenes.Background.Run(async () =>
        {
            await Wait.FrameEnd();
            WriteDue();
        });
    }

    /// <summary>Keeps a text as another version of the game has written it.</summary>
    public void KeepVersion(string name, string text, int version) => Write($"{name}.version{version}", () => text);

    public void DeleteAll()
    {
        _deleted = true;
        _due.Clear();
        World.Files.Finish();
        foreach (var name in World.Files.List(Folder)) World.Files.Delete($"{Folder}/{name}");
    }

    private void WriteDue()
    {
        if (_due.Count == 0) return;
        // A text that stands there already would only push the older one out of the backup.
        var files = _due.Select(file => (Name: file.Key, Text: file.Value())).Where(file => !IsNewest(file.Name, file.Text)).ToList();
        _due.Clear();
        // A crash must never cost more than what the last frame has saved.
        World.Files.Finish(MaxWaitSeconds);
        // Somebody may have taken them away while the game runs, with the whole folder.
        files.AddRange(_texts.Where(file => !World.Files.Exists($"{Folder}/{file.Key}") && !files.Exists(due => due.Name == file.Key))
            .Select(static file => (file.Key, file.Value)));
        var writing = World.Files.WriteSoon([.. files.Select(file => ($"{Folder}/{file.Name}", Send(file.Name, file.Text)))]);
        Scenes.Background.Run(async () => Learn(files, await writing));
    }

    /// <summary>The content of the file, made later; none when it must not be written, or could never be read again.</summary>
    private Func<byte[]?> Send(string name, string text)
    {
        _texts[name] = text;
        var content = _untouchable.Contains(name) ? null : SaveCipher.Encrypt(text);
        return () => content?.Invoke();
    }

    /// <summary>What the disk has refused stays due: it may find its place with the next change.</summary>
    private void Learn(List<(string Name, string Text)> files, bool[] written)
    {
        foreach (var ((name, text), isWritten) in files.Zip(written))
        {
            if (isWritten) _refused.Remove(name);
            else _refused.Add(name);
            if (isWritten || !IsNewest(name, text)) continue;
            _texts.Remove(name);
            _due.TryAdd(name, () => text);
        }
        if (_refused.Count > 0) Tell(SaveTrouble.NotSaving);
        else if (written.Length > 0 && Trouble.Value == SaveTrouble.NotSaving) Trouble.Value = SaveTrouble.None;
    }

    private bool IsNewest(string name, string text) => _texts.GetValueOrDefault(name) == text;

    private void Tell(SaveTrouble trouble)
    {
        if (trouble > Trouble.Value) Trouble.Value = trouble;
    }
}
