using System.Text;
using System.Text.Json;

namespace Dunmere;

/// <summary>Writes the document that leaves the device, and takes over a received one as far as it is ahead.</summary>
public static partial class CloudSaveSerializer
{
    /// <summary>Takes a writer of the old format for the sake of its callers; that format is only read.</summary>
    public static byte[] BuildSaveBytes(Func<string>? legacyProvider, IEnumerable<CloudSaveEntry>? extras, bool verbose) =>
        Write(SaveState.CaptureFromPreferences(), extras, verbose);

    internal static byte[] Write(SaveState state, IEnumerable<CloudSaveEntry>? extras, bool verbose)
    {
        var payload = new CloudSavePayload { version = 1, structuredData = state.ToJson(), extras = [.. extras ?? []] };
        var text = Json.Write(payload);
        if (verbose) Log.Info($"CloudSaveSerializer: writing payload v{payload.version} ({text.Length} chars)");
        return Encoding.UTF8.GetBytes(text);
    }

    public static bool TryParse(byte[]? bytes, bool verbose, out CloudSavePayload payload)
    {
        payload = new();
        if (bytes is not { Length: > 0 }) return Refuse("empty save data.");
        var text = Encoding.UTF8.GetString(bytes);
        if (string.IsNullOrWhiteSpace(text)) return Refuse("save text is empty.");
        if (text.AsSpan().TrimStart().StartsWith("{"))
        {
            try
            {
                payload = Json.Read<CloudSavePayload>(text)!;
                if (verbose) Log.Info($"CloudSaveSerializer: parsed JSON payload v{payload.version}.");
                return true;
            }
            catch (JsonException error)
            {
                Log.Warning($"CloudSaveSerializer: failed to parse JSON payload, fallback to legacy. Error: {error.Message}");
            }
        }
        payload = new CloudSavePayload { legacyData = text };
        if (verbose) Log.Info("CloudSaveSerializer: detected legacy payload.");
        return true;

        bool Refuse(string reason)
        {
            if (verbose) Log.Warning("CloudSaveSerializer: " + reason);
            return false;
        }
    }

    /// <summary>
    /// Takes over a received copy. Each hero is replaced only by one who has come further, and what travels beside him comes only
    /// with him. What was paid for is never lost between the two. False when the bytes cannot be read; then nothing has changed.
    /// </summary>
    public static bool TryApply(byte[]? bytes, bool verbose, out bool appliedCoreData, out bool appliedExtras) =>
        TryApply(bytes, verbose, out appliedCoreData, out appliedExtras, []);

    /// <param name="heroes">Gets the slots whose heroes were replaced.</param>
    internal static bool TryApply(byte[]? bytes, bool verbose, out bool appliedCoreData, out bool appliedExtras, HashSet<string> heroes)
    {
        appliedCoreData = appliedExtras = false;
        if (!TryParse(bytes, verbose, out var payload)) return false;

        var (paid, before) = (PaidOrders.AtStake(), SaveState.CaptureFromPreferences());
        appliedCoreData = ApplyStructuredData(payload.structuredData, before, verbose, payload.extras, heroes);
        if (!appliedCoreData && payload.legacyData.Length > 0
            && !TryApplyLegacyData(payload.legacyData, verbose, heroes, out appliedCoreData)) return false;

        var carriesCoreData = payload.structuredData.Length > 0 || payload.legacyData.Length > 0;
        if (appliedCoreData)
        {
            foreach (var hero in heroes) BattleEarnings.ForgetHero(hero);
            var daily = Prefs.GetString(DailySave);
            appliedExtras = ApplyExtraEntries(payload.extras.Where(IsOfThem), verbose);
            var theirs = payload.extras.Find(static entry => entry?.key == DailySave)?.value;
            if (heroes.Count < Logic.KnownProgressSlots.Count && daily.Length > 0)
                Prefs.SetString(DailySave, DailyRewardSave.Merge(daily, theirs, heroes));
        }
        else if (!carriesCoreData) appliedExtras = ApplyExtraEntries(payload.extras, verbose);
        else if (verbose && payload.extras.Count > 0)
            Log.Info("CloudSaveSerializer: skipped extras because core save payload was not applied.");
        if (appliedCoreData) PaidOrders.CarryOver(paid, payload.extras, heroes);
        else if (carriesCoreData) PaidOrders.TakeFrom(payload.extras);

        MarkMissingPrestigePerkRestoreIfNeeded(appliedCoreData && heroes.Contains(Logic.progressSlot), verbose);
        // Only whose hero was further elsewhere goes on with the one who was played there last.
        if (appliedCoreData && !before.IsOutrun) Logic.progressSlot = before.activeProgressSlot;
        if (appliedCoreData || appliedExtras) Logic.ResetRuntimeCaches();
        return true;

        bool IsOfThem(CloudSaveEntry? entry) => entry?.key switch
        {
            null => false,
            // Of a copy that is taken over in part, only the list of orders tells whose bonus it was.
            nameof(Logic.NoAds2BonusGranted) => heroes.Count == Logic.KnownProgressSlots.Count,
            var key => HeroOf(key, Logic.progressSlot) is not { } hero || heroes.Contains(hero),
        };
    }

