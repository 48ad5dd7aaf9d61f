/*
 * Turns a list of stage rules into the coins, loot box weights and boss bonus of one stage. The
 * getters share one path: ResolveRule takes a base rule from RuleOf, forces its numbers into range
 * and, while Logic.PrestigeLevel is not above 0, lays the match from OverrideOf on top. Nothing is
 * cached, so a change to the lists or the prestige level counts from the next call. Random spread
 * and the player's multipliers are added later, by DataManager.
 */
namespace Dunmere;

/// <summary>What a stage pays: its coins, its loot boxes and the bonus of its boss.</summary>
public sealed class LootLevelSettings
{
    /// <summary>
    /// Keep these in ascending order of level, because RuleOf goes by position in the list and does
    /// not sort.
    /// </summary>
    public List<LevelRule> levels = [];
    public List<FirstPrestigeOverrideRule> firstPrestigeOverrides = [];

    public void ResolveRule(int stage, out int coinAmount, out int coinChance, out float coinMultiplier) =>
        ResolveRule(stage, out coinAmount, out coinChance, out coinMultiplier, out _, out _, out _);

    /// <summary>
    /// The rule of exactly that stage, else the last one listed for a lower stage. Before the first rebirth an override of
    /// that stage lies on top.
    /// </summary>
    public void ResolveRule(int stage, out int coinAmount, out int coinChance, out float coinMultiplier,
        out int lootboxWeight, out int magicLootboxWeight, out int bossCoinBonus)
    {
        stage = Math.Max(stage, 1);
        var rule = RuleOf(stage);
        // With no rule at all the stage pays 0 coins at chance 100 and factor 1, with both box
        // weights and the boss bonus at 0.
        coinAmount = Math.Max(rule?.coinAmount ?? 0, 0);
        coinChance = Math.Clamp(rule?.coinChance ?? 100, 0, 100);
        coinMultiplier = rule is { coinMultiplier: > 0 } ? rule.coinMultiplier : 1;
        lootboxWeight = Math.Max(rule?.lootboxWeight ?? 0, 0);
        magicLootboxWeight = Math.Max(rule?.magicLootboxWeight ?? 0, 0);
        bossCoinBonus = Math.Max(rule?.bossCoinBonus ?? 0, 0);

        if (Logic.PrestigeLevel > 0 || OverrideOf(stage) is not { } first) return;
        // Zero is a real override here: a coinAmount of 0 stops the coins, while -1 keeps the base
        // rule's amount.
        if (first.coinAmount >= 0) coinAmount = first.coinAmount;
        if (first.coinChance >= 0) coinChance = Math.Min(first.coinChance, 100);
        if (first.coinMultiplier > 0) coinMultiplier = first.coinMultiplier;
        if (first.lootboxWeight >= 0) lootboxWeight = first.lootboxWeight;
        if (first.magicLootboxWeight >= 0) magicLootboxWeight = first.magicLootboxWeight;
        if (first.bossCoinBonus >= 0) bossCoinBonus = first.bossCoinBonus;
    }

    public int GetCoinAmount(int stage, bool applyChance, bool applyMultiplier)
    {
        ResolveRule(stage, out var amount, out var chance, out var multiplier);
        // The draw gives 0 to 99, so a chance of 30 pays on 0 to 29, 100 pays without fail and 0
        // pays nothing.
        if (applyChance && Chance.Range(0, 100) >= chance) return 0;
        return applyMultiplier ? SingleMath.Round(multiplier * amount) : amount;
    }

    public int GetLootboxWeight(int stage)
    {
        ResolveRule(stage, out _, out _, out _, out var weight, out _, out _);
        return weight;
    }

    public int GetMagicLootboxWeight(int stage)
    {
        ResolveRule(stage, out _, out _, out _, out _, out var weight, out _);
        return weight;
    }

    public int GetBossCoinBonus(int stage)
    {
        ResolveRule(stage, out _, out _, out _, out _, out _, out var bonus);
        return bonus;
    }

    private LevelRule? RuleOf(int stage)
    {
        LevelRule? found = null;
        foreach (var rule in levels ?? [])
        {
            if (rule is not { level: > 0 } || rule.level > stage) continue;
            // A later entry replaces an earlier one even if its level is lower: for stage 12,
            // levels listed as 1, 10, 5 end with 5.
            found = rule;
            if (rule.level == stage) break;
        }
        return found;
    }

    private FirstPrestigeOverrideRule? OverrideOf(int stage)
    {
        // Only an exact level matches, so an override does not carry on to the stages after it as
        // a base rule does.
        foreach (var rule in firstPrestigeOverrides ?? [])
            if (rule is { level: > 0 } && rule.level == stage) return rule;
        return null;
    }

    public sealed class LevelRule
    {
        public int level = 1;
        public int coinAmount;
        public float coinMultiplier = 1;
        public int coinChance = 100;
        public int lootboxWeight;
        public int magicLootboxWeight;
        public int bossCoinBonus;
    }

    /// <summary>Replaces parts of a stage's rule until the first rebirth; negative numbers and a factor of 0 leave it alone.</summary>
    public sealed class FirstPrestigeOverrideRule
    {
        public int level = 1;
        public int coinAmount = -1;
        public float coinMultiplier;
        public int coinChance = -1;
        public int lootboxWeight = -1;
        public int magicLootboxWeight = -1;
        public int bossCoinBonus = -1;
    }
}
