namespace Amberlyn.Engine;

/// <summary>The game's texts by term. Every file of the folder, "German.json", is a language.</summary>
public sealed class Terms(string folder)
{
    private const string Native = "English";
    private const string Choice = "Language";
    private const string OwnName = "LANGUAGE_NAME", OwnCode = "LANGUAGE_CODE";

    private string? _language;
    private Dictionary<string, string>? _texts;

    public IReadOnlyList<string> Languages { get; } =
        Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*.json").Select(file => Path.GetFileNameWithoutExtension(file)).Order()] : [];

    /// <summary>The player's last choice, also from an earlier game; until there is one, that of the desktop.</summary>
    public string Language => _language ??= Find(World.Settings.GetText(Choice)) ?? FindSpoken() ?? Native;

    /// <summary>The language changed; labels that are bound to a term follow by themselves.</summary>
    public event Action? Changed;

    /// <summary>What a language calls itself.</summary>
    public string NameOf(string language) => Parse(language)?.GetValueOrDefault(OwnName) ?? language;

    /// <summary>Every term that has a text.</summary>
    public IReadOnlyCollection<string> All => Texts.Keys;

    private Dictionary<string, string> Texts => _texts ??= Read(Language) ?? [];

    /// <summary>None for a missing term.</summary>
    public string? Translate(string? term) => term is null ? null : Texts.GetValueOrDefault(term);

    /// <summary>The language of this name, whatever the region: "English (Canada)" finds "English". None when there is none.</summary>
    public string? Find(string language)
    {
        var name = language.Split('(')[0].Trim();
        return Languages.FirstOrDefault(known => known.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Changes nothing when the language is unknown or its file cannot be read.</summary>
    public void Use(string language)
    {
        if (Find(language) is not { } known || Read(known) is not { } texts) return;
        (_language, _texts) = (known, texts);
        World.Settings.SetText(Choice, known);
        foreach (var scene in Scenes.All)
            foreach (var label in scene.GetAll<Label>(withInactive: true)) label.Follow();
        Changed?.Invoke();
    }

    private string? FindSpoken() =>
        World.Host.Language is "" ? null : Languages.FirstOrDefault(known => Parse(known)?.GetValueOrDefault(OwnCode) == World.Host.Language);

    private Dictionary<string, string>? Read(string language)
    {
        var texts = Parse(language);
        if (texts is null || language == Native) return texts;
        // A translation that is not finished shows the rest as it was written.
        foreach (var (term, text) in Parse(Native) ?? []) texts.TryAdd(term, text);
        return texts;
    }

    private Dictionary<string, string>? Parse(string language)
    {
        try
        {
            return World.Content.Require<Dictionary<string, string>>($"Texts/{language}.json");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ContentException)
        {
            Log.Error(error.Message);
            return null;
        }
    }
}
