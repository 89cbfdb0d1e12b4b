using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Amberlyn.Engine;

/// <summary>Reads a value from a JSON text.</summary>
/// <param name="onInvalidEntry">Called for each invalid entry, which is then skipped. If null, the first invalid entry throws.</param>
internal sealed class JsonReading(string text, Action<string>? onInvalidEntry = null)
{
    private static readonly JsonReaderOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly byte[] _text = Encoding.UTF8.GetBytes(text);

    /// <summary>First field that is unknown, repeated or missing; null if there is none.</summary>
    public JsonException? Fault { get; private set; }

    /// <summary>Decides which properties must be in the text. If null, those marked <c>required</c> in C# must be.</summary>
    public Func<PropertyInfo, bool>? IsRequired { get; init; }

    public object Read(Type type)
    {
        var reader = new Utf8JsonReader(_text, Options);
        reader.Read();
        if (reader.TokenType == JsonTokenType.Null) throw Describe(ref reader, "The text holds nothing");
        var result = Read(ref reader, JsonShape.Of(type));
        // Read on, because this throws if anything follows the value.
        reader.Read();
        return result;
    }

    private object Read(ref Utf8JsonReader reader, JsonShape shape)
    {
        try
        {
            return shape.Kind switch
            {
                JsonKind.Element => JsonElement.ParseValue(ref reader),
                JsonKind.Point => ReadPoint(ref reader),
                JsonKind.List => ReadList(ref reader, shape),
                JsonKind.Map => ReadMap(ref reader, shape),
                JsonKind.Record => ReadRecord(ref reader, shape),
                _ => ReadValue(ref reader, shape.Type),
            };
        }
        catch (Exception error) when (error is InvalidOperationException or FormatException or ArgumentException or OverflowException)
        {
            throw Describe(ref reader, $"This is no {shape.Type.Name}");
        }
    }

    /// <summary>Reads a value. Returns false if it is null, which counts as missing, or if it is invalid and was skipped.</summary>
    private bool TryRead(ref Utf8JsonReader reader, JsonShape shape, string name, out object value)
    {
        value = "";
        if (reader.TokenType == JsonTokenType.Null && shape.Type != typeof(JsonElement)) return false;
        var start = reader;
        try
        {
            value = Read(ref reader, shape);
            return true;
        }
        catch (JsonException) when (onInvalidEntry is not null)
        {
            reader = start;
            reader.Skip();
            onInvalidEntry(name);
            return false;
        }
    }

    private object ReadRecord(ref Utf8JsonReader reader, JsonShape shape)
    {
        Expect(ref reader, JsonTokenType.StartObject);
        var (record, members) = (shape.Make(), shape.Members);
        Span<bool> seen = stackalloc bool[members.Length];
        for (var next = 0; Next(ref reader, JsonTokenType.EndObject); next++)
        {
            // Compare with the next declared property first: most files keep this order.
            if (next >= members.Length || !reader.ValueTextEquals(members[next].Text))
            {
                var name = reader.GetString();
                next = Array.FindIndex(members, member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
                if (next < 0)
                {
                    Note(ref reader, $"The field '{name}' is unknown");
                    reader.Skip();
                    continue;
                }
            }
            var member = members[next];
            if (seen[next]) Note(ref reader, $"The field '{member.Name}' is there twice");
            reader.Read();
            if (member.Pairs is { } names && reader.TokenType != JsonTokenType.Null) member.Set(record, ReadPairs(ref reader, member.Shape, names));
            else if (TryRead(ref reader, member.Shape, member.Name, out var value)) member.Set(record, value);
            else continue;
            seen[next] = true;
        }
        for (var i = 0; i < members.Length; i++)
            if (!seen[i] && (IsRequired?.Invoke(members[i].Property) ?? members[i].IsRequired))
                Note(ref reader, $"The field '{members[i].Name}' is missing");
        return record;
    }

    private object ReadList(ref Utf8JsonReader reader, JsonShape shape)
    {
        Expect(ref reader, JsonTokenType.StartArray);
        var list = shape.Type.IsArray ? new ArrayList() : (IList)shape.Make();
        while (Next(ref reader, JsonTokenType.EndArray))
            if (TryRead(ref reader, shape.Entry, shape.Entry.Type.Name, out var entry)) list.Add(entry);
        return list is ArrayList entries ? entries.ToArray(shape.Entry.Type) : list;
    }

