/*
 * Checks the JSON documents and flags that adjust the forge, cauldron, arena, enemies, coins and
 * boosters, and the export of two settings assets to the clipboard. The constructor puts the
 * tuning object into the scene and then starts the economy. Tests mostly write a document
 * afterwards and ask the economy for the resulting number, so documents have to be read when
 * needed and not just at the start. The timer flags are handed over through ApplyConfig instead.
 */
namespace Dunmere.Tests;

/// <summary>The documents that tune the economy from afar.</summary>
public sealed class RemoteRulesTests : EconomyTest
{
    private readonly DunmereRemoteTuning _tuning = new();

    public RemoteRulesTests()
    {
        Open(new SceneObject("Tuning") { Components = { _tuning } });
        Start();
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("""{"coins_quality":1.3}""", 1)]
    [InlineData("""{"enabled":true,"coins_quality":1.3}""", 1.3)]
    [InlineData("""{"enabled":true,"coins_quality_multiplier":2}""", 1.5)]
    [InlineData("""{"enabled":true,"coins_quality_multiplier":0.1,"coins_quality":1.3}""", 0.25)]
    [InlineData("""{"enabled":true,"coins_quality_multiplier":-1}""", 1)]
    [InlineData("""{"enabled":tru""", 1)]
    public void The_forge_has_one_factor_for_each_kind_of_roll(string document, float factor)
    {
        // The factor is held between 0.25 and 1.5, and the longer name wins over coins_quality.
        // Without enabled, with a negative factor or with broken JSON it stays at 1.
        _tuning.forge_config_json = document;
        var settings = Economy.dropRewardSettings!;
        settings.coinsReward.magicChance = 0.4f;
        Assert.Equal(factor, Economy.GetForgeQualityMultiplier(settings.coinsReward));
        // The factor hangs on which reward settings are passed in; ordinary drops are not touched.
        Assert.Equal(1, Economy.GetForgeQualityMultiplier(settings.dropReward));
        Assert.Equal(0.4f * factor, Economy.GetEffectiveForgeMagicChance(settings.coinsReward));
        settings.coinsReward.qualities = [new() { multiplier = 2, weight = 1 }];
        // The factor scales just the part above 1: a quality of 2 with 1.3 gives 1 + 1 x 1.3 =
        // 2.3, not 2.6.
        Assert.Equal(1 + factor, Economy.PickQualityMultiplier(settings.coinsReward));
    }

    [Fact]
    public void The_cauldron_asks_for_more_after_the_first_potions()
    {
        _tuning.cauldron_config_json = """{"enabled":true,"charge_requirement_multiplier":1.5,"potion_power_multiplier":9}""";
        Logic.MagicarrN = 4;
        Assert.Equal(7, Economy.GetCauldronChargeRequirement(7));
        // From the fifth potion on the multiplier applies: 7 x 1.5 = 10.5, which counts as 10. A
        // requirement of 0 still asks for 2.
        Logic.MagicarrN = 5;
        Assert.Equal((10, 2), (Economy.GetCauldronChargeRequirement(7), Economy.GetCauldronChargeRequirement(0)));
        // The power multiplier of 9 is held down to 2, so 3 becomes 6, and a negative power
        // becomes 0.
        Assert.Equal([0, 6], new[] { -1, 3 }.Select(Economy.ApplyCauldronPotionPowerMultiplier));
    }

