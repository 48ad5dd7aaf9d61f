namespace Dunmere;

/// <summary>Coins for watching ads: a sequence of rewards, and a wait after the last.</summary>
public static partial class CoinShopAdsHelper
{
    public static bool IsAvailable() => false;
    public static int GetCurrentRewardAmount() => 0;

    /// <summary>Takes one claim of the sequence and returns how many are left.</summary>
    public static int ConsumeClaim() => 0;
}
