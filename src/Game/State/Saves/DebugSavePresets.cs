using static Dunmere.SaveState.SlotState;

namespace Dunmere;

/// <summary>The saves that ship with the game, as they are authored.</summary>
public sealed class DebugSavePresets
{
    private const string File = "settings/debug_saves.json";

    /// <summary>What every hero has once his story has begun.</summary>
    private static readonly Dictionary<string, int> Started = new()
    {
        ["SlotActivated"] = 1, ["FirstTime"] = 1, ["MAgicarrOld"] = 25, ["MAgicarrOldPoint"] = 5, ["BowIconIndex"] = -1,
    };

    /// <summary>The entries of each hero that differ from 0.</summary>
    public List<Dictionary<string, int>> saves = [];

    /// <summary>Turns them into snapshots, as if a tester had made them.</summary>
    public static DebugSaveSlotsConfig Load()
    {
        var config = new DebugSaveSlotsConfig();
        var presets = AssetFiles.Read<DebugSavePresets>(File);
        presets.CheckEntries();
        foreach (var entries in presets.saves)
            config.AddSnapshot(DebugSaveSnapshotService.CreateSnapshot(DebugSaveSnapshotService.BuildCloudPayload(Hero(entries), [])));
        return config;
    }

    /// <summary>Tells of a mistake at the start already: who opens the developer panel needs these saves at once.</summary>
    public static void Check() => AssetFiles.ReadOrNone<DebugSavePresets>(File, static presets => presets.CheckEntries());

    private void CheckEntries()
    {
        foreach (var (i, entries) in saves.Index())
            if (entries.Keys.Except(ScalarIntKeys).FirstOrDefault() is { } unknown)
                throw new InvalidDataException($"assets/{File}: saves[{i}] has '{unknown}', which is no entry of a save.");
    }

    /// <summary>A whole slot, so that nothing of the hero who was there before stays.</summary>
    private static SaveState Hero(Dictionary<string, int> entries)
    {
        var hero = new SaveState.SlotState();
        foreach (var name in ScalarIntKeys) hero.AddInt(name, entries.GetValueOrDefault(name, Started.GetValueOrDefault(name)));
        foreach (var range in IntRanges)
            for (var i = 0; i < range.count; i++)
                hero.AddInt(range.GetKey(i), range.prefix.StartsWith("tutorial", StringComparison.Ordinal) ? 1 : 0);
        foreach (var name in ScalarStringKeys) hero.AddString(name, "");
        foreach (var name in ScalarFloatKeys) hero.AddFloat(name, 0);
        return new SaveState { slots = [hero] };
    }
}
