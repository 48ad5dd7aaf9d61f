namespace Engine.Tests;

public sealed class AssetFilesTests : EngineTest
{
    public class Stage
    {
        public string name = "";
        public int length = 3;
        public JsonTests.Kind kind;
    }

    private static Stage Read(string text)
    {
        AssetFiles.Root = Directory.CreateTempSubdirectory("assets").FullName;
        File.WriteAllText(AssetFiles.PathOf("stage.json"), text);
        return AssetFiles.Read<Stage>("stage.json");
    }

    [Fact]
    public void An_authored_record_may_hold_comments_and_names_of_kinds()
    {
        var stage = Read("""
            {
              // The first one.
              "name": "Village",
              "kind": "Gear",
            }
            """);
        Assert.Equal(("Village", 3, JsonTests.Kind.Gear), (stage.name, stage.length, stage.kind));
    }

    [Theory]
    [InlineData("""{ "lenght": 4 }""", "lenght")]
    [InlineData("""{ "length": "far" }""", "$.length")]
    [InlineData("", "empty")]
    public void A_mistake_names_its_file_and_field(string text, string place)
    {
        var error = Assert.Throws<InvalidDataException>(() => Read(text));
        Assert.StartsWith("assets/stage.json: ", error.Message);
        Assert.Contains(place, error.Message);
    }
}