    [Theory]
    [InlineData("", 5, 360, 1, 0.45, 1.5)]
    [InlineData("""{"cycle":{"count":3,"cooldown_hours":2},"enemies":{"run_health_multiplier":1.2},"arena_overrides":[null,{"arena_number":2,"all_health_multiplier":2,"cycle_health_start_multiplier":0}]}""", 3, 120, 2.4, 0, 1)]
    [InlineData("""{"enemies":{"run_health_multiplier":1.2},"arena_overrides":[{"arena_number":7}]}""", 0, 0, 1.2, 0.45, 1)]
    [InlineData("""{"cycle":{"count":3},"arena_overrides":[{"arena_number":0}]}""", 5, 360, 1, 0.45, 1.5)]
    [InlineData("""{"cycle":{"count":3},"arena_overrides":[{"arena_number":1,"all_health_multiplier":-0.5}]}""", 5, 360, 1, 0.45, 1.5)]
    [InlineData("""{"cycle":{"count":3,"health_start_multiplier":1e99}}""", 5, 360, 1, 0.45, 1.5)]
    public void An_arena_document_holds_as_a_whole_or_not_at_all(string document, int plays, int cooldown,
        float runHealth, float start, float coins)
    {
        _tuning.arena_config_json = document;
        // Overrides apply to their own arena, so 1.2 x 2 = 2.4 holds for arena 2, while the entry
        // for arena 7 changes nothing. Even so, a bad value for arena 1 discards the whole
        // document, as does a number too large for a float. A null entry is skipped.
        Logic.ArenaNumber = 2;
        // Two hours are 120 minutes. A valid document without a cycle yields 0 plays and 0
        // minutes, not the defaults of 5 and 360.
        Assert.Equal((plays, cooldown), (Economy.GetArenaPlayCountLimit(), Economy.GetArenaCooldownMinutes()));
        Assert.Equal((runHealth, start, coins),
            (Economy.GetArenaRunEnemyHealthMultiplier(), Economy.GetArenaCycleHealthStartMultiplier(),
                Economy.GetArenaCoinsRewardMultiplier()));
    }

    [Theory]
    [InlineData(0, 5, 1, 1, "none")]
    [InlineData(7, 5, 0.7, 1.3, "remote")]
    [InlineData(7, 0, 0.7, 1.3, "remote")]
    [InlineData(7, 12, 0, 2.5, "remote")]
    [InlineData(1, 3, 0.9, 1.2, "asset")]
    public void Rebirths_change_the_enemies(int prestige, int stage, float damage, float xp, string source)
    {
        // Rebirth 7 is capped at 5 by max, so the rule for 3 applies and the one for 6 is out of
        // reach. Stage 5 takes the entry from stage 1, the first of two, with 30: damage 0.7 and
        // experience 1.3. Stage 0 is treated like stage 1. Stage 12 takes 150, where damage stops
        // at 0 and experience reaches 2.5.
        _tuning.prestige_enemy_scaling_json = """
            {"max":5,"rules":[{"p":6,"l":[{"s":1,"v":1}]},{"p":1,"l":[{"s":5,"v":10}]},{"p":3,"l":[{"s":8,"v":150},{"s":1,"v":30},{"s":1,"v":99},{"s":0,"v":7}]},{"p":0}]}
            """;
        // Used when the document has no entry for the stage: its rule for rebirth 1 begins at
        // stage 5, so stage 3 falls back to these values.
        Economy.prestigeEnemyScalingSettings = new()
        {
            prestigeRules = [new() { levels = [new() { enemyDamagePercent = -10, enemyXpPercent = 20 }] }],
        };
        Logic.PrestigeLevel = prestige;
        Assert.Equal((damage, xp), (Economy.GetPrestigeEnemyDamageMultiplier(stage), Economy.GetPrestigeEnemyXpMultiplier(stage)));
        Economy.ResolvePrestigeEnemyScalingMultipliers(Economy.GetEffectivePrestigeEnemyScalingLevel(),
            stage, out _, out _, out _, out _, out var found);
        Assert.Equal(source, found);
    }

    [Fact]
    public void The_kills_for_skill_points_are_copied_in_the_words_of_the_remote_document()
    {
        new SkillPointKillSettings
        {
            killsPerPoint = [5, 9],
            overflowRewards = [new() { type = SkillPointKillSettings.OverflowRewardType.Crystals, amount = -3 }, new()],
        }.CopyRemoteJsonToClipboard();
        var copied = Json.Read<SkillPointKillSettings.RemoteConfig>(Clipboard.Text)!;
        Assert.Equal([5, 9], copied.kills_per_point);
        // A negative amount is copied as 0, and a reward left at its defaults is 100 coins.
        Assert.Equal([("crystals", 0), ("coins", 100)], copied.overflow_rewards.Select(reward => (reward.type, reward.amount)));
    }

