/*
 * Keeps the skills document of the active slot in memory, together with an index by id and the sum
 * of points that active skills hold. LoadState fills this cache when the slot differs from the
 * cached one, after NormalizeAndDeduplicateState has repaired what was read; SaveState writes a
 * document and makes it the cached one. RebuildStateCache sets the slot, document, index and sum
 * together, so that they agree. Lookups by tile go through a second cache, which maps each legacy
 * index to its definition.
 */
using System.Diagnostics.CodeAnalysis;

namespace Dunmere;

/// <summary>The player's skills: read once for each slot, repaired where other writers left something behind, and kept.</summary>
public sealed partial class SkillPopupMenu
{
    private const string SkillV2StateKey = "SkillV2State", SkillSchemaVersionKey = "SkillSchemaVersion";
    private const int SkillSchemaVersionV2 = 2;

    private static SkillCatalogSO? _definitionCacheCatalog;
    private static Dictionary<int, SkillDefinitionSO>? _definitionByLegacyIndex;

    /// <summary>
    /// The slot that the three fields below belong to; null forces the next LoadState to read.
    /// </summary>
    private static string? _stateCacheSlot;
    private static SkillV2StatePayload? _stateCache;
    private static Dictionary<string, SkillV2EntryPayload> _stateEntryById = [];
    private static int _stateUsedActivationPoints;

    /// <summary>Makes the next use read the catalogue and the skills document again.</summary>
    public static void InvalidateRuntimeCaches()
    {
        (_definitionCacheCatalog, _definitionByLegacyIndex, _stateCacheSlot, _stateCache) = (null, null, null, null);
        _stateEntryById = [];
        _stateUsedActivationPoints = 0;
    }

    public static bool TryGetDefinitionForLegacyIndex(int legacyIndex, [NotNullWhen(true)] out SkillDefinitionSO? definition) =>
        TryGetDefinitionByLegacyIndex(legacyIndex, out definition);

    public static bool TryGetDefinitionByLegacyIndex(int legacyIndex, [NotNullWhen(true)] out SkillDefinitionSO? definition)
    {
        definition = null;
        if (DataManager.instance?.skillCatalogV2 is not { } catalog) return false;
        // The map is rebuilt when another catalogue object is in place. Changes inside the same
        // object show only after InvalidateRuntimeCaches.
        if (_definitionByLegacyIndex is null || _definitionCacheCatalog != catalog)
        {
            _definitionCacheCatalog = catalog;
            _definitionByLegacyIndex = [];
            // If two skills share a legacy index, the later one in the catalogue wins.
            foreach (var skill in catalog.skills)
                if (skill is not null) _definitionByLegacyIndex[skill.legacyIndex] = skill;
        }
        return _definitionByLegacyIndex.TryGetValue(legacyIndex, out definition);
    }

    /// <summary>The document of the active slot, or none.</summary>
    public static SkillV2StatePayload? LoadState()
    {
        var slot = Logic.progressSlot;
        if (_stateCacheSlot == slot) return _stateCache;
        // Marks the slot as read before reading. A missing or unreadable document is thus
        // remembered as null and not parsed again on each call, and no entry of the previous slot
        // remains.
        RebuildStateCache(null);
        if (Json.TryRead<SkillV2StatePayload>(SlotPrefs.GetString(SkillV2StateKey), "The skills document") is not { } state) return null;
        var isChanged = NormalizeAndDeduplicateState(state);
        // Comes after the repair, so that the index and the used points are built from the merged
        // entries.
        RebuildStateCache(state);
        if (isChanged) Write(state);
        return state;
    }

    /// <summary>Stores a document, which is the kept one from now on.</summary>
    public static void SaveState(SkillV2StatePayload? state)
    {
        // The object itself is kept, not a copy, so whoever changes it afterwards also changes the
        // cache.
        if (state is null) return;
        state.skills.RemoveAll(static entry => entry is not { level: > 0 } || string.IsNullOrEmpty(entry.id));
        // Lower versions are raised to 2, while 3 and above are left as they are.
        if (state.schemaVersion < 3) state.schemaVersion = SkillSchemaVersionV2;
        Write(state);
        RebuildStateCache(state);
    }

    public static SkillV2EntryPayload? FindEntry(SkillV2StatePayload? state, string? id) =>
        string.IsNullOrEmpty(id) ? null : state?.skills.Find(entry => entry?.id == id);

