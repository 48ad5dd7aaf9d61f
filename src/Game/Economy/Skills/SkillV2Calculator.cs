/*
 * Turns the skills document of the active slot and the catalogue into one SkillV2Totals.
 * GetActiveTotals is the way in: it compares the catalogue and the raw document text with those in
 * _last and calls Sum only when one of them differs. Sum loads the document, indexes the
 * definitions by id, resolves each active entry and adds the effects of its levels. A catalogue
 * object that is changed in place while the document stays the same is therefore not counted anew.
 */
namespace Dunmere;

/// <summary>Sums the effects of the active skills. Counts anew only when the document or the catalogue is another.</summary>
public static class SkillV2Calculator
{
    private const int DefaultSkillEffectDurationSeconds = 2;
    internal const string LegacyIdStem = "legacy_skill_";

    private static (SkillCatalogSO? Catalog, string Document, SkillV2Totals Totals) _last = (null, "", default);

    public static SkillV2Totals GetActiveTotals(SkillCatalogSO? catalog)
    {
        if (catalog?.skills is not { Count: > 0 }) return default;
        var document = SlotPrefs.GetString("SkillV2State");
        if (_last.Catalog != catalog || _last.Document != document) _last = (catalog, document, Sum(catalog.skills));
        return _last.Totals;
    }

    /// <summary>The document of the active slot, none when it holds no list of skills.</summary>
    public static SkillV2State? LoadState() => SkillV2State.Load() is { skills: not null } state ? state : null;

    /// <summary>The definition of a stored id, which may also name the old place of a skill.</summary>
    public static SkillDefinitionSO? ResolveDefinition(string? id, Dictionary<string, SkillDefinitionSO> byId, List<SkillDefinitionSO> all)
    {
        if (string.IsNullOrEmpty(id)) return null;
        if (byId.TryGetValue(id, out var definition)) return definition;
        // "legacy_skill_3" finds the first skill whose legacyIndex is 3. Current ids are tried
        // before, so an exact match wins.
        return TryParseLegacyId(id, out var legacyIndex) ? all.Find(skill => skill?.legacyIndex == legacyIndex) : null;
    }

    internal static bool TryParseLegacyId(string id, out int legacyIndex)
    {
        // Stays -1 when the stem is missing, but a failed TryParse sets it to 0, so callers must
        // look at the result first.
        legacyIndex = -1;
        return id.StartsWith(LegacyIdStem, StringComparison.Ordinal)
            && int.TryParse(id.AsSpan(LegacyIdStem.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out legacyIndex);
    }

    private static SkillV2Totals Sum(List<SkillDefinitionSO> all)
    {
        var totals = new SkillV2Totals();
        if (LoadState()?.skills is not { Count: > 0 } entries) return totals;
        var byId = new Dictionary<string, SkillDefinitionSO>(StringComparer.Ordinal);
        // Of two definitions with the same id the later one counts.
        foreach (var skill in all)
            if (!string.IsNullOrEmpty(skill?.id)) byId[skill.id] = skill;

        foreach (var entry in entries)
        {
            if (entry is not { activeInRun: true, level: > 0 } || ResolveDefinition(entry.id, byId, all)?.levels is not { } levels)
                continue;
            // Levels build on each other: an entry at level 3 adds the effects of levels 1, 2 and
            // 3. A level beyond the list adds what the list has.
            foreach (var level in levels.Take(entry.level))
                foreach (var effect in level?.effects ?? [])
                    totals.Add(effect);
        }
        // Only after the whole sum is it certain that no effect brought a duration; charges
        // without one get 2 seconds.
        if (totals is { frozenCharges: > 0, frozenDurationSeconds: <= 0 }) totals.frozenDurationSeconds = DefaultSkillEffectDurationSeconds;
        if (totals is { invincibleCharges: > 0, invincibleDurationSeconds: <= 0 })
            totals.invincibleDurationSeconds = DefaultSkillEffectDurationSeconds;
        return totals;
    }
}
