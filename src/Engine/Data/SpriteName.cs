using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>In an authored file a picture is the name of its drawing, "icons/coin".</summary>
internal sealed class SpriteName : JsonConverter<Sprite>
{
    public override Sprite? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        // That it does not exist is told with the field that names it.
        reader.GetString() is not { Length: > 0 } name ? null
        : ArtLibrary.Has(name) ? ArtLibrary.Sprite(name)
        : new Sprite(name, ArtLibrary.Missing);

    public override void Write(Utf8JsonWriter writer, Sprite value, JsonSerializerOptions options) => writer.WriteStringValue(value.Name);
}
