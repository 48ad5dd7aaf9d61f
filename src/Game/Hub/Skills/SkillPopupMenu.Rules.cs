/*
 * Carries out the player's unlocking, activating, deactivating and upgrading of skills. Each
 * action hands a small change to TryChange, which finds the definition, runs the change on a copy
 * of the entry, and on success saves the document and has DataManager recalculate. Skill points
 * and currencies live in Logic, outside that copy, so a change must finish its checks before it
 * touches them.
 */
namespace Dunmere;

/// <summary>What the player does with a skill. Each returns true when it has changed and stored something.</summary>
public sealed partial class SkillPopupMenu
{
    /// <summary>Changes a copy of the player's entry: what is refused leaves no trace in the kept document.</summary>
    private delegate bool Change(SkillV2EntryPayload entry, SkillDefinitionSO definition);

    /// <summary>The skill is open, not yet active, and the player holds the points for it.</summary>
    public static bool CanActivate(int legacyIndex) =>
        IsOpenByProgress(legacyIndex) && TryGetDefinitionByLegacyIndex(legacyIndex, out var definition)
            && Logic.SkillPoints >= ActivationCost(definition)
        && !(TryGetEntryForLegacyIndex(legacyIndex, out _, out _, out var isActive) && isActive);

    /// <summary>
    /// Costs nothing and leaves the skill inactive; a second call is refused, so nothing is written
    /// again.
    /// </summary>
    public static bool TryUnlockSkill(int legacyIndex) => TryChange(legacyIndex, true, (entry, _) =>
    {
        if (entry.unlockedInRun) return false;
        return entry.unlockedInRun = true;
    });

    /// <summary>
    /// Relies on the stored unlock instead of progress, and never creates an entry.
    /// </summary>
    public static bool TryActivateSkill(int legacyIndex) => TryChange(legacyIndex, false, (entry, definition) =>
        entry is { activeInRun: false, unlockedInRun: true } && Activate(entry, definition));

    public static bool TryDeactivateSkill(int legacyIndex) => TryChange(legacyIndex, false, (entry, definition) =>
        entry.activeInRun && Deactivate(entry, definition));

    /// <summary>Activates an open skill for its points, or gives them back.</summary>
    public static bool TryToggleSkillActive(int legacyIndex) =>
        IsOpenByProgress(legacyIndex) && TryChange(legacyIndex, true, (entry, definition) =>
    {
        // An entry counts as active only while it is also unlocked, so the flag is set along with
        // the toggle. If Activate refuses, the copy is dropped and the flag with it.
        entry.unlockedInRun = true;
        return entry.activeInRun ? Deactivate(entry, definition) : Activate(entry, definition);
    });

    /// <summary>Buys the next level of an active skill.</summary>
    public static bool TryUpgradeSkill(int legacyIndex) =>
        IsOpenByProgress(legacyIndex) && TryChange(legacyIndex, true, (entry, definition) =>
    {
        if (!entry.activeInRun || entry.level >= definition.MaxLevel) return false;
        var next = definition.levels[entry.level];
        var price = GetUpgradeCost(next, entry.level);
        if (IsUpgradeBlockedByPrestige(definition, entry.level, out _) || !CanAffordUpgrade(next.upgradeCurrency, price)) return false;
        // The payment cannot be undone by returning false, so it comes after the last refusal. A
        // free upgrade skips it and reports no spending.
        if (price > 0) SpendUpgradeCurrency(next.upgradeCurrency, price);
        entry.unlockedInRun = true;
        entry.level++;
        return true;
    });

    private static bool TryChange(int legacyIndex, bool createsEntry, Change change)
    {
        if (!TryGetDefinitionByLegacyIndex(legacyIndex, out var definition)) return false;
        var state = LoadState() ?? new SkillV2StatePayload();
        var old = FindEntry(state, definition.id);
        if (old is null && !createsEntry) return false;
        // A skill without an entry starts at level 1, so its first upgrade is the one to level 2.
        var entry = old is null ? new SkillV2EntryPayload { id = definition.id, level = 1 } : old with { };
        if (!change(entry, definition)) return false;
        if (old is null) state.skills.Add(entry);
        else state.skills[state.skills.IndexOf(old)] = entry;
        // Saving rebuilds the cached entries and used points, so it must come before the
        // recalculation that follows from the state.
        SaveState(state);
        DataManager.instance?.RecalculateLegacySkillsFromState();
        return true;
    }

    private static bool Activate(SkillV2EntryPayload entry, SkillDefinitionSO definition)
    {
        var cost = ActivationCost(definition);
        if (Logic.SkillPoints < cost) return false;
        if (cost > 0)
        {
            Logic.SkillPoints -= cost;
            QuestEventBus.Raise("skill_spend_points", 1);
        }
        // everActivated survives deactivation, so activating the same skill again does not count
        // as a new one.
        if (!entry.everActivated) QuestEventBus.Raise("skill_unlock_new", 1);
        entry.everActivated = entry.activeInRun = true;
        return true;
    }

    private static bool Deactivate(SkillV2EntryPayload entry, SkillDefinitionSO definition)
    {
        entry.activeInRun = false;
        // The points move from used back to held, so their sum stays the same: 3 held and 2 used
        // become 5 held and 0 used. The level is kept.
        Logic.SkillPoints += ActivationCost(definition);
        return true;
    }
}
