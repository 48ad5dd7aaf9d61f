namespace Dunmere;

/// <summary>Coins for watching ads. The shop's free card and the offers on the loot board share the one allowance.</summary>
public static class CoinShopAdsHelper
{
    public static FreeClaims Claims { get; } = new(nameof(CoinShopAdsHelper), "coins",
        static () => DunmereRemoteTuning.instance?.shop_free_coins_config_json, static () => DataManager.instance?.coinsIap);

    public static bool IsAvailable() => Claims.IsAvailable();
    public static int GetCurrentRewardAmount() => Claims.GetCurrentRewardAmount();
    public static int ConsumeClaim() => Claims.ConsumeClaim();
}
