namespace Dunmere;

/// <summary>The factors that coins and experience pass on their way to the player, each read anew.</summary>
public sealed partial class DataManager
{
    private const float DefaultXpBoost = 1.5f;

    /// <summary>The coins of a calendar, day by day.</summary>
    public int[] coinsDailyRewards = [];

    public static float GetDropCoinsRewardMultiplier() => Factor(DunmereRemoteTuning.instance?.CoinsDropRewardMultiplier);
    public static float GetDailyCoinsRewardMultiplier() => Factor(DunmereRemoteTuning.instance?.CoinsDailyRewardMultiplier);
    public static float GetQuestCoinsRewardMultiplier() => Factor(DunmereRemoteTuning.instance?.CoinsQuestRewardMultiplier);
    public static float GetGreedTotemCoinsRewardMultiplier() => Factor(DunmereRemoteTuning.instance?.CoinsGreedTotemRewardMultiplier);

    public static int ApplyDropCoinsRewardMultiplier(int amount) => Multiply(amount, GetDropCoinsRewardMultiplier());
    public static int ApplyDailyCoinsRewardMultiplier(int amount) => Multiply(amount, GetDailyCoinsRewardMultiplier());
    public static int ApplyQuestCoinsRewardMultiplier(int amount) => Multiply(amount, GetQuestCoinsRewardMultiplier());
    public static int ApplyGreedTotemCoinsRewardMultiplier(int amount) => Multiply(amount, GetGreedTotemCoinsRewardMultiplier());
    public int ApplyArenaCoinsRewardMultiplier(int amount) => Multiply(amount, GetArenaCoinsRewardMultiplier());

    /// <summary>Coins of campaign stages grow with the experience rune as well.</summary>
    public int ApplyCampaignCoinsRewardMultiplier(int amount) =>
        Multiply(amount, GetDropCoinsRewardMultiplier() * GetXpRuneRewardMultiplier());

    /// <summary>Bought for good, running by time, or switched on for this battle.</summary>
    public bool IsXpRuneActive() =>
        Logic.IapXp || (useTimerXPBoost ? Logic.GetTimer("xpBoost_active") > TimeSpan.Zero : RuntimeXpBoostActive);

    public float GetXpRuneRewardMultiplier()
    {
        if (!IsXpRuneActive()) return 1;
        var boost = DunmereRemoteTuning.instance?.BoosterXPMultiplier ?? DefaultXpBoost;
        return Math.Max((boost > 0 ? boost : DefaultXpBoost) * GetBoosterPowerPrestigeMultiplier(Logic.IapXp), 0);
    }

    private static float Factor(float? remote) => Math.Max(remote ?? 1, 0);

    private static int Multiply(int amount, float factor) => amount <= 0 ? 0 : Math.Max(SingleMath.Round(factor * amount), 0);
}