    [Fact]
    public void The_table_of_rebirths_can_be_exported()
    {
        var settings = new PrestigeEnemyScalingSettingsSO
        {
            prestigeRules =
            [
                new() { prestigeLevel = 2, levels = [new() { enemyDamagePercent = -10.12345f }, new() { level = 8, enemyXpPercent = 20 }] },
                new() { prestigeLevel = 0 },
            ],
        };
        settings.CopyRemoteJsonToClipboard();
        // One number stands for both percentages, so the sign of the damage is dropped and the
        // value rounded to three places. The rule for rebirth 0 is left out. Line endings are
        // unified because a raw string takes them from the source file.
        Assert.Equal("""
            {
              "max": -1,
              "rules": [
                {
                  "p": 2,
                  "l": [
                    { "s": 1, "v": 10.123 },
                    { "s": 8, "v": 20 }
                  ]
                }
              ]
            }
            """.ReplaceLineEndings("\n"), Clipboard.Text);
        // The export has to pass the check that a remote document goes through.
        var read = Json.Read<PrestigeEnemyScalingSettingsSO.RemoteConfig>(settings.BuildRemoteJson(false));
        Assert.True(DataManager.TryNormalizePrestigeEnemyScalingConfig(read, out _));
    }

    [Theory]
    [InlineData(false, 5, 8)]
    [InlineData(true, 5, 15)]
    [InlineData(true, 3, 9)]
    [InlineData(true, 1, 3)]
    [InlineData(true, -1, 0)]
    public void The_experience_rune_raises_coins_as_well(bool rune, int amount, int paid)
    {
        (_tuning.CoinsDropRewardMultiplier, _tuning.BoosterXPMultiplier) = (1.5f, 2);
        DataManager.RuntimeXpBoostActive = rune;
        // Both factors are multiplied before rounding: 3 x 1.5 x 2 = 9, where rounding 4.5 first
        // would lose a coin or add one. Without the rune 7.5 counts as 8, and a negative amount
        // pays 0.
        Assert.Equal(paid, Economy.ApplyCampaignCoinsRewardMultiplier(amount));
    }

    [Fact]
    public void A_new_economy_knows_how_boosters_are_timed()
    {
        _tuning.ApplyConfig(new RemoteConfigPayload { booster_xp_use_timer = true, booster_doubleHP_use_timer = false });
        // The new economy copies the timer flags as it starts.
        Start();
        Assert.Equal((true, false), (Economy.useTimerXPBoost, Economy.useTimerDoubleHP));
        DataManager.RuntimeXpBoostActive = true;
        // With a timed booster the runtime flag alone is not enough; the timer must be running
        // too.
        Assert.False(Economy.IsXpRuneActive());
        Logic.SetTimer("xpBoost_active", 3);
        Assert.True(Economy.IsXpRuneActive());
    }

    [Theory]
    [InlineData(3, 0, false)]
    [InlineData(10, 10, true)]
    public void A_booster_that_runs_by_time_keeps_only_what_was_bought_for_good(int charges, int left, bool active)
    {
        (Logic.BoostXPCount, Logic.DoubleHPCount) = (charges, 3);
        DataManager.RuntimeXpBoostActive = true;
        // Switching to time affects the running economy at once. Of the two counts, 3 charges are
        // wiped and the boost ends, while 10 stand for a permanent purchase and stay. Double
        // health is not timed and keeps its 3.
        _tuning.ApplyConfig(new RemoteConfigPayload { booster_xp_use_timer = true, booster_doubleHP_use_timer = false });
        Assert.Equal((left, 3, active), (Logic.BoostXPCount, Logic.DoubleHPCount, DataManager.RuntimeXpBoostActive));
    }
}
