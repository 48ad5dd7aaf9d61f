/*
 * Turns a Vector2 into a two-number JSON array and back, as one of the converters for authored
 * text in Json.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>A place or size in an authored file: [x, y].</summary>
internal sealed class Place : JsonConverter<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        // Passing the options on lets FiniteNumber check each element; null, [3] and [1, 2, 3] all
        // miss the pattern.
        if (JsonSerializer.Deserialize<float[]>(ref reader, options) is not [var x, var y])
            throw new JsonException("A place has two numbers: [x, y].");
        return new Vector2(x, y);
    }

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        // X must come first, since Read takes the numbers by position.
        writer.WriteNumberValue(value.X);
        writer.WriteNumberValue(value.Y);
        writer.WriteEndArray();
    }
}
