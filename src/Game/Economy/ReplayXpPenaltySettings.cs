/*
 * Lowers the experience and the skill point kills that a replayed stage gives, by how many levels
 * it lies below the best one. Kills use either their own flat factor or the experience rules,
 * depending on a switch.
 */
namespace Dunmere;

/// <summary>What a stage below the best one still gives in experience and in kills toward skill points.</summary>
public sealed class ReplayXpPenaltySettings
{
    public List<Rule> rules = [];
    public float minXpReplayMultiplier = 0.1f;
    public float replaySkillPointKillMultiplier = 0.5f;
    public bool useXpRulesForSkillPointKills;

    public void EnsureDefaults()
    {
        rules ??= [];
        if (rules.Count == 0) rules.AddRange([new(1, 0.9f), new(2, 0.5f), new(3, 0.1f)]);
        if (minXpReplayMultiplier <= 0) minXpReplayMultiplier = 0.1f;
        replaySkillPointKillMultiplier = SingleMath.Clamp01(replaySkillPointKillMultiplier);
    }

    /// <summary>
    /// The rule with the greatest minimum not above the difference wins, whatever the list order.
    /// With the default rules a difference of 2 gives 0.5 and one of 5 gives 0.1; without a match
    /// the factor is 1.
    /// </summary>
    public float GetMultiplier(int levelDifference)
    {
        if (levelDifference < 1) return 1;
        Rule? found = null;
        foreach (var rule in rules ?? [])
            if (rule is not null && rule.minLevelDifference <= levelDifference
                && rule.minLevelDifference > (found?.minLevelDifference ?? 0)) found = rule;
        // The floor is itself held to 1, since Math.Clamp throws when the minimum exceeds the
        // maximum.
        return Math.Clamp(found?.xpMultiplier ?? 1, Math.Min(minXpReplayMultiplier, 1), 1);
    }

    public float GetSkillPointKillMultiplier(int levelDifference) =>
        levelDifference <= 0 ? 1
        : useXpRulesForSkillPointKills ? GetMultiplier(levelDifference)
        : SingleMath.Clamp01(replaySkillPointKillMultiplier);

    public sealed class Rule
    {
        public int minLevelDifference = 1;
        public float xpMultiplier = 1;

        public Rule() { }
        public Rule(int minLevelDifference, float xpMultiplier) =>
            (this.minLevelDifference, this.xpMultiplier) = (minLevelDifference, xpMultiplier);
    }
}
