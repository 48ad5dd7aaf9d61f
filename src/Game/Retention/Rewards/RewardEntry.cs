namespace Dunmere;

/// <summary>Coins, crystals, and experience in percent of the next level. Items and custom rewards pay nothing.</summary>
public enum RewardType { SoftCurrency, HardCurrency, Item, Exp, Custom }

/// <summary>One thing that a quest or a reward day pays.</summary>
public sealed class RewardEntry
{
    public RewardType rewardType;

    /// <summary>Chooses the icon.</summary>
    public string rewardId = "";

    public int amount = 1;

    /// <summary>A copy whose coins went through a multiplier of the economy, when there is an economy.</summary>
    public RewardEntry WithCoins(Func<int, int> multiply) => new()
    {
        rewardType = rewardType,
        rewardId = rewardId,
        amount = rewardType == RewardType.SoftCurrency && amount > 0 && DataManager.instance is not null ? multiply(amount) : amount,
    };

    /// <summary>The amount as a screen writes it beside the icon.</summary>
    public static string AmountText(RewardEntry? reward) => reward switch
    {
        null => "-",
        { rewardType: RewardType.Exp } => $"+{DunmereTextFormat.FormatWholeNumber(reward.amount)}%",
        _ => DunmereTextFormat.FormatWholeNumber(reward.amount),
    };
}
