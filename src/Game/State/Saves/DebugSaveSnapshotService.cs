using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Dunmere;

/// <summary>Writes snapshots of the present state and gathers them for sending.</summary>
public static class DebugSaveSnapshotService
{
    private const string PayloadMark = "CLOUD:";
    private const string Extension = ".dmdebugsave";

    public static string SnapshotDirectory => Path.Combine(Platform.DataFolder, "DebugSaves");

    /// <summary>The present state as text that can be pasted into another game.</summary>
    public static string BuildCloudPayload()
    {
        CloudSaveExtrasRegistry.SetRuntimeString("cloud.activeProgressSlot", Logic.progressSlot);
        var extras = CloudSaveExtrasRegistry.CollectEntries(false);
        EnsureRequiredExtras(extras);
        return BuildCloudPayload(SaveState.CaptureFromPreferences(), extras);
    }

    /// <summary>A tester's state may still hold the quests and daily rewards that all slots once shared.</summary>
    private static void EnsureRequiredExtras(List<CloudSaveEntry> extras)
    {
        AddStringExtraWhenMissing(extras, CloudSaveSerializer.QuestSave);
        AddStringExtraWhenMissing(extras, CloudSaveSerializer.DailySave);
    }

    private static void AddStringExtraWhenMissing(List<CloudSaveEntry> extras, string key)
    {
        if (!extras.Exists(e => e.key == key) && Prefs.GetString(key) is { Length: > 0 } text)
            extras.Add(CloudSaveSerializer.CreateStringEntry(key, text));
    }

    internal static string BuildCloudPayload(SaveState state, IEnumerable<CloudSaveEntry> extras) =>
        PayloadMark + Convert.ToBase64String(CloudSaveSerializer.Write(state, extras, false));

    public static DebugSaveSnapshot CreateSnapshot(string payload)
    {
        var snapshot = new DebugSaveSnapshot
        {
            id = Guid.NewGuid().ToString("N"),
            createdUtcTicks = Clock.UtcNow.Ticks,
            buildVersion = Platform.Version,
            payload = payload,
        };
        PopulateProgressMetadata(snapshot);
        snapshot.label = $"Stage {snapshot.stage} · P{snapshot.prestige}";
        return snapshot;
    }

    /// <summary>Writes the present state to a file and returns its path. A second one of the same second replaces the first.</summary>
    public static string CreateCurrentSnapshot(out DebugSaveSnapshot snapshot)
    {
        snapshot = CreateSnapshot(BuildCloudPayload());
        Directory.CreateDirectory(SnapshotDirectory);
        var name = string.Create(CultureInfo.InvariantCulture,
            $"dm-debug_stage-{snapshot.stage:00}_prestige-{snapshot.prestige:00}_{Moment(snapshot.createdUtcTicks)}{Extension}");
        var path = Path.Combine(SnapshotDirectory, name);
        WriteTextAtomically(path, Json.Write(snapshot, indented: true));
        return path;
    }

    /// <summary>The file holds the old text or the new one, whenever the program ends.</summary>
    public static void WriteTextAtomically(string path, string contents) => DurableFile.Write(path, contents);

    /// <summary>Puts all snapshots into one archive and returns its path.</summary>
    public static string ExportAllSnapshots()
    {
        Directory.CreateDirectory(SnapshotDirectory);
        var path = Path.Combine(SnapshotDirectory, $"DM_DebugSaves_{Moment(Clock.UtcNow.Ticks)}.zip");
        using var archive = new ZipArchive(File.Create(path), ZipArchiveMode.Create);
        foreach (var file in SnapshotFiles())
            archive.CreateEntryFromFile(file, Path.GetFileName(file), CompressionLevel.Optimal);
        return path;
    }

    public static string? GetLatestSnapshotPath() => SnapshotFiles().MaxBy(File.GetLastWriteTimeUtc);

    public static bool PopulateProgressMetadata(DebugSaveSnapshot? snapshot) =>
        snapshot is not null && TryGetMetadata(snapshot.payload, out snapshot.stage, out snapshot.prestige);

    /// <summary>The stage, from 1, and the rebirths of a payload's active slot; false when it cannot be read.</summary>
    public static bool TryGetMetadata(string? payload, out int stage, out int prestige)
    {
        (stage, prestige) = (1, 0);
        if (TryReadState(payload) is not { } state) return false;
        var active = Math.Max(0, SaveState.SlotKeys.ToList().IndexOf(state.activeProgressSlot));
        if (active >= state.slots.Length || state.slots[active] is not { } slot) return false;
        prestige = Math.Max(0, slot.GetInt("PrestigeLevel"));
        stage = Math.Max(0, Math.Max(slot.GetInt("LevelItemAvailable"), slot.GetInt("MaxStageReached"))) + 1;
        return true;
    }

    internal static string WithoutMark(string? payload)
    {
        var text = payload?.Trim() ?? "";
        return text.StartsWith(PayloadMark, StringComparison.OrdinalIgnoreCase) ? text[PayloadMark.Length..].Trim() : text;
    }

    private static SaveState? TryReadState(string? payload)
    {
        try
        {
            var envelope = Json.Read<CloudSavePayload>(Encoding.UTF8.GetString(Convert.FromBase64String(WithoutMark(payload))));
            return SaveState.FromJson(envelope?.structuredData);
        }
        catch (Exception error) when (error is FormatException or JsonException)
        {
            return null;
        }
    }

    private static string[] SnapshotFiles() =>
        Directory.Exists(SnapshotDirectory) ? Directory.GetFiles(SnapshotDirectory, "*" + Extension) : [];

    private static string Moment(long utcTicks) =>
        new DateTime(utcTicks).ToString("yyyy-MM-dd_HHmmss", CultureInfo.InvariantCulture);
}
