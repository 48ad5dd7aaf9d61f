/*
 * Grants what a watched ad or a crystal payment has earned. Boosters go through SpeedUp, revivals
 * through BringBack and magic through Brew, and these three kinds are reported by
 * SendAbilityAction, while coins, crystals and the arena count their ad themselves. Boosters are
 * not told who paid: they read it from DunmereAdActions as they run, so that flag must still be
 * set when a reward method is called. Nothing here takes a payment or tests a cooldown, so the
 * caller settles both first.
 */
namespace Dunmere;

/// <summary>What an ad, or the crystals in its place, gives.</summary>
public sealed partial class DunmereRewardActions : Component
{
    public HalfShutter? halfShutter;

    private static bool IsForAd => DunmereAdActions.IsProcessingRewardedGift;
    private static DunmereRemoteTuning Tuning => DunmereAdActions.Tuning;
    private static MenuManager? Menus => MenuManager.instance.Alive();
    /// <summary>
    /// Null unless the lose menu is a LoseMenu that is on scene now, so a refusal that arrives
    /// after the screen has gone does nothing.
    /// </summary>
    private static LoseMenu? DefeatScreen => Menus?.loseMenu is LoseMenu { onScene: true } screen ? screen : null;

    public static void LevelUp() => SpeedUp("levelUp", Tuning.booster_levelUp_ads_timer);
    public static void GetSkill() => SpeedUp("getSkill", Tuning.booster_getSkill_ads_timer);
    public static void GetChest() => SpeedUp("getChest", Tuning.booster_getChest_ads_timer);
    public static void DoubleDamage() => SpeedUp("doubleDamage", Tuning.booster_doubleDamage_ads_timer);
    public static void DoubleHP() => SpeedUp("doubleHP", Tuning.booster_doubleHP_ads_timer);
    public static void XPBoost() => SpeedUp("xpBoost", Tuning.booster_xp_ads_timer);

    /// <summary>The hero was brought back by an ad.</summary>
    public static void Resurrect()
    {
        BringBack("ads");
        // Only an ad in progress starts the cooldown and counts as a rewarded use. The hero is
        // back either way.
        if (!IsForAd) return;
        Logic.SetTimer(RewardedSpeedupLimiter.CooldownTimerName("resurrect"), Tuning.resurrect_ads_timer);
        RewardedSpeedupLimiter.RecordRewardedUsed("resurrect");
    }

    /// <summary>The hero was brought back by crystals, which are paid already.</summary>
    public static void ResurrectCoins()
    {
        BringBack("crystals");
        RewardedSpeedupLimiter.RecordCrystalUsed("resurrect");
    }

    public static void ResurrectFree() => BringBack("free");

    /// <summary>No ad came: the player may choose again.</summary>
    public static void ResurectBadGift() => DefeatScreen?.BadGift();

    /// <summary>For a reward whose screen has locked nothing.</summary>
    public static void BadGift() { }

    public static void GenerateMagic()
    {
        Brew();
        RewardedSpeedupLimiter.RecordRewardedUsed("generateMagic");
        SendMagicActionEvent("generate", IsForAd ? "ads" : "free");
    }

    public static void GenerateMagicCrystals()
    {
        Brew();
        SendMagicActionEvent("generate", "crystals");
    }

    public static void CoinsFree()
    {
        // Read once, before the claim is consumed, so that both records, the balance and the
        // announcement carry the same number.
        var amount = CoinShopAdsHelper.GetCurrentRewardAmount();
        Logic.RegisterCoinsEarnedAds(amount);
        Logic.RegisterCoinsEarnedAdsShop(amount);
        Logic.Coins += amount;
        // Counted directly, because no "ability_action" is sent here whose source could count it.
        DunmereAnalyticsEvents.RegisterRewardedAdAction();
        CoinShopAdsHelper.ConsumeClaim();
        Payout.Announce(amount, 0);
    }