    /// <summary>The player's state in the skill of a tile; false when he never touched it.</summary>
    public static bool TryGetEntryForLegacyIndex(int legacyIndex, out int level, out bool unlockedInRun, out bool activeInRun)
    {
        (level, unlockedInRun, activeInRun) = (0, false, false);
        if (!TryGetDefinitionByLegacyIndex(legacyIndex, out var definition)) return false;
        // Called for its effect: it makes sure that _stateEntryById belongs to the active slot.
        LoadState();
        if (string.IsNullOrEmpty(definition.id) || !_stateEntryById.TryGetValue(definition.id, out var entry)) return false;
        (level, unlockedInRun, activeInRun) = (entry.level, entry.unlockedInRun, entry.unlockedInRun && entry.activeInRun);
        return true;
    }

    /// <summary>The skill points that the active skills hold.</summary>
    public static int CalculateUsedActivationSkillPointsFromV2State()
    {
        LoadState();
        return _stateUsedActivationPoints;
    }

    /// <summary>The points that the player holds or has spent, and at least those that he has earned in this run.</summary>
    public static int GetEffectiveSkillPointsTotal() =>
        Math.Max(Math.Max(CalculateUsedActivationSkillPointsFromV2State() + Logic.SkillPoints, Logic.SkillPointsTotal), 0);

    /// <summary>Each point opens two tiles.</summary>
    public static bool IsOpenByProgress(int legacyIndex) => legacyIndex >= 0 && legacyIndex < 2 * GetEffectiveSkillPointsTotal();
    /// <summary>
    /// Asks only for progress, so a skill without an entry can be opened too. With 3 points in
    /// total, indices 0 to 5 pass and 6 does not.
    /// </summary>
    public static bool CanOpenPopupForLegacySkill(int legacyIndex) => IsOpenByProgress(legacyIndex);

    private static void Write(SkillV2StatePayload state)
    {
        SlotPrefs.SetString(SkillV2StateKey, Json.Write(state));
        SlotPrefs.SetInt(SkillSchemaVersionKey, Math.Max(state.schemaVersion, SkillSchemaVersionV2));
    }

    /// <summary>Drops what is damaged and merges what stands for the same skill. True when that changed something.</summary>
    private static bool NormalizeAndDeduplicateState(SkillV2StatePayload state)
    {
        // Collects repaired copies, so the entries of the document stay unchanged while they are
        // compared.
        var clean = new List<SkillV2EntryPayload>();
        var isChanged = false;
        foreach (var entry in state.skills)
        {
            if (entry is not { level: > 0 } || string.IsNullOrEmpty(entry.id))
            {
                isChanged = true;
                continue;
            }
            // Active without unlocked is not a valid pair and is read as inactive.
            var isActive = entry.activeInRun && entry.unlockedInRun;
            var repaired = entry with
            {
                id = DataManager.instance?.ResolveSkillId(entry.id) ?? entry.id,
                activeInRun = isActive,
                everActivated = entry.everActivated || isActive,
            };
            // Compares ids after ResolveSkillId, so two entries whose different ids resolve to the
            // same skill meet here.
            if (clean.Find(kept => kept.id == repaired.id) is { } first)
            {
                // The merged entry keeps the best of both: levels 2 and 4 give 4, and a flag set
                // in either stays set. Active still implies unlocked, because each side already
                // kept that rule.
                first.unlockedInRun |= repaired.unlockedInRun;
                first.activeInRun |= repaired.activeInRun;
                first.everActivated |= repaired.everActivated;
                first.level = Math.Max(first.level, repaired.level);
                isChanged = true;
                continue;
            }
            // Records compare by value, so this notices a resolved id, a cleared active flag or an
            // added everActivated.
            isChanged |= repaired != entry;
            clean.Add(repaired);
        }
        if (isChanged) state.skills = clean;
        return isChanged;
    }

    /// <summary>
    /// Takes the document as it is, without repairing it; null leaves an empty index and 0 used
    /// points for the slot.
    /// </summary>
    private static void RebuildStateCache(SkillV2StatePayload? state)
    {
        (_stateCacheSlot, _stateCache, _stateUsedActivationPoints) = (Logic.progressSlot, state, 0);
        _stateEntryById = [];
        foreach (var entry in state?.skills ?? [])
        {
            if (entry is not { level: > 0 } || string.IsNullOrEmpty(entry.id)) continue;
            _stateEntryById[entry.id] = entry;
            // The cost is looked up now and only the sum is kept, so a later change of the
            // catalogue counts only after the next rebuild. A skill without a definition adds 0.
            if (entry.activeInRun) _stateUsedActivationPoints += ActivationCost(DataManager.instance?.FindSkillDefinitionById(entry.id));
        }
    }

    /// <summary>
    /// A missing definition or a negative cost gives 0, so activating can never hand out points.
    /// </summary>
    private static int ActivationCost(SkillDefinitionSO? definition) => Math.Max(definition?.activateCostSkillPoints ?? 0, 0);
}
