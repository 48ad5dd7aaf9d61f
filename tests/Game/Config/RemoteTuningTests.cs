/*
 * Checks how the tuning component takes over a payload: it copies the fields by name, forces
 * numbers into their bounds and parses the documents with enemy and stage factors. One component
 * is placed in a scene by the constructor, and the tests call ApplyConfig on it and then read its
 * fields or ask it for factors. A later payload replaces what an earlier one set, which the test
 * with damaged documents relies on. The last test opens a second scene to show that the first
 * component survives it.
 */
namespace Dunmere.Tests;

public sealed class RemoteTuningTests : GameTest
{
    /// <summary>
    /// xUnit builds the class anew for each test case, so values applied in one case do not reach
    /// the next.
    /// </summary>
    private readonly DunmereRemoteTuning _tuning = new();

    public RemoteTuningTests() => Open(new SceneObject("Tuning") { Components = { _tuning } });

    [Fact]
    public void A_payload_arrives_whole_and_within_bounds()
    {
        Assert.False(_tuning.RemoteConfigReady);
        // A null payload is ignored and does not make the component ready.
        _tuning.ApplyConfig(null);
        Assert.False(_tuning.RemoteConfigReady);

        _tuning.ApplyConfig(new RemoteConfigPayload());
        Assert.True(_tuning.RemoteConfigReady);
        // The names must match exactly: a payload field without a marked namesake in the component
        // fails with the message below, before its value is compared.
        foreach (var field in typeof(RemoteConfigPayload).GetFields())
        {
            var read = typeof(DunmereRemoteTuning).GetField(field.Name);
            Assert.True(read?.IsDefined(typeof(FromPayloadAttribute), inherit: false) is true,
                $"DunmereRemoteTuning has no {field.Name} [FromPayload], so it never reaches the game.");
            Assert.Equal(field.GetValue(new RemoteConfigPayload()), read.GetValue(_tuning));
        }

        // Values outside the bounds are moved to the nearest one, so 5000 becomes 1000, 0 stars
        // become 1, 1000 hours become 720 and 250 becomes 100. NaN has no nearest bound and
        // becomes 0.
        _tuning.ApplyConfig(new RemoteConfigPayload
        {
            ADS_Inter_Count = 5000, RateMenu_GoodRate_CountStars = 0, booster_ads_cap_reset_hours = 1000, magic_timer = -1,
            BoosterXPMultiplier = float.NaN, BoosterDoubleHpMultiplier = -2, BoosterDoubleAtkMultiplier = 250,
            PrestigeGateDisableFromRebirthLevel = -3, PrestigeEnemyScalingMaxRebirthLevel = -7,
        });
        Assert.Equal((1000, 1, 720, 0),
            (_tuning.ADS_Inter_Count, _tuning.RateMenu_GoodRate_CountStars, _tuning.booster_ads_cap_reset_hours, _tuning.magic_timer));
        Assert.Equal((0f, 0f, 100f), (_tuning.BoosterXPMultiplier, _tuning.BoosterDoubleHpMultiplier, _tuning.BoosterDoubleAtkMultiplier));
        // Two similar fields differ: the gate level is raised from -3 to 0, while the scaling
        // level keeps its -7.
        Assert.Equal((0, -7), (_tuning.PrestigeGateDisableFromRebirthLevel, _tuning.PrestigeEnemyScalingMaxRebirthLevel));

        // The gate level has a lower bound but no upper one.
        _tuning.ApplyConfig(new RemoteConfigPayload { PrestigeGateDisableFromRebirthLevel = int.MaxValue });
        Assert.Equal(int.MaxValue, _tuning.PrestigeGateDisableFromRebirthLevel);
    }

