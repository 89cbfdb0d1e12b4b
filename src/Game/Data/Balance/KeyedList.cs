using System.Text.Json;
using System.Text.Json.Serialization;

namespace Amberlyn.Data.Balance;

/// <summary>
/// A map that the data keep as a list of pairs, each an object with one member for the key and one for the value. Two more names
/// say the same of the maps that are its values.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class KeyedListAttribute(params string[] names) : JsonConverterAttribute
{
    public IReadOnlyList<string> Names { get; } = names;

    public override JsonConverter CreateConverter(Type typeToConvert) => Create(typeToConvert, Names);

    private static JsonConverter Create(Type map, IReadOnlyList<string> names)
    {
        var value = map.GetGenericArguments()[1];
        var inner = names.Count > 2 ? Create(value, [.. names.Skip(2)]) : null;
        return (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(value), names[0], names[1], inner)!;
    }

    private sealed class Converter<T>(string keyName, string valueName, JsonConverter<T>? inner)
        : JsonConverter<IReadOnlyDictionary<string, T>>
    {
        public override IReadOnlyDictionary<string, T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartArray) throw new JsonException("A list is expected");
            var map = new Dictionary<string, T>();
            // Not the serializer's own entrance: it counts lines from the value on.
            var values = inner ?? (JsonConverter<T>)options.GetConverter(typeof(T));
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) ReadPair(ref reader, map, values, options);
            return map;
        }

        public override void Write(Utf8JsonWriter writer, IReadOnlyDictionary<string, T> map, JsonSerializerOptions options)
        {
            writer.WriteStartArray();
            foreach (var (key, value) in map)
            {
                writer.WriteStartObject();
                writer.WriteString(keyName, key);
                writer.WritePropertyName(valueName);
                if (inner is null) JsonSerializer.Serialize(writer, value, options);
                else inner.Write(writer, value, options);
                writer.WriteEndObject();
            }
            writer.WriteEndArray();
        }

        private void ReadPair(ref Utf8JsonReader reader, Dictionary<string, T> map, JsonConverter<T> values, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException($"An object with {keyName} is expected");
            string? key = null;
            var value = default(T);
            while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
            {
                var isKey = reader.ValueTextEquals(keyName);
                var isValue = reader.ValueTextEquals(valueName);
                reader.Read();
                if (isKey)
                {
                    key = reader.GetString() ?? throw new JsonException($"{keyName} has no value");
                    if (map.ContainsKey(key)) throw new JsonException($"{keyName} \"{key}\" is there twice");
                }
                else if (isValue) value = values.Read(ref reader, typeof(T), options);
                else if (options.UnmappedMemberHandling == JsonUnmappedMemberHandling.Skip) reader.Skip();
                else throw new JsonException($"Unknown field beside {keyName}");
            }
            if (key is null) throw new JsonException($"{keyName} is missing");
            map.Add(key, value ?? throw new JsonException($"{valueName} of \"{key}\" is missing"));
        }
    }
}
