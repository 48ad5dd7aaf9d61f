/*
 * Checks support loot, which pays rewards into the chest when the player reaches progress markers
 * or the gate at the end of a stage. The rules come from a JSON document in Tuning; each arrival
 * is counted in the store and compared with them. A rule pays once per rebirth, and both counts
 * and grants survive a new start. Most tests report arrivals directly, while one walks a hero
 * along a path so that the tracker reports them.
 */
namespace Dunmere.Tests;

public sealed class SupportLootTests : OfferTest
{
    private int[] Piles => [.. Economy.chest.Select(item => item.amount)];

    [Fact]
    public void A_damaged_document_has_no_rules_and_says_why()
    {
        Economy.debugSupportLootLogs = true;
        Tuning.support_loot_config_json = "{\"rules\":[";
        Economy.RecordSupportLootGateReached();
        Assert.Empty(Economy.GetResolvedSupportLootConfig().rules);
        // The document is resolved for the gate and again by the line above, yet the failure is
        // logged once.
        Assert.Single(Lines, line => line.Message.Contains("config_parse_failed; error=", StringComparison.Ordinal));
        // The gate is evaluated as marker 0.
        Assert.Contains(Lines, line => line.Message.EndsWith("evaluation_finished; marker=0;granted_rules=0", StringComparison.Ordinal));
    }

    [Fact]
    public void A_rule_gives_once_for_each_rebirth_when_the_player_has_come_there_often_enough()
    {
        Tuning.support_loot_config_json = """
            {"rules":[
                {"l":3,"m":2,"c":1,"r":[{"a":10,"r":" Coins "}]},
                {"l":3,"m":2,"c":3,"r":[{"a":30,"r":"coins"}]},
                {"l":0,"m":2,"c":1,"p":1,"r":[{"a":7,"r":"crystals"}]},
                {"l":0,"m":0,"c":1,"r":[{"a":1,"r":"coins"}]}
            ]}
            """;
        Stored(("LevelItemActive", 2));
        Economy.RecordSupportLootProgressMarkerReached(1);
        // Marker 1 has no rule here.
        Assert.Empty(Piles);
        Economy.RecordSupportLootProgressMarkerReached(2);
        Assert.Equal([10], Piles);
        // A new economy on the same store: the next arrival is the second at marker 2, so the 10
        // does not come again and the 30 still waits for the third.
        Start();
        Economy.RecordSupportLootProgressMarkerReached(2);
        Assert.Equal([10], Piles);
        Economy.RecordSupportLootProgressMarkerReached(2);
        Assert.Equal([10, 30], Piles);
        Economy.RecordSupportLootGateReached();
        Economy.RecordSupportLootGateReached();
        // The second arrival at the gate adds nothing.
        Assert.Equal([10, 30, 1], Piles);

        Logic.PrestigeLevel = 1;
        Economy.RecordSupportLootProgressMarkerReached(2);
        // The rebirth lets the 10 be paid again and opens the rule for crystals. The 30 stays away
        // because its count started over, and this is only the first arrival.
        Assert.Equal([10, 30, 1, 10, 7], Piles);
        Assert.All(Economy.chest, item => Assert.Equal("support_loot", item.currencySource));
        Assert.Equal(5, Logic.GetChestItems().Count);
    }

