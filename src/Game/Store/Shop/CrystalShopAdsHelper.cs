namespace Dunmere;

/// <summary>Crystals for watching ads. The shop's free card and the offers on the loot board share the one allowance.</summary>
public static class CrystalShopAdsHelper
{
    public static FreeClaims Claims { get; } = new(nameof(CrystalShopAdsHelper), "crystals",
        static () => DunmereRemoteTuning.instance?.shop_free_crystals_config_json, static () => DataManager.instance?.crystalsIap);

    public static bool IsAvailable() => Claims.IsAvailable();
    public static int GetCurrentRewardAmount() => Claims.GetCurrentRewardAmount();
    public static int ConsumeClaim() => Claims.ConsumeClaim();
}
