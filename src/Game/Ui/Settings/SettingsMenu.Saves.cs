/*
 * Swaps the game's stored progress for that of a preset, a snapshot or the clipboard, writes the
 * current one out to them, and wipes it. Loads meet in Load, which reads the payload before
 * ReplaceStore touches the store and the menus reload; resets meet in Reset, which wipes behind
 * the shutter. Work on presets goes through WithDebugSaveSlots and may run later than the call,
 * because the config may have to be fetched first. Work on snapshot files goes through WithFiles,
 * which turns file errors into a warning.
 */
namespace Dunmere;

/// <summary>The developer panel's ways to another state: presets, snapshots, pasted text, and the resets.</summary>
public sealed partial class SettingsMenu
{
    /// <summary>
    /// Null until a load has brought it; payloads saved to slots are kept in it, not in a file.
    /// </summary>
    private DebugSaveSlotsConfig? debugSaveSlotsConfig;

    /// <summary>The number of rebirths whose presets are listed.</summary>
    private int debugSavePrestige;

    public int DebugSlotCount => debugSaveSlotsConfig?.Slots.Count ?? 0;

    internal string PresetsLabel => PrestigeLevels().Count == 0 ? "No saves" : $"Prestige {debugSavePrestige}";

    /// <summary>The presets of the chosen prestige level, each with its place among all.</summary>
    internal IEnumerable<(int Index, DebugSaveSlotsConfig.Slot Slot)> ListedPresets =>
        FilledSlots().Where(preset => GetDebugSlotMetadata(preset.Slot).Prestige == debugSavePrestige);

    public static (int Stage, int Prestige) GetDebugSlotMetadata(DebugSaveSlotsConfig.Slot? slot)
    {
        // A stage above 0 makes both of the slot's own figures count. With stage 0 and prestige 3
        // the 3 is ignored, and both are read from the payload.
        if (slot is { stage: > 0 }) return (slot.stage, slot.prestige);
        DebugSaveSnapshotService.TryGetMetadata(slot?.payload, out var stage, out var prestige);
        return (stage, prestige);
    }

    /// <summary>
    /// Direction 0 keeps the chosen level while it has presets, takes the lowest if it has none,
    /// and redraws the list.
    /// </summary>
    public void RefreshDebugSaveSlots() => SelectDebugSavePrestige(0);
    public void BT_DebugSelectNextSavePrestige() => SelectDebugSavePrestige(1);
    public void BT_DebugSelectPreviousSavePrestige() => SelectDebugSavePrestige(-1);

    /// <summary>Goes round at both ends.</summary>
    public void SelectDebugSavePrestige(int direction) => WithDebugSaveSlots(() =>
    {
        // Adding the count keeps the sum from falling below zero: with levels 0, 2, 5 and 0
        // chosen, a step of -1 gives (3 + 0 - 1) % 3 = 2, which is level 5. A chosen level that
        // isn't listed counts as the first place.
        if (PrestigeLevels() is { Count: > 0 } levels)
            debugSavePrestige = levels[(levels.Count + Math.Max(levels.IndexOf(debugSavePrestige), 0) + direction) % levels.Count];
        Content?.Panel?.ListPresets();
    });

    public void BT_DebugLoadSlot(int index) => WithDebugSaveSlots(() =>
    {
        if (debugSaveSlotsConfig!.GetSlot(index) is not { } slot)
        {
            Warn($"[DebugSave] Invalid slot index {index}.");
            return;
        }
        Click();
        if (slot.payload.Length == 0) Warn($"[DebugSave] Slot {index} is empty.");
        else Load(slot.payload, $"slot {index}");
    });

    /// <summary>It lasts until the program ends.</summary>
    public void BT_DebugSaveToSlot(int index) => WithDebugSaveSlots(() =>
    {
        if (index < 0)
        {
            Warn($"[DebugSave] Invalid slot index {index}.");
            return;
        }
        Click();
        var payload = Clipboard.Text = DebugSaveSnapshotService.BuildCloudPayload();
        debugSaveSlotsConfig!.SetPayload(index, payload);
        var slot = debugSaveSlotsConfig.Slots[index];
        // Writes into the slot's own fields, because GetDebugSlotMetadata prefers them to the
        // payload; the old figures would otherwise stand beside the new save.
        DebugSaveSnapshotService.TryGetMetadata(payload, out slot.stage, out slot.prestige);
        var news = "[DebugSave] Saved to " + (slot.label.Length > 0 ? slot.label : $"Slot {index}");
        Log.Info($"{news}: {payload}");
        (DebugNews, debugSavePrestige) = (news + ".", slot.prestige);
        RefreshDebugSaveSlots();
    });

    public void BT_DebugSaveToConsole()
    {
        Click();
        Log.Info("[DebugSave] CloudPayload: " + (Clipboard.Text = DebugSaveSnapshotService.BuildCloudPayload()));
        DebugNews = "[DebugSave] The save is on the clipboard.";
    }

    public void BT_DebugLoadFromClipboard()
    {
        Click();
        Load(Clipboard.Text, "the clipboard");
    }

    /// <summary>
    /// The text is filled from left to right, so snapshot is set before its label is read.
    /// </summary>
    public void BT_DebugCreateSnapshot() => WithFiles(() =>
        Tell($"[DebugSave] Snapshot created: {DebugSaveSnapshotService.CreateCurrentSnapshot(out var snapshot)} ({snapshot.label})."));

