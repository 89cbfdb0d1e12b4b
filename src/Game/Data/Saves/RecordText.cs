using System.Text.Json;
using System.Text.Json.Nodes;

namespace Amberlyn.Data.Saves;

/// <summary>Reads a record as far as this version of the game understands it: one strange entry must not cost all the others.</summary>
internal static class RecordText
{
    /// <summary>None, with a line in the log, for a text that is no such record.</summary>
    public static T? Parse<T>(string text) where T : class
    {
        try
        {
            var record = JsonNode.Parse(text)!;
            DropNulls(record);
            while (true)
            {
                try
                {
                    return record.Deserialize<T>(Json.Indented);
                }
                catch (JsonException error) when (Find(record, error.Path) is { Parent: { } parent } strange)
                {
                    Log.Warning($"{typeof(T).Name}: {error.Path} means nothing to this version");
                    if (parent is JsonArray list) list.Remove(strange);
                    else parent.AsObject().Remove(strange.GetPropertyName());
                }
            }
        }
        // The second stands for a key that is there twice.
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            Log.Error($"{typeof(T).Name} cannot be read: {error.Message}");
            return null;
        }
    }

    private static JsonNode? Find(JsonNode node, string? path) =>
        node.GetPath() == path ? node : Children(node).Select(child => child is null ? null : Find(child, path)).FirstOrDefault(found => found is not null);

    private static IEnumerable<JsonNode?> Children(JsonNode node) => node switch
    {
        JsonObject fields => fields.Select(field => field.Value),
        JsonArray list => list,
        _ => [],
    };

    /// <summary>A field keeps its default; a list or a table has no use for an entry that is none.</summary>
    private static void DropNulls(JsonNode node)
    {
        if (node is JsonArray list) list.RemoveAll(entry => entry is null);
        if (node is JsonObject fields)
            foreach (var (name, value) in fields.ToArray())
                if (value is null) fields.Remove(name);
        foreach (var child in Children(node)) DropNulls(child!);
    }
}
