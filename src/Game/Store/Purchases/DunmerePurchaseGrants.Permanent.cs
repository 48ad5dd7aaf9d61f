/*
 * Applies lasting purchases to the player's progress and then shows them on screen. Each Buy
 * method first sets flags and booster counts in Logic, so the purchase holds even when no menu is
 * there to show it. The boosters and the combos then go through Present, which refreshes the hub
 * and starts Teach for lessons not yet seen. Values are assigned rather than added, which makes a
 * repeat harmless; the coins and crystals of Buy_Noads2 are the exception and are guarded by a
 * flag.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Products that are owned for good. They are granted anew at each start, so each may run any number of times.</summary>
public sealed partial class DunmerePurchaseGrants
{
    private const int BoosterUses = 10;
    private const int ExtraArrows = 3;

    private void Buy_Noads()
    {
        Logic.Ads = Logic.IapNoAds = true;
        LogIapVerbose($"IAP Buy_Noads applied: Ads={Logic.Ads}; IapNoAds={Logic.IapNoAds}");
    }

    private void Buy_Noads2()
    {
        // Read before the wallet is saved under this flag's name, so that the branch and the log
        // below both speak of the state before this run. On a repeat the bonus is skipped and both
        // amounts stay 0.
        var hadBonus = Logic.NoAds2BonusGranted;
        var (coins, crystals) = (0, 0);
        Logic.Ads = Logic.IapNoAds2 = true;
        if (!hadBonus)
        {
            MonetizationEntitlementService.TryGetNoAdsV2Bonus(out coins, out crystals);
            // The flag's own entry is the receipt: it lasts together with the bonus, or neither does.
            Logic.TrySavePurchaseWallet(nameof(Logic.NoAds2BonusGranted), coins, crystals, -1, Buyer);
        }
        Announce(coins, crystals);
        LogIapVerbose($"IAP Buy_Noads2 applied: Ads={Logic.Ads}; IapNoAds2={Logic.IapNoAds2}; NoAds2BonusGranted={Logic.NoAds2BonusGranted}"
            + $"; bonusAlreadyGranted={hadBonus}; bonusCoinsGranted={coins}; bonusCrystalsGranted={crystals}");
    }

    private static void Buy_IAP1()
    {
        GiveDoubleDamage();
        Present(DoubleDamageLesson);
    }

    private static void Buy_IAP2()
    {
        GiveDoubleHealth();
        Present(DoubleHealthLesson);
    }

    private static void Buy_IAPXP()
    {
        GiveDoubleExperience();
        Present(ExperienceLesson);
    }

    private static void Buy_IAP3()
    {
        Logic.Iap3 = Logic.Ads = true;
        GiveDoubleDamage();
        GiveDoubleHealth();
        Present(DoubleDamageLesson, DoubleHealthLesson);
    }

    private static void Buy_IAP3_2()
    {
        Logic.IapCombo2 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        GiveDoubleDamage();
        GiveDoubleHealth();
        GiveDoubleExperience();
        Present(ExperienceLesson);
    }

    private static void Buy_IAP4()
    {
        Logic.Iap4 = true;
        Logic.ArrowIAP = ExtraArrows;
        // Even without lessons this refreshes the hub and closes an open promo card.
        Present();
        if (UpgraderMenu.instance.Alive() is not { } hub) return;
        hub.UpdateSlots();
        hub.Blink(HeroStat.Arrow);
    }

    /// <summary>
    /// The count is set, not increased: with 4 uses left it returns to 10, and a second run leaves
    /// 10, not 20.
    /// </summary>
    private static void GiveDoubleDamage() => (Logic.Iap1, Logic.DoubleDamageCount) = (true, BoosterUses);

    private static void GiveDoubleHealth() => (Logic.Iap2, Logic.DoubleHPCount) = (true, BoosterUses);

    private static void GiveDoubleExperience()
    {
        Logic.IapXp = Logic.FoundBooster_1 = true;
        // Ownership is already marked above. With the timed boost, or with no DataManager yet, no
        // uses are counted out and the boost is not switched on.
        if (DataManager.instance is not { useTimerXPBoost: false }) return;
        Logic.BoostXPCount = BoosterUses;
        DataManager.RuntimeXpBoostActive = true;
    }

    /// <summary>
    /// Each pairs the tutorial's number with its screen. They are looked up at every call, so they
    /// follow the current MenuManager; without one the screen is null and Teach passes over it.
    /// </summary>
    private static (int, vendrel.Menu?) ExperienceLesson => (11, MenuManager.instance.Alive()?.busters1TutorialMenu);
    private static (int, vendrel.Menu?) DoubleDamageLesson => (14, MenuManager.instance.Alive()?.busters4TutorialMenu);
    private static (int, vendrel.Menu?) DoubleHealthLesson => (15, MenuManager.instance.Alive()?.busters5TutorialMenu);

    /// <summary>Shows in the hub what is owned now, and explains the boosters that the player has not met.</summary>
    private static void Present(params (int Number, vendrel.Menu? Screen)[] lessons)
    {
        if (UpgraderMenu.instance.Alive() is not { } hub || MenuManager.instance.Alive() is not { } menus) return;
        hub.CheckBoosters();
        hub.ManualUpdate();
        menus.UpdateCharacterUI();
        if (menus.promoMenu is { onScene: true } promo) promo.Hide();
        // The routine runs on the hub, so lessons start only while it is on the scene. One left
        // out here is not marked as seen by this code, and a later grant can show it.
        if (hub.onScene) hub.StartRoutine(Teach(menus, lessons));
    }

    /// <summary>One after the other, and none over another lesson.</summary>
    private static IEnumerator Teach(MenuManager menus, (int Number, vendrel.Menu? Screen)[] lessons)
    {
        foreach (var (number, screen) in lessons)
        {
            while (menus.Screens.Shows(ScreenLayer.Lessons)) yield return null;
            // Checked after the wait, because the player may have met this lesson in the meantime.
            if (Logic.GetTutorial(number) != 1) screen?.Show();
        }
    }

    private void LogIapVerbose(string message)
    {
        if (verbose) Log.Info(message);
    }
}