    [Fact]
    public void An_enemy_takes_the_factors_of_its_id_and_its_marker()
    {
        // The null entry and the one with an empty key are passed over, and spaces around " m:m1 "
        // are trimmed. Slime gets health 2, not the 3 of the plain key. With marker m1 the attack
        // factor 0.5 joins it, giving (2, 0.5). For the rat, -1 is raised to 0 and "atk_mul" is
        // read like "a".
        Enemies("""{"entries":[{"k":"e:slime","h":2},{"k":"slime","h":3},{"k":" m:m1 ","a":0.5},{"k":""},null,{"k":"rat","h":-1,"atk_mul":1.4}]}""");
        Assert.Equal((true, new(2, 1)), Override("slime", ""));
        Assert.Equal((true, new(2, 0.5f)), Override("slime", "m1"));
        Assert.Equal((true, new(0, 1.4f)), Override("rat", null));
        Assert.Equal((false, new(1, 1)), Override("bat", ""));

        (bool, EnemyStatOverrideData) Override(string enemy, string? marker) =>
            (_tuning.TryGetEnemyStatOverride(enemy, marker, out var data), data);
    }

    /// <summary>
    /// "level" counts from 1 and "stage" from 0, so level 3 and stage 2 mean the same index. A
    /// negative stage becomes 0, and where both are given the level decides: level 2 with stage 9
    /// is index 1.
    /// </summary>
    [Theory]
    [InlineData("""{"level":3,"h":2}""", 2)]
    [InlineData("""{"stage":5,"h":2}""", 5)]
    [InlineData("""{"stage":-4,"h":2}""", 0)]
    [InlineData("""{"level":2,"stage":9,"h":2}""", 1)]
    public void A_stage_is_named_by_number_or_index(string entry, int index)
    {
        _tuning.ApplyConfig(new() { enemy_level_stat_overrides = $$"""{"entries":[{{entry}}]}""" });
        Assert.Equal(new(2, 1), _tuning.GetEnemyLevelStatScales(index));
    }

    [Fact]
    public void Without_an_override_the_stage_factors_of_the_scene_hold_and_can_be_written_down()
    {
        // Index 10 is level 11, whose factors come from scene fields such as HP_Level_11. Indexes
        // outside the stages give 1.
        Assert.Equal(new(1.45f, 1.45f), _tuning.GetEnemyLevelStatScales(10));
        Assert.Equal([new(1, 1), new(1, 1)], new[] { -1, 25 }.Select(_tuning.GetEnemyLevelStatScales));

        var before = Enumerable.Range(0, 21).Select(_tuning.GetEnemyLevelStatScales).ToArray();
        _tuning.GenerateEnemyLevelScalesJsonFromLegacyFields();
        // Once the document is written it takes precedence. Were the field still read, index 10
        // would now give 9 instead of 1.45.
        _tuning.HP_Level_11 = 9;
        Assert.Equal(before, Enumerable.Range(0, 21).Select(_tuning.GetEnemyLevelStatScales));
        Assert.Contains("""    { "level": 11, "h": 1.45, "a": 1.45 },""", _tuning.enemy_level_stat_overrides);
    }

    /// <summary>
    /// An empty text means that there is no document and is not worth a warning; a wrong root or
    /// broken JSON is.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("[1]", 1)]
    [InlineData("not json", 1)]
    public void A_damaged_document_leaves_no_overrides_and_one_warning(string text, int warnings)
    {
        // Valid overrides come first, to prove that a damaged document clears them and does not
        // leave the old ones in force.
        Enemies("""{"entries":[{"k":"slime","h":2}]}""");
        Enemies(text);
        Assert.False(_tuning.TryGetEnemyStatOverrideByKey("slime", out _));
        Assert.Equal(warnings, Lines.Count(l => l.Level == LogLevel.Warning && l.Message.Contains("enemy_stat_overrides")));
    }

    [Fact]
    public void The_copy_of_a_reloaded_scene_gives_way()
    {
        _tuning.ApplyConfig(new());
        // The second component stands for the copy that a reloaded scene brings along. The first
        // must remain the instance and keep its applied state, or the values would be lost with
        // each change of scene.
        Open(new SceneObject("Tuning") { Components = { new DunmereRemoteTuning() } });
        Frames(1);
        Assert.Same(_tuning, DunmereRemoteTuning.instance);
        Assert.Single(Scenes.FindAll<DunmereRemoteTuning>(includeInactive: true));
        Assert.True(_tuning.RemoteConfigReady);
    }

    private void Enemies(string text) => _tuning.ApplyConfig(new() { enemy_stat_overrides = text });
}
