using System.Text.Json.Nodes;

namespace Dunmere;

/// <summary>Reads a developer's own notes on the levels, in any shape, for a tool of his.</summary>
public sealed class ReadJson : Component
{
    public const string Notes = "settings/level_notes.json";

    public string file = "";
    public JsonNode? itemData;

    /// <summary>The text of a value of a level; none where the document has none.</summary>
    public JsonValue? GetValue(int level, string name) =>
        JsonValue.Create(itemData?["Levels"]?[level.ToString(CultureInfo.InvariantCulture)]?[name]?.ToString());

    protected override void OnCreated() => itemData = JsonNode.Parse(file = AssetFiles.ReadText(Notes));
}
