namespace Dunmere;

/// <summary>
/// The way from the old skills to today's. The old ones had added their bonuses to the hero's stats; these come off once,
/// when the skills document takes over.
/// </summary>
public sealed partial class DataManager
{
    private const string ContributionStem = "LegacySkillContribution_";

    private static readonly LegacySkillStat[] LegacySkillStats =
    [
        new("Crit", skill => skill.crit, () => Logic.Crit, value => Logic.Crit = value),
        new("Regen", skill => skill.regen, () => Logic.Regen, value => Logic.Regen = value),
        new("Leech", skill => skill.leech, () => Logic.Leech, value => Logic.Leech = value),
        new("Burn", skill => skill.burn, () => Logic.Burn, value => Logic.Burn = value),
        new("Arrow", skill => skill.arrow, () => Logic.Arrow, value => Logic.Arrow = value),
        new("Frozen", skill => skill.frozen, () => Logic.Frozen, value => Logic.Frozen = value),
        new("Invincibles", skill => skill.invincibles, () => Logic.Invincibles, value => Logic.Invincibles = value),
    ];

    /// <summary>Makes the skills document of a slot that has none, from the old skills it owns.</summary>
    public void EnsureSkillV2MigratedFromLegacy()
    {
        if (SlotPrefs.GetInt("SkillSchemaVersion") < SkillSchemaVersionV2)
        {
            if (SkillV2State.Load() is { } state)
            {
                if (NormalizeSkillV2StateIds(state)) SaveSkillV2StatePayload(state);
            }
            else
            {
                state = new SkillV2State { schemaVersion = SkillSchemaVersionV2 };
                for (var i = 0; i < skills.Length; i++)
                    if (Logic.GetSkill(i))
                        state.skills!.Add(new SkillV2Entry
                        {
                            id = ResolveSkillIdByLegacyIndex(i), level = 1, unlockedInRun = true, activeInRun = true,
                        });
                SlotPrefs.SetString("SkillV2State", Json.Write(state));
            }
            SlotPrefs.SetInt("SkillSchemaVersion", SkillSchemaVersionV2);
        }
        CleanupLegacySkillRuntimeKeysOnce();
    }

    public static void CleanupLegacySkillRuntimeKeysOnce()
    {
        if (SlotPrefs.GetFlag("SkillV2LegacyRuntimeCleanupDone")) return;
        foreach (var name in (ReadOnlySpan<string>)
        [
            "HPSkill", "ATKSkill", "DEFSkill", "XPSkill", "FrozenDurationSeconds", "InvincibleDurationSeconds",
        ])
            SlotPrefs.Delete(name);
        SlotPrefs.SetFlag("SkillV2LegacyRuntimeCleanupDone", true);
    }

    /// <summary>Makes the old ownership flags mirror the active skills, and takes the old bonuses out of the stats.</summary>
    public void RecalculateLegacySkillsFromState()
    {
        if (!TryRecalculateFromSkillV2()) ClearLegacySkillValues();
    }

    /// <summary>False as long as the catalogue does not stand for every old skill, or the slot has no skills.</summary>
    public bool TryRecalculateFromSkillV2()
    {
        if (skillCatalogV2?.skills is not { Count: > 0 }) return false;
        for (var i = 0; i < skills.Length; i++)
            if (FindSkillDefinitionByLegacyIndex(i) is null) return false;
        if (LoadSkillV2StatePayload()?.skills is not { Count: > 0 } entries) return false;

        EnsureLegacyContributionBaselinesFromDataManager();
        for (var i = 0; i < skills.Length; i++) Logic.SetSkill(i, false);
        foreach (var entry in entries)
            if (entry.activeInRun && FindSkillDefinitionById(entry.id) is { MaxLevel: > 0 } skill && skill.legacyIndex >= 0
                && skill.legacyIndex < skills.Length)
                Logic.SetSkill(skill.legacyIndex, true);
        ClearLegacySkillValues();
        return true;
    }

    /// <summary>Writes down, once for each slot, how much of each stat came from the old skills.</summary>
    public void EnsureLegacyContributionBaselinesFromDataManager()
    {
        if (skills.Length == 0 || SlotPrefs.Has(ContributionStem + "Crit")) return;
        foreach (var stat in LegacySkillStats)
        {
            var sum = 0;
            for (var i = 0; i < skills.Length; i++)
                if (Logic.GetSkill(i)) sum += stat.Bonus(skills[i]);
            SlotPrefs.SetInt(ContributionStem + stat.Name, sum);
        }
    }

    /// <summary>Moves a stat by the change of what the old skills contribute to it. The first call only writes it down.</summary>
    public static void ApplyLegacySkillContributionDelta(string statKey, int newContribution, Func<int> getter, Action<int> setter)
    {
        var name = ContributionStem + statKey;
        if (SlotPrefs.Has(name) && SlotPrefs.GetInt(name) is var old && old != newContribution) setter(getter() + newContribution - old);
        SlotPrefs.SetInt(name, newContribution);
    }

    private static void ClearLegacySkillValues()
    {
        Logic.XPSkill = Logic.HPSkill = Logic.ATKSkill = Logic.DEFSkill = 0;
        foreach (var stat in LegacySkillStats) ApplyLegacySkillContributionDelta(stat.Name, 0, stat.Get, stat.Set);
        Logic.FrozenDurationSeconds = Logic.InvincibleDurationSeconds = 0;
    }

    private sealed record LegacySkillStat(string Name, Func<SkillsMap.Skills, int> Bonus, Func<int> Get, Action<int> Set);
}
