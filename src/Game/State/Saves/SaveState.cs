namespace Dunmere;

/// <summary>
/// The progress of all three slots at one moment: the core of every cloud copy. Applying one never deletes an entry.
/// </summary>
public sealed partial class SaveState
{
    public static readonly IReadOnlyList<string> SlotKeys = Logic.KnownProgressSlots;

    public int version = 1;
    public long lastSaveTicks;
    public string activeProgressSlot = "";
    public SlotState?[] slots = new SlotState?[SlotKeys.Count];

    public static SaveState CaptureFromPreferences() => new()
    {
        lastSaveTicks = Clock.UtcNow.Ticks,
        activeProgressSlot = Logic.progressSlot,
        slots = [.. SlotKeys.Select(SlotState.FromPreferences)],
    };

    public string ToJson() => Json.Write(this);

    /// <summary>None for empty text; damaged text is an error.</summary>
    public static SaveState? FromJson(string? json) => Json.Read<SaveState>(json);

    public void ApplyToPreferences()
    {
        Logic.progressSlot = NormalizeSlot(activeProgressSlot);
        foreach (var (prefix, slot) in SlotKeys.Zip(slots))
        {
            if (slot is null) continue;
            slot.Apply(prefix);
            KeepLegacySkillsSettled(prefix);
        }
    }

    /// <summary>
    /// Whether this copy is ahead. The slots are compared in order, each by step, rebirths, level and skill version; the first
    /// difference decides.
    /// </summary>
    public bool IsNewerThan(SaveState? other)
    {
        if (other is null) return true;
        for (var i = 0; i < slots.Length; i++)
        {
            var theirs = i < other.slots.Length ? other.slots[i] : null;
            if (slots[i] is not { } mine)
            {
                if (theirs is not null) return false;
                continue;
            }
            var lead = Lead(mine, theirs);
            if (lead != 0) return lead > 0;
        }
        return false;
    }

    /// <summary>
    /// Leaves out each hero who has come further here. Of two who are level, he stays whose whole progress is ahead, and in any case
    /// he who is played here. Where nobody was played yet, all of them come. False when nobody is ahead.
    /// </summary>
    internal bool KeepWhoIsAhead(SaveState ours)
    {
        var isNewer = IsNewerThan(ours);
        var leads = slots.Zip(ours.slots, Lead).ToArray();
        if (leads.All(static lead => lead <= 0)) return false;
        if (!ours.slots.Any(static slot => slot?.GetInt("Step") > 0)) return true;
        for (var i = 0; i < leads.Length; i++)
            if (leads[i] < 0 || leads[i] == 0 && (!isNewer || SlotKeys[i] == ours.activeProgressSlot)) slots[i] = null;
        return true;
    }

    /// <summary>Takes over only the discovered gates. True when there was a new one.</summary>
    public bool MergePrestigeGateDiscoveries()
    {
        var isChanged = false;
        foreach (var (prefix, slot) in SlotKeys.Zip(slots))
            foreach (var entry in slot?.strings ?? [])
                if (entry.key == SlotState.GatesKey)
                    isChanged |= Logic.MergePrestigeGateDiscoveries(prefix, entry.value);
        return isChanged;
    }

    /// <summary>Above 0 when the first hero is ahead, below when he is behind.</summary>
    private static int Lead(SlotState? mine, SlotState? theirs)
    {
        foreach (var key in (ReadOnlySpan<string>)["Step", "PrestigeLevel", "Level", "SkillSchemaVersion"])
        {
            var difference = (mine?.GetInt(key) ?? 0).CompareTo(theirs?.GetInt(key) ?? 0);
            if (difference != 0) return difference;
        }
        return 0;
    }

    public static string NormalizeSlot(string? slot) => IsKnownSlot(slot) ? slot! : Logic.progressSlot;

    public static bool IsKnownSlot(string? slot) => slot is not null && SlotKeys.Contains(slot);

    /// <summary>
    /// What legacy skills gave was taken off the stats when the new skills came, and the store remembers that beside the
    /// stats. The memory does not travel, so a device that lacks it would take the bonuses off once more.
    /// </summary>
    private static void KeepLegacySkillsSettled(string prefix)
    {
        if (Prefs.GetInt(prefix + "SkillSchemaVersion") < 2) return;
        foreach (var name in Logic.LegacySkillContributions)
            if (!Prefs.Has(prefix + name)) Prefs.SetInt(prefix + name, 0);
    }
}
