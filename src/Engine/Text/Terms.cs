namespace Amberlyn.Engine;

/// <summary>The game's texts in the present language, by term.</summary>
public sealed class Terms
{
    private Dictionary<string, string> _texts = [];

    public string Language { get; private set; } = "English";

    /// <summary>The language changed; labels that are bound to a term follow by themselves.</summary>
    public event Action? Changed;

    public string? Translate(string term) => _texts.GetValueOrDefault(term);

    public void Use(string language, Dictionary<string, string> texts)
    {
        Language = language;
        _texts = texts;
        Changed?.Invoke();
    }
}
