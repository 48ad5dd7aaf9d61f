namespace Dunmere;

/// <summary>
/// The progress of all three slots at one moment: the core of every cloud copy. Applying one never deletes an entry.
/// </summary>
public sealed partial class SaveState
{
    public static readonly IReadOnlyList<string> SlotKeys = Logic.KnownProgressSlots;

    /// <summary>With a slot's prefix, the entry that holds the digest of its hero as the cloud last had him.</summary>
    private const string InCloud = "cloud.hero::";

    public int version = 1;
    public long lastSaveTicks;
    public string activeProgressSlot = "";
    public SlotState?[] slots = new SlotState?[SlotKeys.Count];

    private bool IsAnyPlayed => slots.Any(static slot => slot?.GetInt("Step") > 0);

    /// <summary>Nobody was played here then, or he who was has been replaced by one who had come further elsewhere.</summary>
    internal bool IsOutrun => !IsAnyPlayed || SlotKeys.Zip(slots).Any(hero => hero.First == activeProgressSlot
        && SlotState.FromPreferences(hero.First) is var now && now.GetInt("Step") > 0 && Lead(now, hero.Second) > 0);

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
    /// Leaves out each hero who has come further here, or as far and has done something since the cloud last had him. Where nobody was
    /// played yet, all of them come. False when nobody is left who brings anything.
    /// </summary>
    internal bool KeepWhoIsAhead(SaveState ours)
    {
        var leads = slots.Zip(ours.slots, Lead).ToArray();
        var isAnyAhead = leads.Any(static lead => lead > 0);
        if (!ours.IsAnyPlayed) return isAnyAhead;
        for (var i = 0; i < leads.Length; i++)
            if (leads[i] < 0 || leads[i] == 0 && !GoesOn(slots[i], ours.slots[i], SlotKeys[i])) slots[i] = null;
        return slots.Any(static slot => slot is not null);

        // A hero whom nobody has played has nothing to lose, and comes only with others.
        bool GoesOn(SlotState? theirs, SlotState? mine, string hero) => mine?.GetInt("Step") is null or 0
            ? isAnyAhead && hero != ours.activeProgressSlot
            : mine.Digest() is var digest && digest != theirs!.Digest()
                && Prefs.GetString(InCloud + hero) is var noted && (noted == digest || noted == mine.OldDigest());
    }

    /// <summary>Whether a hero has done nothing since the cloud last had him.</summary>
    internal static bool IsInCloud(string hero) =>
        Prefs.GetString(InCloud + hero) is { Length: > 0 } noted && noted == SlotState.FromPreferences(hero).Digest();

    /// <summary>Notes that what has changed of him since is no deed.</summary>
    internal static void NoteInCloud(string hero) => Prefs.SetString(InCloud + hero, SlotState.FromPreferences(hero).Digest());

    /// <summary>
    /// Notes which heroes are the same here as in this copy, which is the one in the cloud. It lasts at once: the game may be killed, and
    /// who has no such note counts as having done something since.
    /// </summary>
    internal void NoteInCloud()
    {
        foreach (var (hero, slot) in SlotKeys.Zip(slots))
            if (slot?.GetInt("Step") > 0 && slot.Digest() is var digest && digest == SlotState.FromPreferences(hero).Digest())
                Prefs.SetString(InCloud + hero, digest);
        Prefs.Save();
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
