using System.Text.Json;
using System.Text.Json.Serialization;

namespace Amberlyn.Data.Balance;

/// <summary>A point as an object with "x" and "y"; a "z" is not looked at.</summary>
public sealed class PointConverter : JsonConverter<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException("A point is an object with x and y");
        var point = Vector2.Zero;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            var name = reader.GetString();
            reader.Read();
            if (name == "x") point.X = reader.GetSingle();
            else if (name == "y") point.Y = reader.GetSingle();
        }
        return point;
    }

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteNumber("x", value.X);
        writer.WriteNumber("y", value.Y);
        writer.WriteEndObject();
    }
}
