/*
 * Pays rewards by adding to the coins, crystals and experience in Logic. GrantRewards sends each
 * entry by its type to a method that adds the amount first and shows it afterwards through
 * Present, which logs exceptions instead of passing them on. Coins and crystals are also booked by
 * the source in RewardGrantContext, so a caller must hold its scope open during the call.
 */
namespace Dunmere;

public interface IRewardGrantService
{
    void GrantRewards(IEnumerable<RewardEntry?>? rewards);
}

/// <summary>Turns rewards into coins, crystals and experience, and shows that it did.</summary>
public sealed class RewardGrantService : Component, IRewardGrantService
{
    /// <summary>
    /// The two coin switches for the screen, showCoinPopup and refreshCoinsUi, govern crystals too;
    /// no switch here holds back the crystals themselves.
    /// </summary>
    public bool applyToCoins = true, showCoinPopup = true, refreshCoinsUi = true, applyToXp = true, showXpPopup = true;

    public void GrantRewards(IEnumerable<RewardEntry?>? rewards)
    {
        foreach (var reward in rewards ?? [])
        {
            // The pattern fails for null as well as for amounts of zero or less, so neither
            // reaches a balance.
            if (reward is not { amount: > 0 }) continue;
            if (reward.rewardType == RewardType.SoftCurrency && applyToCoins) GrantCoins(reward.amount);
            else if (reward.rewardType == RewardType.HardCurrency) GrantCrystals(reward.amount);
            else if (reward.rewardType == RewardType.Exp && applyToXp) GrantExperience(reward.amount);
        }
    }

    private void GrantCoins(int amount)
    {
        // With any other source the coins are still paid, but enter neither ledger.
        if (RewardGrantContext.CurrentSource == RewardGrantContext.Quest) Logic.RegisterCoinsEarnedQuests(amount);
        if (RewardGrantContext.CurrentSource == RewardGrantContext.Daily) Logic.RegisterCoinsEarnedDaily(amount);
        Logic.Coins += amount;
        if (refreshCoinsUi) Present(static () => RefreshHub(CoinsTopBar.instance));
        if (showCoinPopup) Present(() => RewardedPlate.instance?.ShowReward(amount));
    }

    private void GrantCrystals(int amount)
    {
        if (RewardGrantContext.CurrentSource == RewardGrantContext.Quest) Logic.RegisterCrystalsEarnedQuests(amount);
        if (RewardGrantContext.CurrentSource == RewardGrantContext.Daily) Logic.RegisterCrystalsEarnedDaily(amount);
        Logic.Crystals += amount;
        if (refreshCoinsUi) Present(static () => RefreshHub(CrystalsTopBar.instance));
        if (showCoinPopup) Present(() => RewardedPlate.instance?.ShowCrystalReward(amount));
    }

    private void GrantExperience(int percent)
    {
        // The reward is a percentage: 25 with 480 from GetNextXP gives 120 points, and the popup
        // shows the points.
        var share = percent / 100f * Logic.GetNextXP(false);
        // A small share could round to nothing, so at least one point is paid.
        var amount = Math.Max(1, SingleMath.Round(share));
        Logic.XP += amount;
        Present(static () => UpgraderMenu.instance.Alive()?.ManualUpdate());
        if (showXpPopup) Present(() => RewardedPlate.instance?.ShowXPReward(amount));
    }

    private static void RefreshHub(CurrencyTopBar? counter)
    {
        // Needs both the menus and the hub; the counter may be missing on its own, and then only
        // the hub is updated.
        if (MenuManager.instance.Alive() is null || UpgraderMenu.instance.Alive() is not { } hub) return;
        hub.ManualUpdate();
        counter?.Blink();
    }

    /// <summary>The reward is paid by now. A failure that reached the claim would leave it open, to be paid again.</summary>
    private static void Present(Action show)
    {
        try
        {
            show();
        }
        catch (Exception error)
        {
            Log.Error(error);
        }
    }
}