    [Fact]
    public void Markers_on_the_way_count_once_in_each_run()
    {
        Tuning.support_loot_config_json =
            """{"rules":[{"l":0,"m":1,"c":1,"r":[{"r":"coins","a":1}]},{"l":0,"m":2,"c":2,"r":[{"r":"coins","a":2}]}]}""";
        _ = Economy;
        static SceneObject Point(float x, bool isMarked) =>
            new($"Point {x}") { Position = new(x, 0), Components = { isMarked ? new LevelPathMarker() : null } };
        var hero = new SceneObject("Hero");
        var way = new LevelProgressTracker { player = hero, autoSelectPath = false, path = new LevelPath() };
        // The marked points at 4 and 8 become markers 1 and 2; the plain ones only shape the path.
        Scenes.Active!.Add(new SceneObject("Way")
        {
            Components = { way.path },
            Children = { Point(0, false), Point(4, true), Point(8, true), Point(10, false) },
        });
        Scenes.Active.Add(hero);
        Scenes.Active.Add(new SceneObject("Tracker") { Components = { way } });

        void WalkTo(float x)
        {
            hero.Position = new(x, 0);
            Frames(1);
        }

        WalkTo(3);
        Assert.Empty(Piles);
        // One step from 3 to 9 passes both markers in a single frame, and both must be counted.
        WalkTo(9);
        WalkTo(10);
        Assert.Equal([1], Piles);
        Assert.Equal(2, Economy.CurrentSupportLootProgressMarkerIndex);
        Economy.RecordRuntimeProgressBucket(new(6, 0));
        // A lower report does not take the bucket back from 10.
        Assert.Equal(10, DataManager.RuntimeProgressBucket);

        way.ResetProgress();
        WalkTo(0);
        Assert.Equal(0, Economy.CurrentSupportLootProgressMarkerIndex);
        WalkTo(9);
        // This is the second run past marker 2, so its rule pays now. The rule for marker 1 has
        // already paid.
        Assert.Equal([1, 2], Piles);
    }

    // Without a stage, without a count, at the end of a battle more than once, or with nothing to give, a rule is none.
    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("""{"rules":[null,{"m":0,"c":1,"r":[{"r":"coins","a":5}]},{"l":0,"m":0,"r":[{"r":"coins","a":5}]},{"l":0,"m":0,"c":2,"r":[{"r":"coins","a":5}]},{"l":0,"m":0,"c":1,"r":[{"r":"dust","a":5}]}]}""")]
    [InlineData("""{"rules":[{"l":0,"m":0,"c":1,"r":[{"r":"coins","a":5},{"r":"coins","a":-3}]}]}""")]
    public void Nothing_is_given_without_a_whole_rule(string document)
    {
        // In the last case the reward of -3 voids the whole rule, including the good 5 beside it.
        Tuning.support_loot_config_json = document;
        Economy.RecordSupportLootGateReached();
        Assert.Empty(Economy.chest);
    }

    [Fact]
    public void Gear_beats_what_the_hero_wears_and_may_come_in_a_box()
    {
        Tuning.support_loot_config_json = """{"rules":[{"l":0,"m":1,"c":1,"r":[{"r":"coins","a":5},{"b":2,"x":true}]}]}""";
        Stored(("Level", 10), ("FoundBow", 1));
        // With all four slots this strong, no gear can be better. The coins of the same rule are
        // then held back too, and the rule stays unpaid, so the next arrival can still grant it.
        for (var i = 0; i < 4; i++) Economy.equippedItems[i] = Gear((LootItemType)i, 10_000);
        Economy.RecordSupportLootProgressMarkerReached(1);
        Assert.Empty(Economy.chest);

        Economy.equippedItems[(int)LootItemType.Armor] = null;
        Economy.RecordSupportLootProgressMarkerReached(1);
        Assert.Equal([LootItemKind.Coins, LootItemKind.LootContainer], Economy.chest.Select(item => item.kind));
        // Opening replaces the box in place, so the gear is found at the same index. It has to be
        // armor, the only slot left empty.
        Economy.OpenLootContainerAt(1, false);
        var gear = Economy.chest[1];
        Assert.Equal((LootItemKind.Gear, LootItemType.Armor), (gear.kind, gear.gearType));
        Assert.Null(gear.gearOffer);
    }

    [Fact]
    public void A_damaged_record_counts_as_empty()
    {
        Tuning.support_loot_config_json = """{"rules":[{"l":0,"m":0,"c":1,"r":[{"r":"coins","a":5}]}]}""";
        Stored(("SupportLootGrantState", "{\"grants\":[{"));
        Economy.RecordSupportLootGateReached();
        Economy.RecordSupportLootGateReached();
        // The first grant writes a readable record over the damaged one, which is why the second
        // arrival pays nothing.
        Assert.Equal([5], Piles);
    }
}
