namespace Dunmere;

public enum LevelUpMode { Normal, Coins }

/// <summary>Whether a level-up costs coins, from when on, and how much.</summary>
public sealed class LevelUpUpgradeSettings
{
    public LevelUpMode mode;
    public bool unlockByLevel = true;
    public int unlockFromLevel = 1;
    public bool unlockByFirstCoins;
    public int maxPendingLevelUps = 1;
    public int enemyXpCapPercent;
    public int basePrice;
    public List<LevelPriceTier> tiers = [];

    /// <summary>Climbs evenly from the price of the tier before to the tier's own price at its highest level.</summary>
    public int GetCostForLevel(int level)
    {
        if (mode != LevelUpMode.Coins) return 0;
        level = Math.Max(level, 1);
        var (price, top) = (Math.Max(basePrice, 0), 0);
        foreach (var tier in tiers ?? [])
        {
            if (tier is null) continue;
            var (nextPrice, nextTop) = (Math.Max(tier.maxPrice, 0), Math.Max(tier.maxLevel, top + 1));
            if (nextTop >= level)
            {
                var share = nextTop - top < 2 ? 1 : SingleMath.Clamp01((level - top - 1f) / (nextTop - top - 1f));
                return SingleMath.Round(price + (nextPrice - price) * share);
            }
            (price, top) = (nextPrice, nextTop);
        }
        return price;
    }

    public sealed class LevelPriceTier
    {
        public int maxLevel = 10;
        public int maxPrice = 100;
    }
}
