namespace Dunmere;

public enum OfferDebugProfile { LiveData, ColdNonPayer, RewardedNonPayer, Payer, CrystalBuyer, MultiPayer }

/// <summary>How often promos may come, where no remote document says otherwise.</summary>
public sealed class OfferSettingsSO
{
    public int mainPromoCooldownMinutes = 30;
    public int mainPromoMaxPerDay = 3;
    public int crystalShortageCooldownMinutes;

    /// <summary>Below 1 for no limit.</summary>
    public int crystalShortageMaxPerDay = -1;

    /// <summary>How many stages of progress a rebirth counts for.</summary>
    public int offerProgressPrestigeWeight = 10;

    public bool crystalShortageOfferEnabled;
    public int crystalPromoMinProgress = 5;
    public int crystalPromoLowBalanceThreshold = 100;
    public bool crystalPromoPack1Enabled = true;
    public bool crystalPromoPack2Enabled = true;
    public bool crystalPromoPack3Enabled = true;
    public bool crystalPromoPack4Enabled = true;
    public bool crystalPromoPack5Enabled = true;

    /// <summary>From so many rewarded ads in thirty days a player counts as fond of them.</summary>
    public int heavyRewardedThreshold30d = 15;

    public OfferDebugProfile debugProfile;
}
