/*
 * Checks the debug tools around saves: snapshots of the current state, their export as a zip
 * archive, and the slots of saves loaded as an asset. A snapshot is a file whose payload is a
 * cloud copy in Base64 behind the prefix "CLOUD:", so the cloud serializer can apply it in another
 * game. The loaded configuration is kept for the session, which is why each test ends by resetting
 * it.
 */
using System.IO.Compression;

namespace Dunmere.Tests;

public sealed class DebugSaveTests : StateTest, IDisposable
{
    /// <summary>
    /// Listing IDisposable again on the class makes the test runner land here first. The cached
    /// configuration is dropped before the inherited Dispose runs, or the next test would start
    /// with it.
    /// </summary>
    void IDisposable.Dispose()
    {
        DebugSaveSlotsConfig.ResetSessionCache();
        Dispose();
    }

    [Fact]
    public void A_snapshot_brings_the_state_to_another_game()
    {
        Stored(("progress", "new"), ("newLevelItemAvailable", 4), ("newMaxStageReached", 6), ("newPrestigeLevel", 1), ("newStep", 30),
            ("QuestSystem.Save", "old quests"));
        Wall.Set(new DateTime(2026, 3, 5, 14, 3, 9));
        var path = DebugSaveSnapshotService.CreateCurrentSnapshot(out var snapshot);
        // The stage comes from the 6 reached, not the 4 available, and is shown counting from one:
        // 6 becomes stage 07. The clock's 14:03:09 ends the name as 140309.
        Assert.Equal("dm-debug_stage-07_prestige-01_2026-03-05_140309.dmdebugsave", Path.GetFileName(path));
        Assert.Equal("Stage 7 · P1", snapshot.label);
        Assert.Equal(snapshot.payload, Json.Read<DebugSaveSnapshot>(File.ReadAllText(path))!.payload);

        Prefs.Store = new PreferenceStore();
        Logic.ResetRuntimeCaches();
        Assert.True(CloudSaveSerializer.TryApply(Convert.FromBase64String(snapshot.payload["CLOUD:".Length..]),
            false, out var applied, out _));
        // The quests were stored without a slot and arrive under "slot_new", since "new" was
        // active when the snapshot was made.
        Assert.Equal((true, 30, "old quests"), (applied, Logic.Step, Prefs.GetString("QuestSystem.Save::slot_new")));
    }

    [Fact]
    public void All_snapshots_go_into_one_archive()
    {
        Assert.Null(DebugSaveSnapshotService.GetLatestSnapshotPath());
        DebugSaveSnapshotService.CreateCurrentSnapshot(out _);
        // The clock stands still between these two calls, so both get the same name and leave one
        // file. With the one made a second later, the archive holds two entries from three calls.
        DebugSaveSnapshotService.CreateCurrentSnapshot(out _);
        Wall.Advance(TimeSpan.FromSeconds(1));
        var last = DebugSaveSnapshotService.CreateCurrentSnapshot(out _);
        // Sets the file time apart by hand, because two files written in quick succession may
        // carry the same one.
        File.SetLastWriteTimeUtc(last, File.GetLastWriteTimeUtc(last).AddMinutes(1));
        Assert.Equal(last, DebugSaveSnapshotService.GetLatestSnapshotPath());

        var zip = DebugSaveSnapshotService.ExportAllSnapshots();
        var shown = new List<string>();
        Browser.Show = address =>
        {
            shown.Add(new Uri(address).LocalPath);
            return true;
        };
        // A file that does not exist must open nothing; the folder is shown once, for the second
        // call.
        DebugSaveShareBridge.Share(zip + ".gone");
        DebugSaveShareBridge.Share(zip);
        Assert.Equal([DebugSaveSnapshotService.SnapshotDirectory], shown);

        using var archive = ZipFile.OpenRead(zip);
        Assert.Equal(2, archive.Entries.Count);
        Assert.Contains(archive.Entries, entry => entry.Name == Path.GetFileName(last));
    }

    [Theory]
    [InlineData("")]
    [InlineData("CLOUD:not base 64")]
    [InlineData("CLOUD:e30=")]
    [InlineData("cloud: eyJzdHJ1Y3R1cmVkRGF0YSI6IngifQ==")]
    public void A_payload_that_cannot_be_read_counts_as_a_first_stage(string payload)
    {
        // Both outputs are filled on failure too, with stage 1 and prestige 0.
        Assert.False(DebugSaveSnapshotService.TryGetMetadata(payload, out var stage, out var prestige));
        Assert.Equal((1, 0), (stage, prestige));
    }

    [Fact]
    public void The_saves_that_ship_are_loaded_once_for_all_who_ask()
    {
        var answers = new List<DebugSaveSlotsConfig?>();
        // Nothing is defined at the address yet. The answer is null, no handle stays behind, and
        // the failure is not remembered, as the later loads show.
        DebugSaveSlotsConfig.LoadForDebugSlots(answers.Add);
        Frames(1);
        Assert.Equal([null], answers);
        Assert.Equal(0, Assets.HandlesOf(DebugSaveSlotsConfig.Address));

        Assets.Define(DebugSaveSlotsConfig.Address, () => new DebugSaveSlotsConfig());
        // A listener that throws must not cost the next one its answer.
        DebugSaveSlotsConfig.LoadForDebugSlots(_ => throw new InvalidOperationException());
        DebugSaveSlotsConfig.LoadForDebugSlots(answers.Add);
        Frames(1);
        // No frame follows this call, so the answer has to come at once from the cache. Two loads
        // serve four requests: the one that failed and one shared by the other three.
        DebugSaveSlotsConfig.LoadForDebugSlots(answers.Add);
        Assert.Equal((3, 2), (answers.Count, Assets.Loads));
        Assert.Same(answers[1], answers[2]);
        answers[2]!.SetPayload(3, "x");
        Assert.Equal(("Slot 2", "x", null), (answers[1]!.GetSlot(2)!.label, answers[1]!.GetSlot(3)!.payload, answers[1]!.GetSlot(4)));
    }
}
