using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace Amberlyn.Engine;

/// <summary>
/// Writes values as JSON. The type of the value decides how, not the type of the property that holds it. Maps with a <see cref="KeyedListAttribute"/>
/// are written like all others, so they could not be read again.
/// </summary>
internal static class JsonWriting
{
    public static void Write(Utf8JsonWriter writer, object? value)
    {
        if (value is null)
        {
            writer.WriteNullValue();
            return;
        }
        var shape = JsonShape.Of(value.GetType());
        switch (shape.Kind)
        {
            case JsonKind.List:
                writer.WriteStartArray();
                foreach (var entry in (IList)value) Write(writer, entry);
                writer.WriteEndArray();
                break;
            case JsonKind.Map:
                writer.WriteStartObject();
                foreach (DictionaryEntry entry in (IDictionary)value)
                {
                    writer.WritePropertyName(Convert.ToString(entry.Key, CultureInfo.InvariantCulture)!);
                    Write(writer, entry.Value);
                }
                writer.WriteEndObject();
                break;
            case JsonKind.Record:
                writer.WriteStartObject();
                foreach (var member in shape.Members)
                {
                    writer.WritePropertyName(member.Name);
                    Write(writer, member.Get(value));
                }
                writer.WriteEndObject();
                break;
            default:
                WriteValue(writer, value);
                break;
        }
    }

    private static void WriteValue(Utf8JsonWriter writer, object value)
    {
        switch (value)
        {
            case string text: writer.WriteStringValue(text); break;
            case bool flag: writer.WriteBooleanValue(flag); break;
            case int number: writer.WriteNumberValue(number); break;
            case uint number: writer.WriteNumberValue(number); break;
            case long number: writer.WriteNumberValue(number); break;
            case float number when float.IsFinite(number): writer.WriteNumberValue(number); break;
            case double number when double.IsFinite(number): writer.WriteNumberValue(number); break;
            case float or double:
                // An exception would stop all saving because of a single number. When null is read, it means the default value.
                Log.Error($"JSON has no form for the number {value}: null is written instead");
                writer.WriteNullValue();
                break;
            case decimal number: writer.WriteNumberValue(number); break;
            case Enum name when Enum.IsDefined(name.GetType(), name): writer.WriteStringValue(name.ToString()); break;
            case Enum name: writer.WriteNumberValue(Convert.ToInt32(name, CultureInfo.InvariantCulture)); break;
            default: throw new NotSupportedException($"{value.GetType()} has no form in JSON");
        }
    }
}