    /// <summary>
    /// Replaces each hero by one who has come further. Of the others only the discovered gates are taken, of a damaged one nothing.
    /// </summary>
    /// <param name="structuredData">The text of a <see cref="SaveState"/>.</param>
    /// <param name="current">The progress on this device; none to replace it all.</param>
    /// <param name="verbose">Whether the log tells what was done.</param>
    /// <param name="extras">What travelled beside it.</param>
    /// <param name="heroes">Gets the slots whose heroes were replaced.</param>
    public static bool ApplyStructuredData(string? structuredData, SaveState? current, bool verbose,
        List<CloudSaveEntry>? extras = null, HashSet<string>? heroes = null)
    {
        try
        {
            if (SaveState.FromJson(structuredData) is not { } received) return false;
            var sound = new SaveState { slots = [.. received.slots] };
            var isApplied = current is null
                || received.KeepWhoIsAhead(current) && LeaveOutDamaged(received, sound, current, extras ?? []);
            if (isApplied)
            {
                ForgetReplacedHeroes(received);
                received.ApplyToPreferences();
                heroes?.UnionWith(SaveState.SlotKeys.Where((_, i) => received.slots.ElementAtOrDefault(i) is not null));
                Logic.ApplyFreezeActivationCostMigration();
            }
            if (sound.MergePrestigeGateDiscoveries()) Prefs.Save();
            sound.NoteInCloud();
            if (verbose) Log.Info(isApplied
                ? "CloudSaveSerializer: structured data applied."
                : "CloudSaveSerializer: structured payload is not newer, skipping.");
            return isApplied;
        }
        catch (Exception error)
        {
            Log.Warning($"CloudSaveSerializer: failed to apply structured data: {error.Message}");
        }
        return false;
    }

    /// <summary>Their perks and quests go with them. Those of the newcomers, if they have any, travel beside their entries.</summary>
    private static void ForgetReplacedHeroes(SaveState received)
    {
        foreach (var (prefix, slot) in SaveState.SlotKeys.Zip(received.slots))
        {
            if (slot is null) continue;
            Logic.SetPrestigePerkSaveRawForSlot(prefix, null);
            SetSlotScopedStringValue(QuestSave, prefix, null);
        }
    }

    private static bool TryApplyLegacyData(string text, bool verbose, HashSet<string> heroes, out bool applied)
    {
        applied = false;
        try
        {
            applied = Logic.ShouldLoadData(text, heroes) && heroes.Count > 0;
            var isAnyPlayed = Logic.KnownProgressSlots.Any(static hero => Prefs.GetInt(hero + "Step") > 0);
            if (applied && !isAnyPlayed) heroes.UnionWith(Logic.KnownProgressSlots);
            if (applied) Logic.ConvertToData(text, heroes);
            if (verbose) Log.Info(applied
                ? "CloudSaveSerializer: legacy payload applied."
                : "CloudSaveSerializer: legacy payload skipped (already up to date).");
            return true;
        }
        catch (FormatException error)
        {
            applied = false;
            heroes.Clear();
            Log.Error($"CloudSaveSerializer: failed to apply legacy data: {error.Message}");
            return false;
        }
    }

    /// <summary>A copy of a reborn hero without perks and currency lost them on its way; the economy makes up for it.</summary>
    private static void MarkMissingPrestigePerkRestoreIfNeeded(bool appliedCoreData, bool verbose)
    {
        if (!appliedCoreData || Logic.PrestigeLevel < 1 || Logic.PrestigeCurrency != 0 || Logic.HasPrestigePerkSave()) return;
        Prefs.SetInt("cloud.restoreMissingPrestigePerks.pending", 1);
        Prefs.SetString("cloud.restoreMissingPrestigePerks.slot", Logic.progressSlot);
        Prefs.Save();
        if (verbose) Log.Info($"CloudSaveSerializer: scheduled prestige perk restore compensation for slot '{Logic.progressSlot}'.");
    }
}
