/*
 * Replays the loot, anvil and glamour stages in three screen formats and compares the build that
 * each puts out with a stored one. The theory loads a scene, waits until the next recorded control
 * can be replayed, checks the visible labels and then replays it, taking pictures on the way. The
 * second test takes an icon away and expects the readers to name the file and field that need it.
 */
namespace AdDirector.Tests;

/// <summary>The three shipped stages, played through their recorded controls on the game's real catalogue.</summary>
public sealed class ShippedMenuTests : EngineTest
{
    /// <summary>
    /// The taps are in playing order, and an id returns where its control serves again: loot.card.0
    /// is both first and third.
    /// </summary>
    private static readonly (string Scene, string Result, string[] Taps)[] Story =
    [
        (AdMenuStages.Loot, "looted", ["loot.card.0", "loot.card.1", "loot.card.0", "loot.card.2", "loot.card.1"]),
        (AdMenuStages.Anvil, "forged", ["anvil.spoil", "anvil.equip", "anvil.equip"]),
        (AdMenuStages.Glamour, "splendid", ["glamour.equip", "glamour.equip"]),
    ];

    [Theory]
    [InlineData(AdLayoutFormat.Portrait9x16)]
    [InlineData(AdLayoutFormat.Landscape16x9)]
    [InlineData(AdLayoutFormat.Square1x1)]
    public void Each_stage_leads_to_the_build_with_which_the_next_begins_and_shows_all_its_texts(AdLayoutFormat format)
    {
        var (width, height) = AdScreen.SizeOf(format);
        using var host = new HeadlessHost(width, height);
        var context = new AdContext { format = format };
        // The selector is static and outlives the test, so the finally block clears it even after
        // a failure.
        AdSegmentPlayer.GlobalContextSelector = new() { menuContexts = new() { portrait = context } };
        AdWardrobe.Open();
        AdMenuStages.Define(new()
        {
            rarityPanels = AdMenuCatalog.Frames, itemIcons = AdMenuCatalog.Icons, vfx = AdMenuCatalog.Effects, audio = AdMenuCatalog.Audio,
        });
        try
        {
            foreach (var (scene, result, taps) in Story)
            {
                Scenes.Load(scene);
                host.Wait(0.6).Picture($"{format}-{scene}-0").Wait(0.7).Picture($"{format}-{scene}-0b");
                foreach (var (i, tap) in taps.Index())
                {
                    host.Until(() => Control(tap).CanReplay, what: tap).Wait(0.5).Picture($"{format}-{scene}-{i + 1}a");
                    AssertTextsAreWhole();
                    Control(tap).StartReplay();
                    host.Wait(0.5).Picture($"{format}-{scene}-{i + 1}b");
                }
                host.Wait(1).Picture($"{format}-{scene}-end");
                // Both builds are compared as JSON text, so a failure shows the field that
                // differs. The played snapshot first takes the result's name as its id, so its own
                // id can't cause a difference.
                var (expected, actual) = (AdBuilds.Read(result), Scenes.Find<DunmereAdMenuStageSetup>()!.OutputSnapshot!);
                actual.snapshotId = result;
                Assert.Equal(Json.Write(expected, indented: true), Json.Write(actual, indented: true));
            }
        }
        finally
        {
            AdSegmentPlayer.GlobalContextSelector = null;
        }
        Assert.None(Lines);
    }

    [Fact]
    public void Gear_that_the_wardrobe_lacks_is_told_with_file_and_field()
    {
        AdWardrobe.Open();
        IconCollection.Active!.Icons.RemoveAll(icon => icon.Id.EndsWith("CrystalBlade", StringComparison.Ordinal));
        Assert.StartsWith("assets/staging/rewards/loot.json: rewards[0].rewards[1].itemId",
            Assert.Throws<InvalidDataException>(() => AdBuilds.ReadRewards("loot")).Message);
        Assert.StartsWith("assets/staging/builds/looted.json: equipped.weapon.itemId",
            Assert.Throws<InvalidDataException>(() => AdBuilds.Read("looted")).Message);
    }

    /// <summary>
    /// Single throws when no control or more than one has the id, so a recorded id must be unique.
    /// </summary>
    private static AdRecordableAction Control(string id) =>
        Scenes.FindAll<AdRecordableAction>(true).Single(control => control.actionId == id);

    private static void AssertTextsAreWhole()
    {
        var canvas = (Canvas)Scenes.FindObject("AdMenuCanvas")!;
        var collection = canvas.Named("Content").Tree();
        foreach (var label in canvas.AllWidgets<Label>(includeInactive: false).Where(label => !collection.Contains(label)))
        {
            // Two opposite corners are carried into canvas space: an unscaled label 100 wide that
            // starts at x 1000 ends at 1100, beyond a canvas 1080 wide.
            var (from, to) = (Vector2.Transform(default, label.ToCanvas),
                Vector2.Transform(new(label.Rect.Width, label.Rect.Height), label.ToCanvas));
            Assert.True(label.Fits, $"'{label.Text}' runs out of its place.");
            Assert.True(canvas.Rect.Contains(new SkiaSharp.SKRect(from.X, from.Y, to.X, to.Y)), $"'{label.Text}' is cut off.");
        }
    }
}