    public void BT_DebugExportLatestSnapshot() => WithFiles(() =>
    {
        if (DebugSaveSnapshotService.GetLatestSnapshotPath() is { } path) ExportDebugSaveFile(path);
        else Warn("[DebugSave] Create a snapshot before exporting it.");
    });

    public void BT_DebugExportAllSnapshots() => WithFiles(() => ExportDebugSaveFile(DebugSaveSnapshotService.ExportAllSnapshots()));

    public void BT_DebugLoadLatestSnapshot() => WithFiles(() =>
    {
        // The error callback can be empty: a null result goes on as a null payload, and Load
        // reports that under the file's name.
        if (DebugSaveSnapshotService.GetLatestSnapshotPath() is not { } path) Warn("[DebugSave] There is no snapshot.");
        else Load(Json.TryRead<DebugSaveSnapshot>(File.ReadAllText(path), _ => { })?.payload, Path.GetFileName(path));
    });

    public void BT_ResetProgress() => Reset("[ResetProgress]", static then => then());

    /// <summary>
    /// The reload waits for the cloud's answer, whether it is a success or a failure.
    /// </summary>
    public void BT_ResetProgressAndCloudSave() => Reset("[ResetProgress] Local progress wiped.", OverwriteCloud);

    public static void BT_SavesToString()
    {
        Click();
        Log.Info(SaveState.CaptureFromPreferences().ToJson());
    }

    public void BT_LoadSaves()
    {
        Click();
        Warn("[DebugSave] BT_LoadSaves is deprecated (legacySampleData removed). Use DebugLoad buttons instead.");
    }

    /// <summary>A late answer is dropped when the content that asked for it is gone.</summary>
    private void WithDebugSaveSlots(Action ready)
    {
        if (debugSaveSlotsConfig is not null)
        {
            ready();
            return;
        }
        var asker = Content;
        DebugSaveSlotsConfig.LoadForDebugSlots(presets =>
        {
            // Reopened settings have another content, so they drop the answer too. It isn't kept
            // then, and the next request loads again.
            if (IsDestroyed || Content != asker) return;
            debugSaveSlotsConfig = presets;
            if (presets is null) Warn("[DebugSave] DebugSaveSlotsConfig is not assigned.");
            else ready();
        });
    }

    /// <summary>
    /// Clicks on behalf of its callers. An exception other than the two file errors goes on to
    /// whoever pressed the button.
    /// </summary>
    private void WithFiles(Action tool)
    {
        Click();
        try
        {
            tool();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Warn($"[DebugSave] {error.Message}");
        }
    }

    /// <summary>
    /// Numbered before the empty ones are dropped, since loading and saving go by the place in the
    /// full list: of empty, A, empty, B there remain (1, A) and (3, B).
    /// </summary>
    private IEnumerable<(int Index, DebugSaveSlotsConfig.Slot Slot)> FilledSlots() =>
        (debugSaveSlotsConfig?.Slots ?? []).Index().Where(preset => preset.Item.payload.Length > 0);

    private List<int> PrestigeLevels() =>
        [.. FilledSlots().Select(preset => GetDebugSlotMetadata(preset.Slot).Prestige).Distinct().Order()];

    private void ExportDebugSaveFile(string path)
    {
        DebugSaveShareBridge.Share(path);
        Tell("[DebugSave] Export ready: " + path);
    }

    /// <summary>Nothing is wiped for a payload that can't be read.</summary>
    private void Load(string? payload, string source)
    {
        if (DebugSavePayload.TryRead(payload, out var damage) is not { } entries)
        {
            Warn($"[DebugSave] Nothing was loaded from {source}: {damage}");
            return;
        }
        Tell($"[DebugSave] Loading {source}.");
        ReplaceStore(entries);
        // Without a MenuManager the store is replaced but no reload follows, whereas Reset then
        // wipes nothing.
        Menus?.shutter.Show(Menus.Reload);
    }

    private void Reset(string news, Action<Action> beforeReload)
    {
        Click();
        Menus?.shutter.Show(() =>
        {
            var before = Logic.FoundBow;
            ReplaceStore([]);
            Tell($"{news} FoundBow before={before}, after={Logic.FoundBow}");
            // The reload is handed over as a step, so that beforeReload decides when it happens.
            beforeReload(() => Menus?.Reload());
        });
    }

    /// <summary>In one save, so that a kill leaves the old state or the new one.</summary>
    private static void ReplaceStore(IEnumerable<KeyValuePair<string, Preference>> entries)
    {
        ResetGuard.IsResetting = true;
        Prefs.DeleteAll();
        foreach (var (key, entry) in entries) Prefs.Store.Set(key, entry);
        Prefs.Save();
        // Comes last, so that what Logic reads anew is taken from the replaced entries.
        Logic.ResetRuntimeCaches();
    }

    /// <summary>
    /// Runs after the local wipe, with the screen covered. Each way out has to call then, or the
    /// reload would not come.
    /// </summary>
    private void OverwriteCloud(Action then)
    {
        if (SocialManager.instance.Alive() is not { } social)
        {
            Warn("[DebugSave] SocialManager not found. Local progress was wiped, but cloud was not overwritten.");
            then();
            return;
        }
        social.ResetCloudSave(isDone =>
        {
            if (isDone) Tell("[DebugSave] Cloud save overwritten with wiped/default progress.");
            else Warn("[DebugSave] Cloud overwrite failed or platform is not authenticated. Local progress was wiped.");
            then();
        });
    }
}
