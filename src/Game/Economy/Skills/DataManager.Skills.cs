/*
 * Loads, cleans and saves the skills document of the slot, and finds skills in the catalogue by id
 * or by their old index. Loading normalizes the entries and writes the document back only if that
 * changed something. Ids in the old index form are translated to catalogue ids on the way, which
 * can make two entries collide; these are merged.
 */
namespace Dunmere;

/// <summary>The skills document in the economy: its clean-up, and what the active skills add.</summary>
public sealed partial class DataManager
{
    private const int SkillSchemaVersionV2 = 2;

    /// <summary>What all active skills add together; nothing without a catalogue.</summary>
    public static SkillV2Totals GetSkillV2ActiveTotals()
    {
        // Reading the totals has a side effect: the crit percentage is copied to Logic on each
        // call.
        var totals = SkillV2Calculator.GetActiveTotals(instance?.skillCatalogV2);
        Logic.SkillV2CritPercent = totals.critPercent;
        return totals;
    }

    public static float ResolveSkillDurationSeconds(int durationFromSkills) => durationFromSkills <= 0 ? 2 : durationFromSkills;

    public SkillDefinitionSO? FindSkillDefinitionById(string? id) =>
        string.IsNullOrEmpty(id) ? null : skillCatalogV2?.skills?.Find(skill => skill?.id == id);

    /// <summary>
    /// Negative indexes are turned away first, or they could match a catalogue skill that carries a
    /// negative index itself.
    /// </summary>
    public SkillDefinitionSO? FindSkillDefinitionByLegacyIndex(int legacyIndex) =>
        legacyIndex < 0 ? null : skillCatalogV2?.skills?.Find(skill => skill?.legacyIndex == legacyIndex);

    /// <summary>
    /// Without a catalogue entry or a usable id the result is the old stem plus the index, a form
    /// that ResolveSkillId can translate later once the catalogue knows the skill.
    /// </summary>
    public string ResolveSkillIdByLegacyIndex(int legacyIndex) =>
        FindSkillDefinitionByLegacyIndex(legacyIndex)?.id is { Length: > 0 } id
            ? id
            : SkillV2Calculator.LegacyIdStem + legacyIndex.ToString(CultureInfo.InvariantCulture);

    /// <summary>The catalogue's id of a skill that may be stored under its old place.</summary>
    public string ResolveSkillId(string id) =>
        FindSkillDefinitionById(id) is null && SkillV2Calculator.TryParseLegacyId(id, out var legacyIndex)
            ? ResolveSkillIdByLegacyIndex(legacyIndex)
            : id;

    public SkillV2State? LoadSkillV2StatePayload()
    {
        var state = SkillV2State.Load();
        if (NormalizeSkillV2StateIds(state)) SaveSkillV2StatePayload(state);
        return state;
    }

    public void SaveSkillV2StatePayload(SkillV2State? state)
    {
        if (state is null) return;
        state.skills ??= [];
        state.skills.RemoveAll(IsUnusable);
        // Versions below 3 are written as 2, while 3 and above are kept, so a newer document is
        // not marked down.
        if (state.schemaVersion < 3) state.schemaVersion = SkillSchemaVersionV2;
        SlotPrefs.SetString("SkillV2State", Json.Write(state));
        SlotPrefs.SetInt("SkillSchemaVersion", state.schemaVersion);
    }

    /// <summary>Gives each skill its catalogue id and one entry. True when that changed the state.</summary>
    public bool NormalizeSkillV2StateIds(SkillV2State? state)
    {
        if (state is null) return false;
        if (state.skills is null)
        {
            // Counts as a change, so the caller saves the empty list.
            state.skills = [];
            return true;
        }
        var changed = false;
        var clean = new List<SkillV2Entry>();
        foreach (var entry in state.skills)
        {
            if (IsUnusable(entry)) continue;
            var id = ResolveSkillId(entry.id);
            // A skill that is not unlocked cannot be active; such an entry is corrected and marks
            // the state as changed.
            var active = entry.unlockedInRun && entry.activeInRun;
            changed |= id != entry.id || active != entry.activeInRun;
            // Duplicates keep the best of both: levels 1 and 3 become 3, and being unlocked or
            // active in either is enough. The merge works on the copies made below, not on the
            // loaded entries.
            if (clean.Find(kept => kept.id == id) is { } first)
            {
                first.unlockedInRun |= entry.unlockedInRun;
                first.activeInRun |= active;
                first.level = Math.Max(first.level, entry.level);
            }
            else
            {
                clean.Add(new SkillV2Entry { id = id, level = entry.level, unlockedInRun = entry.unlockedInRun, activeInRun = active });
            }
        }
        // Dropped and merged entries set no flag in the loop; the shorter list reveals them.
        changed |= clean.Count != state.skills.Count;
        if (changed) state.skills = clean;
        return changed;
    }

    private static bool IsUnusable(SkillV2Entry? entry) => entry is not { level: > 0 } || string.IsNullOrEmpty(entry.id);
}