    public static void CrystalsFree()
    {
        var amount = CrystalShopAdsHelper.GetCurrentRewardAmount();
        Logic.RegisterCrystalsEarnedAds(amount);
        Logic.RegisterCrystalsEarnedAdsShop(amount);
        Logic.Crystals += amount;
        DunmereAnalyticsEvents.RegisterRewardedAdAction();
        CrystalShopAdsHelper.ConsumeClaim();
        Payout.Announce(0, amount);
    }

    public static void ArenaDoubleCoins()
    {
        (Menus?.arenaWinMenu as ArenaWinMenu)?.AdsFeeddbackCollectDouble();
        DunmereAnalyticsEvents.RegisterRewardedAdAction();
    }

    public static void ArenaBadGift() => (Menus?.arenaWinMenu as ArenaWinMenu)?.BadGift();

    /// <summary>
    /// A claim is skipped when there is no DataManager. Of the cancels, only the one for gear needs
    /// an instance too; the other two are static and run without one.
    /// </summary>
    public static void ClaimGearOffer() => DataManager.instance?.ClaimPendingRewardedGearOffer();
    public static void CancelGearOffer() => DataManager.instance?.CancelPendingRewardedGearOffer();
    public static void ClaimRewardedCurrencyOffer() => DataManager.instance?.ClaimPendingRewardedCurrencyOffer();
    public static void CancelRewardedCurrencyOffer() => DataManager.CancelPendingRewardedCurrencyOffer();
    public static void ClaimGlamourChest() => DataManager.instance?.ClaimPendingRewardedGlamourChestUpgrade();
    public static void CancelGlamourChest() => DataManager.CancelPendingRewardedGlamourChestUpgrade();

    /// <summary>The wait ends now, and the next speed-up has to wait, whether an ad or crystals paid for this one.</summary>
    private static void SpeedUp(string booster, float cooldownMinutes)
    {
        // Two timers are involved: the booster's own, which drops to 0, and the limiter's, which
        // starts. LevelUp during an ad clears "levelUp", starts the cooldown named after it with
        // booster_levelUp_ads_timer, and reports the source "ads".
        Logic.SetTimer(booster, 0);
        Logic.SetTimer(RewardedSpeedupLimiter.CooldownTimerName(booster), cooldownMinutes);
        if (IsForAd) RewardedSpeedupLimiter.RecordRewardedUsed(booster);
        else RewardedSpeedupLimiter.RecordCrystalUsed(booster);
        SendBoosterActionEvent("speedup", booster, IsForAd ? "ads" : "crystals");
    }

    private static void BringBack(string source)
    {
        Menus?.loseMenu.Hide();
        Universe.instance?.Resurrect();
        // The use is marked and reported even if no menu or Universe exists, since only the two
        // calls above are conditional.
        OfferDecisionService.MarkRunResurrectUsed(source);
        SendResurrectEvent(source);
    }

    private static void Brew()
    {
        Menus?.upgradeMenu.BT_GenerateMagicADS();
        Logic.SetTimer("generateMagic", Tuning.magic_timer);
    }

    private static void SendBoosterActionEvent(string action, string boosterName, string source) =>
        SendAbilityAction("booster", boosterName, action, source);

    private static void SendMagicActionEvent(string action, string source) => SendAbilityAction("magic", "generateMagic", action, source);
    private static void SendResurrectEvent(string source) => SendAbilityAction("resurrect", "resurrect", "use", source);

    private static void SendAbilityAction(string type, string id, string action, string source)
    {
        // The one place that counts ads for ability events, so a caller that passes "ads" must not
        // register the ad as well. Other sources, such as "crystals" or "free", count nothing. A
        // segment snapshot that this sets off goes out before the event itself.
        if (source == "ads") DunmereAnalyticsEvents.RegisterRewardedAdAction();
        DunmereAnalyticsEvents.SendEvent("ability_action", DunmereAnalyticsEvents.AbilityAction(type, id, action, source));
    }
}
