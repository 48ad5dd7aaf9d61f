/*
 * Checks the rules of the balances in Logic: changes feed running totals and listeners, sums stop
 * at the int limits, and a purchase is paid once. Each test writes raw stored values first, then
 * works through Logic and compares balances, totals and sometimes the stored keys themselves.
 */
namespace Dunmere.Tests;

public sealed class BalanceTests : StateTest
{
    [Fact]
    public void A_balance_feeds_its_totals_and_tells_its_listeners()
    {
        var told = new List<int>();
        Logic.CoinsChanged += told.Add;
        Stored(("Coins", 120));
        // Setting the value it already has is no change: nobody is told, and no total is created.
        Logic.Coins = 120;
        Assert.Empty(told);
        Assert.False(Prefs.Has("CoinsEarnedTotal"));

        Logic.Coins = 150;
        Logic.Coins = 80;
        // The event is static and would otherwise keep feeding this list after the test.
        Logic.CoinsChanged -= told.Add;
        Assert.Equal([150, 80], told);
        // Earned begins with the 120 already there and adds 30; spent is 150 - 80.
        Assert.Equal((150, 70), (Logic.CoinsEarnedTotal, Logic.CoinsSpentTotal));
    }

    [Fact]
    public void A_full_purse_stays_full()
    {
        Stored(("Coins", int.MaxValue - 100), ("StarDust", int.MaxValue), ("Crystals", int.MaxValue - 1));
        // Far beyond the int range, so the purse must stop at the maximum instead of wrapping
        // round to a negative balance.
        Logic.Coins += int.MaxValue;
        Logic.StarDust += 1;
        Logic.TrySavePurchaseWallet("order", 0, 50, 1);
        Assert.Equal((int.MaxValue, int.MaxValue, int.MaxValue), (Logic.Coins, Logic.StarDust, Logic.Crystals));
        Assert.Equal((int.MaxValue, int.MaxValue), (Logic.CoinsEarnedTotal, Logic.CrystalsEarnedTotal));
        Logic.Coins -= int.MaxValue;
        Assert.Equal((0, int.MaxValue), (Logic.Coins, Logic.CoinsSpentTotal));
    }

    [Fact]
    public void Debts_do_not_count_as_earned()
    {
        Stored(("Crystals", -5));
        // The first read derives the total from the balance, counts the debt as zero and stores
        // the result.
        Assert.Equal(0, Logic.CrystalsEarnedTotal);
        Assert.True(Prefs.Has("CrystalsEarnedTotal"));
    }

    [Fact]
    public void Only_real_amounts_are_registered()
    {
        Logic.RegisterCoinsEarnedAds(0);
        Logic.RegisterCoinsEarnedAds(-3);
        Assert.False(Prefs.Has("CoinsEarnedAds"));
        // The total, the base share and the share from ads are booked separately. Registering only
        // keeps the books: the purse stays at 0.
        Logic.RegisterCoinsEarnedArena(10, 0, 4);
        Assert.Equal((10, 0, 4), (Logic.CoinsEarnedArena, Logic.CoinsEarnedArenaBase, Logic.CoinsEarnedArenaAdsBonus));
        Assert.Equal((10, 0), (Prefs.GetInt("CoinsEarnedArenaTotal"), Logic.Coins));
    }

    [Fact]
    public void A_purchase_is_paid_out_once_whichever_slot_is_active()
    {
        Stored(("Coins", 30), ("Crystals", 5));
        Assert.True(Logic.TrySavePurchaseWallet("order-1", 0, 50, -1));
        // The earned total holds the 5 from before, the purchase ledger only the 50. Pack -1
        // leaves the last pack at 0.
        Assert.Equal((30, 55, 55, 50, 0),
            (Logic.Coins, Logic.Crystals, Logic.CrystalsEarnedTotal, Logic.CrystalsEarnedIap, Logic.LastCrystalPackBought));
        // One save for the whole purchase, so receipt and crystals are stored together.
        Assert.Equal(1, Prefs.Store.Saves);
        Logic.progressSlot = "new";
        // The receipt is known in the other slot as well, so the same order pays nothing there.
        Assert.False(Logic.TrySavePurchaseWallet("order-1", 0, 50, 2));
        Assert.Equal((0, 0), (Logic.Crystals, Logic.LastCrystalPackBought));

        Assert.Equal("Purchase receipt key is required.",
            Assert.Throws<ArgumentException>(() => Logic.TrySavePurchaseWallet(" ", 1, 1, 1)).Message);
        Assert.Contains("Purchase currency cannot be negative.",
            Assert.Throws<ArgumentOutOfRangeException>(() => Logic.TrySavePurchaseWallet("order-2", 5, -1, 1)).Message);
        // The refused calls named 1 and 5 coins, and neither was paid.
        Assert.Equal(0, Logic.Coins);
    }

    /// <summary>
    /// Only the active skill returns a point. An inactive one, a null entry and text that breaks
    /// off give none and must not throw.
    /// </summary>
    [Theory]
    [InlineData("""{"skills":[{"id":"legacy_skill_4","level":1,"unlockedInRun":true,"activeInRun":true}]}""", 1)]
    [InlineData("""{"skills":[{"id":"legacy_skill_4","level":1,"unlockedInRun":true,"activeInRun":false}]}""", 0)]
    [InlineData("""{"skills":[null]}""", 0)]
    [InlineData("""{"skills":[{"id":"legacy_""", 0)]
    public void An_active_freeze_skill_gives_its_point_back_once(string skills, int points)
    {
        Stored(("SkillV2State", skills));
        Logic.ApplyFreezeActivationCostMigration();
        // The second call must not pay again, although the stored skills still look the same.
        Logic.ApplyFreezeActivationCostMigration();
        Assert.Equal(points, Logic.SkillPoints);
        Assert.Equal(skills, Prefs.GetString("SkillV2State"));
    }
}
