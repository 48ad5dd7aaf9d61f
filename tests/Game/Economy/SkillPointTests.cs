/*
 * Follows kills as they turn into skill points, from the count through the waiting reward to the
 * claim. The constructor starts an economy whose two skills cost 2 + 1 = 3 points, which is the
 * ceiling the tests rely on. A JSON document in Tuning can replace these settings, and the later
 * tests show which parts of it count.
 */
namespace Dunmere.Tests;

public sealed class SkillPointTests : OfferTest
{
    public SkillPointTests() => Start(economy =>
    {
        economy.skillCatalogV2 = new()
        {
            skills =
            [
                new() { id = "a", legacyIndex = 0, activateCostSkillPoints = 2 },
                new() { id = "b", legacyIndex = 1, activateCostSkillPoints = 1 },
            ],
        };
        economy.skillPointKillSettings = new() { killsPerPoint = [2, 3] };
    });

    /// <summary>Kills and claims until nothing more comes; tells how many kills each point took.</summary>
    private List<int> KillsPerPoint(int most = 30)
    {
        var (points, kills) = (new List<int>(), 0);
        // Claiming after each kill matters, because an unclaimed reward stops the count. The limit
        // ends the loop once the points are used up.
        for (var i = 0; i < most; i++)
        {
            Economy.RecordSkillPointKill();
            kills++;
            if (!Economy.ClaimSkillPointKillReward()) continue;
            points.Add(kills);
            kills = 0;
        }
        return points;
    }

    [Fact]
    public void Kills_earn_as_many_points_as_the_skills_can_use()
    {
        // The table holds only 2 and 3, so its last entry serves the third point too. The other 22
        // kills earn nothing.
        Assert.Equal([2, 3, 3], KillsPerPoint());
        Assert.Equal((3, 3), (Logic.SkillPoints, Logic.SkillPointsTotal));
        Assert.True(Economy.IsSkillPointKillMaxed());
    }

    [Fact]
    public void On_an_older_stage_two_kills_count_as_one()
    {
        Stored(("LevelItemAvailable", 1));
        Assert.Equal([4, 6, 6], KillsPerPoint());
    }

    [Fact]
    public void A_waiting_reward_stops_the_count()
    {
        for (var i = 0; i < 9; i++) Economy.RecordSkillPointKill();
        // The second kill fills the count and leaves one reward waiting; the seven after it change
        // nothing.
        Assert.Equal((2, 1), (Logic.SkillPointKillCount, Logic.SkillPointKillPending));
        Assert.True(Economy.ClaimSkillPointKillReward());
        Assert.False(Economy.ClaimSkillPointKillReward());
        Assert.Equal(0, Logic.SkillPointKillCount);
    }

    [Theory]
    [InlineData("""{"kills_per_point":[5,0]}""", 5)]
    [InlineData("""{"enabled":true,"max_skill_points":0,"kills_per_point":[5]}""", 5)]
    [InlineData("""{"max_skill_points":0}""", 0)]
    [InlineData("""{"enabled":true,"kills_per_point":[]}""", 2)]
    [InlineData("""{"kills_per_point":[5""", 2)]
    public void A_document_replaces_the_settings(string document, int required)
    {
        // An empty list or a document cut short falls back to 2, the first step set in the
        // constructor. A document with only a maximum of 0 asks for 0 kills.
        Tuning.skill_point_kill_config_json = document;
        Assert.Equal(required, Economy.GetSkillPointKillRequired());
    }

    [Fact]
    public void Rewards_beyond_the_last_point_take_turns()
    {
        Tuning.skill_point_kill_config_json =
            """{"kills_per_point":[1],"overflow_rewards":[{"type":" ","amount":500},null,{"type":"gems"},{"type":" Crystals","amount":5}]}""";
        var config = Economy.GetResolvedSkillPointKillConfig()!;
        // A blank type counts as coins, and type names are trimmed and lowercased. The null and
        // the gems entry without an amount drop out, leaving two rewards to alternate.
        Assert.Equal(["coins 500", "crystals 5", "coins 500"],
            Enumerable.Range(0, 3).Select(i => config.GetOverflowReward(i)!).Select(r => $"{r.type} {r.amount}"));
    }
}
