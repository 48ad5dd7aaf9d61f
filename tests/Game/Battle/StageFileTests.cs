/*
 * Checks that StageFiles.Read refuses a faulty stage with a message that names the file and the
 * field. A small valid stage is written to a temporary folder and read, then each case swaps one
 * piece of its text and reads it again. AssetFiles.Root has to point to that folder before the
 * first read.
 */
namespace Dunmere.Tests.Battle;

public sealed class StageFileTests : BattleTest, IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so each case has a folder of its own.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// The first text must occur in the valid stage, or Replace changes nothing and no exception
    /// comes. In the second case the ground ends at 30 and goes on at 40, so the hole is found at
    /// 30.5.
    /// </summary>
    [Theory]
    [InlineData("\"finish\": [90, 0]", "\"finish\": [90, 7]", "finish is not on the ground")]
    [InlineData("\"right\": 40", "\"right\": 30", "hole without a floor at x 30.5")]
    [InlineData("\"grunt\"", "\"gruntt\"", "enemies[0].enemy 'gruntt' is unknown")]
    [InlineData("[\"one\"]", "[\"two\"]", "zones[0].enemies 'two' is no hidden enemy")]
    [InlineData("\"right\": 100", "\"right\": 100, \"form\": \"Drawbridge\", \"heldBy\": \"one\"",
        "ground[1].heldBy 'one' is no enemy who stands before")]
    [InlineData("[20, 0], \"name\"", "[87, 0], \"rank\": \"Boss\", \"name\"", "enemies[0].at is a master's place")]
    [InlineData("\"number\": 1", "\"number\": 1, \"music\": \"Hell\"", "music 'Hell' is not loaded")]
    [InlineData("\"Ambush\"", "\"Music\", \"track\": \"Purgatory\"", "zones[0].track 'Purgatory' is not loaded")]
    [InlineData("\"Ambush\"", "\"Princess\"", "zones has more princesses")]
    [InlineData("\"number\": 1", "\"number\": 1, \"legendary\": [5, 0]", "legendary is not shown")]
    [InlineData("true }", "true, \"calls\": [{ \"enemies\": [\"one\"] }] }", "enemies[0].calls can never fire")]
    [InlineData("\"Ambush\"", "\"Water\"", "enemies[0] is hidden, and no ambush or call brings him")]
    [InlineData("Village", "Vilage", "world 'Vilage' is unknown")]
    [InlineData("\"world\": \"Village\",", "", "world '' is unknown")]
    [InlineData("\"right\": 100", "\"right\": 2147483647", "ground[1].right is beyond")]
    [InlineData("\"at\": [10, 0]", "\"at\": [10, 0], \"size\": [2147483647, 1]", "zones[0].size is beyond")]
    [InlineData("\"path\": [", "\"path\": [ null,", "$.path[0]: It is null")]
    [InlineData("\"number\": 1", "\"nummer\": 1", "nummer")]
    public void A_mistake_names_its_file_and_field(string right, string wrong, string complaint)
    {
        const string good = """
            { "number": 1, "world": "Village", "ground": [ { "left": -5, "right": 40 }, { "left": 40, "right": 100 } ], "finish": [90, 0],
              "enemies": [ { "enemy": "grunt", "at": [20, 0], "name": "one", "hidden": true } ],
              "zones": [ { "kind": "Ambush", "at": [10, 0], "enemies": ["one"] } ],
              "path": [ { "at": [0, 0] }, { "at": [90, 0] } ] }
            """;
        AssetFiles.Root = _folder;
        Directory.CreateDirectory(Path.Combine(_folder, "stages"));
        var file = Path.Combine(_folder, "stages", "01.json");
        File.WriteAllText(file, good);
        // Shows that the unchanged text is valid, so the later exception comes from the swapped
        // piece. The second Read has to go to the disk again; a cache by stage number would break
        // this test.
        Assert.Equal(1, StageFiles.Read(1).number);

        File.WriteAllText(file, good.Replace(right, wrong));
        var error = Assert.Throws<InvalidDataException>(() => StageFiles.Read(1));
        Assert.Contains("assets/stages/01.json", error.Message);
        Assert.Contains(complaint, error.Message);
    }

    /// <summary>
    /// The class names IDisposable again, so the interface leads here and not to the base. The
    /// inherited Dispose must therefore be called by hand, and the folder goes last.
    /// </summary>
    void IDisposable.Dispose()
    {
        Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
