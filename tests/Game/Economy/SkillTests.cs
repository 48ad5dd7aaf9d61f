/*
 * Covers the move from numbered skills (skill_0, skill_1) to the JSON document in SkillV2State,
 * and the bonuses drawn from it. A test first puts an old or new save in the store, then StartWith
 * starts an economy with the old skill list and the new catalogue, which loads and converts the
 * save. A catalogue entry's legacyIndex ties it to its old number. Results are read from the
 * stored document or from the totals.
 */
namespace Dunmere.Tests;

public sealed class SkillTests : EconomyTest
{
    private static SkillDefinitionSO Skill(string id, int legacyIndex, params SkillEffectValue[] levels) => new()
    {
        id = id,
        legacyIndex = legacyIndex,
        levels = [.. levels.Select(effect => new SkillLevelDefinition { effects = [effect] })],
    };

    private static SkillEffectValue Effect(SkillEffectType type, int value) => new() { type = type, value = value };

    private void StartWith(SkillsMap.Skills[] old, params SkillDefinitionSO[] catalog) => Start(economy =>
    {
        economy.skills = old;
        economy.skillCatalogV2 = new SkillCatalogSO { skills = [.. catalog] };
    });

    [Fact]
    public void Learned_skills_of_old_saves_become_active_ones()
    {
        Stored(("skill_0", 1), ("skill_5", 7), ("HPSkill", 3));
        StartWith([.. Enumerable.Range(0, 6).Select(_ => new SkillsMap.Skills())], Skill("rage", 0));
        // The stored 7 only means learned, so the level becomes 1. No catalogue entry has index 5,
        // so that skill is kept under an id made from its number.
        Assert.Equal("""
            {"schemaVersion":2,"skills":[{"id":"rage","level":1,"unlockedInRun":true,"activeInRun":true},{"id":"legacy_skill_5","level":1,"unlockedInRun":true,"activeInRun":true}]}
            """, Prefs.GetString("SkillV2State"));
    }

    [Fact]
    public void Bonuses_of_old_skills_come_off_the_stats_exactly_once()
    {
        Stored(("skill_0", 1), ("Crit", 12), ("Arrow", 3));
        SkillsMap.Skills[] old = [new() { crit = 5, arrow = 1 }, new() { crit = 9 }];
        StartWith(old, Skill("rage", 0, Effect(SkillEffectType.CritPercent, 2)), Skill("calm", 1));
        // Only skill 0 was learned, so its 5 and 1 come off: 12 - 5 = 7 and 3 - 1 = 2. The new
        // effect then adds 2 to the crit total, giving 9.
        Assert.Equal((7, 2, 9f), (Logic.Crit, Logic.Arrow, DataManager.CritTotal));
        Assert.Equal((true, false), (Logic.GetSkill(0), Logic.GetSkill(1)));
        // A second start on the same store must not subtract again.
        StartWith(old, Skill("rage", 0), Skill("calm", 1));
        Assert.Equal((7, 2), (Logic.Crit, Logic.Arrow));
    }

    [Fact]
    public void A_skill_that_is_stored_twice_becomes_one()
    {
        Stored(("SkillSchemaVersion", 2), ("SkillV2State", """
            {"schemaVersion":4,"skills":[{"id":"rage","level":2,"unlockedInRun":true},{"id":"legacy_skill_3","level":3,"unlockedInRun":true,"activeInRun":true},
            {"id":"gone","level":1,"activeInRun":true},{"id":"","level":1},{"id":"calm","level":0},null]}
            """));
        StartWith([], Skill("rage", 3));
        var state = Economy.LoadSkillV2StatePayload()!;
        // Index 3 makes legacy_skill_3 the same skill as rage; the merged entry has the higher
        // level and the flags of both. An unknown id is kept, but loses its active flag because it
        // was not unlocked. Entries with an empty id, level 0 or null disappear.
        Assert.Equal([("rage", 3, true, true), ("gone", 1, false, false)],
            state.skills!.Select(s => (s.id, s.level, s.unlockedInRun, s.activeInRun)));
        Assert.StartsWith("{\"schemaVersion\":4,\"skills\":[{\"id\":\"rage\",\"level\":3", Prefs.GetString("SkillV2State"));
    }

    [Theory]
    [InlineData(1, 2, 0)]
    [InlineData(3, 4, 2)]
    [InlineData(5, 4, 2)]
    public void A_skill_adds_the_effects_of_all_levels_it_has(int level, int crit, int freezeSeconds)
    {
        Stored(("SkillSchemaVersion", 2),
            ("SkillV2State", $$"""{"skills":[{"id":"legacy_skill_8","level":{{level}},"activeInRun":true,"unlockedInRun":true},{"id":"calm","level":3}]}"""));
        var rage = Skill("rage", 8, Effect(SkillEffectType.CritPercent, 2), Effect(SkillEffectType.CritPercent, 1),
            Effect(SkillEffectType.CritPercent, 1));
        rage.levels[2].effects.Add(Effect(SkillEffectType.FrozenCharges, 1));
        StartWith([], rage, Skill("calm", 9, Effect(SkillEffectType.CritPercent, 50)));
        var totals = DataManager.GetSkillV2ActiveTotals();
        // Level 3 sums 2 + 1 + 1 = 4 crit, and its one frozen charge counts as 2 seconds. Level 5
        // stops at the three levels defined. The 50 of calm stays out, as it is stored but not
        // active.
        Assert.Equal((crit, freezeSeconds, (float)crit), (totals.critPercent, totals.frozenDurationSeconds, Logic.SkillV2CritPercent));
    }

    [Fact]
    public void A_damaged_document_counts_as_absent_and_is_told_once()
    {
        Stored(("SkillV2State", "{\"skills\":[{]}"), ("skill_0", 1), ("FreezeActivationCostMigrationVersion", 1));
        StartWith([new()], Skill("rage", 0, Effect(SkillEffectType.ArrowFlat, 1)));
        // The old skill_0 is converted as if no document existed, which is where the 1 comes from.
        Assert.Equal(1, DataManager.ArrowTotal);
        Assert.Single(Lines, line => line.Level == LogLevel.Warning);
    }
}
