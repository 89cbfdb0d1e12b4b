using System.Buffers;
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Amberlyn.Engine;

/// <summary>
/// How the game reads and writes JSON: public properties that can be set. Leniently in: small and capital letters of a key are the same,
/// an unknown key is ignored, a missing one keeps the constructor's value, and so does a null. Out: enumerations by name, members in
/// declared order.
/// </summary>
public static class Json
{
    /// <summary>
    /// Reads a file of the game's content. A field that is unknown, repeated or missing (C#: required) is logged as an error with file
    /// and line, the first one only, and all the rest is read. A text that does not parse throws, with file and line.
    /// </summary>
    /// <param name="onInvalidEntry">Called for each invalid entry, which is then skipped. If null, the first invalid entry throws.</param>
    public static T ReadContent<T>(string text, string file, Action<string>? onInvalidEntry = null)
    {
        try
        {
            var reading = new JsonReading(text, onInvalidEntry);
            var result = (T)reading.Read(typeof(T));
            if (reading.Fault is { } fault) Log.Error(Describe(fault, file).Message);
            return result;
        }
        catch (JsonException error)
        {
            throw Describe(error, file);
        }
    }

    /// <summary>The first thing that is wrong with a file, with its line; none when all is well.</summary>
    public static ContentException? FindFault(string text, string file, Type type, Func<PropertyInfo, bool> isRequired)
    {
        var reading = new JsonReading(text) { IsRequired = isRequired };
        try
        {
            reading.Read(type);
        }
        catch (JsonException error)
        {
            return Describe(error, file);
        }
        return reading.Fault is { } fault ? Describe(fault, file) : null;
    }

    /// <param name="strange">Hears of each entry that means nothing, which is then left out; without it the first one throws.</param>
    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T Read<T>(string text, Action<string>? strange = null) => (T)new JsonReading(text, strange).Read(typeof(T));

    public static string Write(object? value, bool indented = true)
    {
        var text = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(text, new() { Indented = indented, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
            JsonWriting.Write(writer, value);
        return Encoding.UTF8.GetString(text.WrittenSpan);
    }

    // The parser's message ends with the place, counted from 0; ours begins with it. It may quote all the rest of the file.
    private static ContentException Describe(JsonException error, string file)
    {
        var problem = error.Message.Split("LineNumber:")[0].TrimEnd(' ', '|');
        if (problem.Length > 200) problem = $"{problem[..60]}…{problem[^80..]}".ReplaceLineEndings(" ");
        return new ContentException(file, (int)(error.LineNumber ?? 0) + 1, problem);
    }
}
