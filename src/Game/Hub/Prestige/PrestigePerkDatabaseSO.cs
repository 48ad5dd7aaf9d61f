/*
 * Holds the list of perks and sums up what the owned ones bring. Authored reads the list, turns
 * the ids in Requires into links through LinkPrerequisites, reports bad ids and has the board
 * layout checked against the perks. Totals aren't stored: each call takes the levels from Logic,
 * so they follow a purchase at once.
 */
using System.Text;

namespace Dunmere;

/// <summary>All perks, and what the owned ones add up to.</summary>
public sealed partial class PrestigePerkDatabaseSO
{
    private const string File = "settings/perks.json";

    public List<PrestigePerkSO> perks = [];

    public static PrestigePerkDatabaseSO Authored()
    {
        var database = AssetFiles.ReadOrDefault<PrestigePerkDatabaseSO>(File, static database => database.LinkPrerequisites());
        // Find returns the first perk with an ID, so of two that share one only the later is
        // reported. The perk stays in the list.
        foreach (var (i, perk) in database.perks.Index())
            if (perk.ID.Length == 0 || database.perks.Find(other => other.ID == perk.ID) != perk)
                AssetFiles.Report($"assets/{File}: perks[{i}] needs an ID of its own.");
        // The board itself is read only when it is opened.
        PrestigeBoardLayoutSO.Authored().CheckPerks(database);
        return database;
    }

    /// <summary>
    /// Several perks may share an effect; this gives the first of them, or null.
    /// </summary>
    public PrestigePerkSO? GetPerkByEffectKey(PrestigePerkEffectKey key) => perks?.Find(perk => perk?.EffectKey == key);

    /// <summary>The sum of all perks of that effect: owned level times the amount per level.</summary>
    public int GetEffectValue(PrestigePerkEffectKey key)
    {
        // Level 3 at 5 each and level 1 at 10 of the same effect give 25. Perks without an ID are
        // passed over.
        var total = 0;
        for (var i = 0; i < (perks?.Count ?? 0); i++)
            if (perks![i] is { } perk && perk.EffectKey == key && !string.IsNullOrEmpty(perk.ID))
                total += AppliedValue(perk);
        return total;
    }

    public string BuildDebugSummary()
    {
        if (perks is not { Count: > 0 }) return "Prestige perks: none";
        var text = new StringBuilder("Prestige perks:");
        foreach (var perk in perks)
            if (!string.IsNullOrEmpty(perk?.ID))
                text.Append($"\n - {perk.ID} | lvl {Logic.GetPrestigePerkLevel(perk.ID)} | key {perk.EffectKey} | base {perk.EffectValue} "
                    + $"| applied {AppliedValue(perk)}");
        return text.ToString();
    }

    /// <summary>
    /// Looks through the whole list, so a perk may require one that stands further down. Links are
    /// added to what is there, so a second run would double them.
    /// </summary>
    private void LinkPrerequisites()
    {
        foreach (var perk in perks)
            foreach (var id in perk.Requires)
                perk.Prerequisites.Add(perks.Find(other => other.ID == id)
                    ?? throw new InvalidDataException($"assets/{File}: {perk.ID}.Requires: There is no perk '{id}'."));
    }

    /// <summary>
    /// A negative level or amount counts as 0, so no perk can lower a total.
    /// </summary>
    private static int AppliedValue(PrestigePerkSO perk) =>
        Math.Max(Logic.GetPrestigePerkLevel(perk.ID), 0) * Math.Max(perk.EffectValue, 0);
}
