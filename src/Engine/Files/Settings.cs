using System.Text.Json;

namespace Amberlyn.Engine;

/// <summary>
/// Keeps whole numbers and texts by key, also after the game has ended. They are written by <see cref="Save"/>, which is called when the scene
/// changes, when the player leaves the window, and when the game ends.
/// </summary>
public sealed class Settings(DataFolder files)
{
    private const string File = "Settings.json";

    private SortedDictionary<string, object>? _values;
    private bool _changed;

    private SortedDictionary<string, object> Values => _values ??= Parse(files.Read(File)) ?? Parse(files.ReadBackup(File)) ?? Empty();

    public bool Has(string key) => Values.ContainsKey(key);

    public int GetInt(string key, int fallback = 0) => Values.GetValueOrDefault(key) is int value ? value : fallback;

    public void SetInt(string key, int value) => Set(key, value);

    public string GetText(string key, string fallback = "") => Values.GetValueOrDefault(key) as string ?? fallback;

    public void SetText(string key, string value) => Set(key, value);

    public void Delete(string key) => _changed |= Values.Remove(key);

    public void DeleteAll()
    {
        _values = Empty();
        _changed = true;
    }

    /// <summary>Reloads the file before the next value is read, unless there are changes that are not saved yet.</summary>
    public void Refresh()
    {
        if (!_changed) _values = null;
    }

    /// <summary>Writes the file if a value has changed.</summary>
    public void Save()
    {
        if (_changed && files.Write(File, System.Text.Encoding.UTF8.GetBytes(Json.Write(Values)))) _changed = false;
    }

    private void Set(string key, object value)
    {
        _changed |= !value.Equals(Values.GetValueOrDefault(key));
        Values[key] = value;
    }

    private static SortedDictionary<string, object> Empty() => new(StringComparer.Ordinal);

    private static SortedDictionary<string, object>? Parse(byte[]? text)
    {
        if (text is null) return null;
        try
        {
            var values = Empty();
            using var document = JsonDocument.Parse(text);
            foreach (var (key, value) in document.RootElement.EnumerateObject().Select(field => (field.Name, field.Value)))
            {
                if (value.ValueKind == JsonValueKind.String) values[key] = value.GetString()!;
                else if (value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number)) values[key] = number;
            }
            return values;
        }
        // InvalidOperationException means that the text is not valid Unicode, or that the file does not hold an object.
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Log.Error($"{File} is damaged: {error.Message}");
            return null;
        }
    }
}
