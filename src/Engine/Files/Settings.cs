using System.Text.Json;

namespace Amberlyn.Engine;

/// <summary>Whole numbers and texts by key that outlive the game. Written at <see cref="Save"/>, scene switch, pause and quit.</summary>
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

    /// <summary>Reads the file anew at the next question, unless something is still to be saved.</summary>
    public void Refresh()
    {
        if (!_changed) _values = null;
    }

    /// <summary>Does nothing when nothing has changed.</summary>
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
        // The second stands for a text that is no valid Unicode, or a file that holds no object.
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Log.Error($"{File} is damaged: {error.Message}");
            return null;
        }
    }
}
