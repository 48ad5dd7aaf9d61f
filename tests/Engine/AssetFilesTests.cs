/*
 * Writes small JSON files into a fresh asset folder and reads them back through AssetFiles, which
 * either throws with the exact place of a mistake or logs it and falls back to the record's
 * built-in values.
 */
namespace Engine.Tests;

public sealed class AssetFilesTests : EngineTest
{
    public class Stage
    {
        public string name = "";
        public int length = 3;
        public float speed;
        public JsonTests.Kind kind;
    }

    /// <summary>
    /// Each call moves the asset root to a new folder, so no earlier file is found; null leaves the
    /// file out altogether.
    /// </summary>
    private static Stage Read(string? text)
    {
        AssetFiles.Root = Directory.CreateTempSubdirectory("assets").FullName;
        if (text is not null) File.WriteAllText(AssetFiles.PathOf("stage.json"), text);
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

    /// <summary>
    /// The misspelt "lenght" and "treu" are the mistakes under test. A place is the line in
    /// brackets and then the field.
    /// </summary>
    [Theory]
    [InlineData("{\n\"lenght\": 4 }", "(2): $.lenght: ")]
    [InlineData("{ \"name\": \"Village\",\n\n\"length\": \"far\" }", "(3): $.length: ")]
    [InlineData("{ \"speed\": 1e999 }", "(1): $.speed: The number is too large.")]
    [InlineData("{ \"name\": \"Village\",\r\n\"speed\": treu,\r\n\"length\": 4,\r\n\"kind\": \"Gear\" }", "(2): $.speed: 'treu,…")]
    [InlineData("", ": The file is empty.")]
    [InlineData(null, ": There is no such file.")]
    public void A_mistake_is_told_once_with_its_file_line_and_field_and_the_built_in_values_serve(string? text, string place)
    {
        var error = Assert.Throws<InvalidDataException>(() => Read(text));
        Assert.StartsWith($"assets/stage.json{place}", error.Message);
        Assert.DoesNotContain('\n', error.Message);

        AssetFiles.ReadOrDefault<Stage>("stage.json");
        var stage = AssetFiles.ReadOrDefault<Stage>("stage.json");
        // Nothing of a broken file is kept: even where "Village" was readable, the name is empty
        // again.
        Assert.Equal(("", 3), (stage.name, stage.length));
        // Two reads leave one line in the log, and the Read that threw added none.
        Assert.Equal(error.Message, Assert.Single(Lines).Message);
    }

    [Theory]
    [InlineData("/game/assets", "/game/assets/music/song.txt")]
    [InlineData(@"C:\game\assets", @"C:\game\assets\music\song.txt")]
    [InlineData(@"C:\game\assets", @"C:\game\assets\music/song.txt")]
    public void A_file_has_the_same_name_on_every_system(string root, string path) =>
        Assert.Equal("music/song.txt", AssetFiles.NameOf(path, root));
}
