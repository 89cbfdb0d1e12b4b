using System.Collections.Concurrent;
using System.Text.Json;

namespace Amberlyn.Engine;

/// <summary>Reads what figures and particles are made of, each file once; any thread may ask.</summary>
internal static class FigureContent
{
    private static readonly JsonSerializerOptions Options = new(Json.Compact)
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
    };

    private static readonly PerGame<ConcurrentDictionary<string, SvgFile?>> Pictures = new(() => new());

    public static T Read<T>(string file)
    {
        var path = Path.Combine(World.Content.Folder, file);
        if (!File.Exists(path)) throw new ContentException(file, 0, "is missing");
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllText(path), Options)!;
        }
        catch (JsonException error)
        {
            throw new ContentException(file, (int)(error.LineNumber ?? -1) + 1, error.Message, error);
        }
    }

    public static SvgFile? Picture(string key) => Pictures.Value.GetOrAdd(key, static key =>
    {
        var path = Path.Combine(World.Content.Folder, key + ".svg");
        return File.Exists(path) ? SvgFile.Parse(File.ReadAllText(path), key + ".svg") : null;
    });
}
