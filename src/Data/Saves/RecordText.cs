using System.Text.Json;

namespace Amberlyn.Data.Saves;

/// <summary>Reads a saved record. Entries that this version of the game does not know are skipped, so that the others are not lost.</summary>
internal static class RecordText
{
    /// <summary>Converts a text to a record. Returns null and logs an error if the text is damaged.</summary>
    public static T? Parse<T>(string text) where T : class
    {
        try
        {
            return Json.Read<T>(text, static entry => Log.Warning($"{typeof(T).Name}: {entry} means nothing to this version"));
        }
        catch (JsonException error)
        {
            Log.Error($"{typeof(T).Name} cannot be read: {error.Message}");
            return null;
        }
    }
}
