using System.Text.Json;

namespace Amberlyn.Data.Saves;

/// <summary>Reads a record as far as this version of the game understands it: one strange entry must not cost all the others.</summary>
internal static class RecordText
{
    /// <summary>None, with a line in the log, for a text that is no such record.</summary>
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
