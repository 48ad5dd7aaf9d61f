/*
 * Looks potion definitions up by id through a dictionary that is built from the list on the first
 * query, and again when the list's length has changed.
 */
using System.Diagnostics.CodeAnalysis;
using vendrel.localization;

namespace Dunmere;

public enum PotionEffectType { Hp, Atk, Def, Xp, Crit, Regen, Burn, Leech }

/// <summary>The looks and effects of potions by id, letter case aside.</summary>
public sealed class PotionCatalogSO
{
    public List<PotionDefinition> definitions = [];

    private Dictionary<string, PotionDefinition>? _cache;
    /// <summary>
    /// Only the count is compared: swapping an entry or editing an id at the same length goes
    /// unnoticed until RebuildCache is called.
    /// </summary>
    private int _cachedCount;

    public bool TryGetDefinition(string? id, [NotNullWhen(true)] out PotionDefinition? definition)
    {
        definition = null;
        if (string.IsNullOrEmpty(id)) return false;
        if (_cache is null || _cachedCount != definitions.Count) RebuildCache();
        return _cache.TryGetValue(id, out definition);
    }

    [MemberNotNull(nameof(_cache))]
    public void RebuildCache()
    {
        _cache = new Dictionary<string, PotionDefinition>(StringComparer.OrdinalIgnoreCase);
        _cachedCount = definitions.Count;
        // Of two entries whose ids differ only in case, the later one wins; null entries and empty
        // ids are skipped.
        foreach (var definition in definitions)
            if (!string.IsNullOrEmpty(definition?.id)) _cache[definition.id] = definition;
    }
}

public sealed class PotionDefinition
{
    public string id = "";
    public PotionEffectType effectType;
    public Sprite? icon;
    [TextKey]
    public string titleLocalizationKey = "";
    public bool isPercent;
}