    private IDictionary ReadMap(ref Utf8JsonReader reader, JsonShape shape)
    {
        Expect(ref reader, JsonTokenType.StartObject);
        var map = (IDictionary)shape.Make();
        while (Next(ref reader, JsonTokenType.EndObject))
        {
            var name = reader.GetString()!;
            object? key = null;
            if (shape.Key == typeof(string)) key = name;
            else if (shape.Key!.IsEnum) Enum.TryParse(shape.Key, name, ignoreCase: true, out key);
            else if (int.TryParse(name, CultureInfo.InvariantCulture, out var number)) key = number;
            if (key is null)
            {
                if (onInvalidEntry is null) throw Describe(ref reader, $"'{name}' is no {shape.Key.Name}");
                onInvalidEntry(name);
                reader.Skip();
                continue;
            }
            if (map.Contains(key)) Note(ref reader, $"'{name}' is there twice");
            reader.Read();
            if (TryRead(ref reader, shape.Entry, name, out var value)) map[key] = value;
        }
        return map;
    }

    private IDictionary ReadPairs(ref Utf8JsonReader reader, JsonShape shape, ReadOnlySpan<string> names)
    {
        Expect(ref reader, JsonTokenType.StartArray);
        var map = (IDictionary)shape.Make();
        while (Next(ref reader, JsonTokenType.EndArray))
        {
            Expect(ref reader, JsonTokenType.StartObject);
            object? key = null, value = null;
            while (Next(ref reader, JsonTokenType.EndObject))
            {
                var (isKey, isValue) = (reader.ValueTextEquals(names[0]), reader.ValueTextEquals(names[1]));
                if (!isKey && !isValue) Note(ref reader, $"The field '{reader.GetString()}' is unknown");
                reader.Read();
                if (isKey)
                {
                    key = reader.GetString() ?? throw Describe(ref reader, $"{names[0]} has no value");
                    if (map.Contains(key)) throw Describe(ref reader, $"{names[0]} '{key}' is there twice");
                }
                else if (!isValue) reader.Skip();
                else value = names.Length > 2 ? ReadPairs(ref reader, shape.Entry, names[2..]) : Read(ref reader, shape.Entry);
            }
            if (key is null || value is null) throw Describe(ref reader, $"Here belong '{names[0]}' and '{names[1]}'");
            map.Add(key, value);
        }
        return map;
    }

    /// <summary>Reads an object with "x" and "y". All other fields, such as "z", are ignored.</summary>
    private object ReadPoint(ref Utf8JsonReader reader)
    {
        Expect(ref reader, JsonTokenType.StartObject);
        var point = Vector2.Zero;
        while (Next(ref reader, JsonTokenType.EndObject))
        {
            var name = reader.GetString();
            reader.Read();
            if (name == "x") point.X = Finite(reader.GetSingle());
            else if (name == "y") point.Y = Finite(reader.GetSingle());
        }
        return point;
    }

    private static object ReadValue(ref Utf8JsonReader reader, Type type)
    {
        if (type.IsEnum && reader.TokenType == JsonTokenType.String) return Enum.Parse(type, reader.GetString()!, ignoreCase: true);
        if (type.IsEnum) return Enum.ToObject(type, reader.GetInt32());
        return Type.GetTypeCode(type) switch
        {
            TypeCode.String => reader.GetString()!,
            TypeCode.Boolean => reader.GetBoolean(),
            TypeCode.Int32 => reader.GetInt32(),
            TypeCode.UInt32 => reader.GetUInt32(),
            TypeCode.Int64 => reader.GetInt64(),
            TypeCode.Single => Finite(reader.GetSingle()),
            TypeCode.Double => Finite(reader.GetDouble()),
            TypeCode.Decimal => reader.GetDecimal(),
            _ => throw new NotSupportedException($"{type} has no form in JSON"),
        };
    }

    /// <summary>Throws for a number like 1e999, which is read as infinity and could not be written again.</summary>
    private static T Finite<T>(T number) where T : IFloatingPoint<T> => T.IsFinite(number) ? number : throw new OverflowException();

    /// <summary>Moves on to the next field or entry. Returns false at the end of the object or list.</summary>
    private static bool Next(ref Utf8JsonReader reader, JsonTokenType end) => reader.Read() && reader.TokenType != end;

    private void Expect(ref Utf8JsonReader reader, JsonTokenType start)
    {
        if (reader.TokenType != start) throw Describe(ref reader, start == JsonTokenType.StartArray ? "Here belongs a list" : "Here belong fields");
    }

    private void Note(ref Utf8JsonReader reader, string fault) => Fault ??= Describe(ref reader, fault);

    private JsonException Describe(ref Utf8JsonReader reader, string fault) =>
        new(fault, null, _text.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n'), null);
}
