namespace Dunmere;

/// <summary>The roll profiles of drops, loot boxes and the forge, the forge's prices and its crystal jackpot.</summary>
public sealed class DropRewardSettings
{
    public int[] coinsCosts = [];
    public int[] crystalsCosts = [];
    public int freeRollsBeforeCooldown = 4;
    public JackpotSettings crystalJackpot = new();
    public RewardSettings crystalsReward = new();
    public RewardSettings coinsReward = new();
    public RewardSettings freeReward = new();
    public RewardSettings dropReward = new();
    public RewardSettings lootboxReward = new();

    /// <summary>The coin price at a price step; steps past the end keep the last price.</summary>
    public int GetCoinsCost(int index) => GetCappedCost(coinsCosts, index);

    /// <summary>The crystal price at a price step; steps past the end keep the last price.</summary>
    public int GetCrystalsCost(int index) => GetCappedCost(crystalsCosts, index);

    public static int GetCappedCost(int[]? costs, int index) =>
        costs is not { Length: > 0 } ? 0 : Math.Max(costs[Math.Clamp(index, 0, costs.Length - 1)], 0);

    /// <summary>How one kind of roll chooses a slot, a quality, magic and an extra stat.</summary>
    public sealed class RewardSettings
    {
        public int noneWeight;
        public int coinsWeight;
        public int crystalsWeight;
        public float magicChance;
        public QualityEntry[] qualities = [];
        public int swordWeight;
        public int shieldWeight;
        public int armorWeight;
        public int bowWeight;
        public ExtraSettings? extra = new();
    }

    /// <summary>A weighted multiplier of the rolled power.</summary>
    public sealed class QualityEntry
    {
        public float multiplier = 1;
        public int weight;
    }

    /// <summary>The extra stats of a profile: weights of the kinds and the bounds of their values.</summary>
    public sealed class ExtraSettings
    {
        public int noneWeight = 100;
        public int baseCoefWeight;
        public int baseValueWeight;
        public int secondaryCoefWeight;
        public float baseCoefMin = 0.9f;
        public float baseCoefMax = 1.2f;
        public float secondaryCoefMin = 0.9f;
        public float secondaryCoefMax = 1.2f;
        public float baseValueMinPct = 0.1f;
        public float baseValueMaxPct = 0.25f;
        public int critWeight = 1;
        public int leechWeight = 1;
        public int burnWeight = 1;
        public int healWeight = 1;
    }
}
