namespace Dunmere;

/// <summary>The saves that ship with the game, as they are authored.</summary>
public sealed class DebugSavePresets
{
    private const string File = "settings/debug_saves.json";

    /// <summary>The entries of each hero that differ from 0.</summary>
    public List<Dictionary<string, int>> saves = [];

    /// <summary>Turns them into snapshots, as if a tester had made them.</summary>
    public static DebugSaveSlotsConfig Load()
    {
        var config = new DebugSaveSlotsConfig();
        foreach (var entries in AssetFiles.Read<DebugSavePresets>(File).saves)
            config.AddSnapshot(DebugSaveSnapshotService.CreateSnapshot(DebugSaveSnapshotService.BuildCloudPayload(Hero(entries), [])));
        return config;
    }

    private static SaveState Hero(Dictionary<string, int> entries)
    {
        var hero = new SaveState.SlotState();
        hero.AddInt("SlotActivated", 1);
        hero.AddInt("FirstTime", 1);
        foreach (var range in SaveState.SlotState.IntRanges)
            for (var i = 0; i < range.count && range.prefix.StartsWith("tutorial", StringComparison.Ordinal); i++) hero.AddInt(range.GetKey(i), 1);
        foreach (var (name, value) in entries)
        {
            if (!SaveState.SlotState.ScalarIntKeys.Contains(name)) throw new InvalidDataException($"assets/{File}: there is no entry '{name}'.");
            hero.AddInt(name, value);
        }
        return new SaveState { slots = [hero] };
    }
}
