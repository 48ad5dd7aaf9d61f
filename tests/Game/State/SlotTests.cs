/*
 * Checks how Logic finds the entries of the active save slot, what it remembers of them and when
 * it refuses to write. The slot name is stored under "progress" and becomes the prefix of the
 * keys. Some values stay in runtime caches, so tests that change preferences underneath Logic
 * depend on when those caches are dropped.
 */
namespace Dunmere.Tests;

public sealed class SlotTests : StateTest
{
    /// <summary>
    /// Names must match exactly: "NEW2" and " new" lead to the default slot's keys. Reading doesn't
    /// correct the stored text.
    /// </summary>
    [Theory]
    [InlineData("", "Coins")]
    [InlineData("new", "newCoins")]
    [InlineData("new2", "new2Coins")]
    [InlineData("NEW2", "Coins")]
    [InlineData(" new", "Coins")]
    public void The_stored_slot_decides_where_entries_lie(string stored, string key)
    {
        Stored(("progress", stored), (key, 7));
        Assert.Equal(7, Logic.Coins);
        Assert.Equal(stored, Prefs.GetString("progress"));
    }

    [Fact]
    public void Each_slot_keeps_its_own_state_and_the_cards_see_all_of_them()
    {
        Logic.Step = 1;
        Logic.SetTimer("rest", 5);
        Logic.progressSlot = "new2";
        Logic.Step = 3;
        Assert.Equal(TimeSpan.Zero, Logic.GetTimer("rest"));
        // LogStep reads any slot by name without making it active. The timer set under the default
        // slot is zero in "new2" for the same reason that Step differs.
        Assert.Equal((1, 0, 3), (Logic.LogStep(""), Logic.LogStep("new"), Logic.LogStep("new2")));

        // Assigning an unknown name stores "", unlike reading one. The default hero's Step and
        // five-minute timer are then visible again.
        Logic.progressSlot = "unheard of";
        Assert.Equal(("", 1), (Prefs.GetString("progress"), Logic.Step));
        Assert.Equal(TimeSpan.FromMinutes(5), Logic.GetTimer("rest"));
    }

    [Fact]
    public void What_the_old_scene_still_does_is_not_written_to_the_hero_who_takes_its_place()
    {
        Stored(("Coins", 50), ("SkillV2State", """{"skills":[{"id":"crit","level":1,"activeInRun":true}]}"""));
        Logic.SetPrestigePerkLevel("greed", 1);
        Logic.IncrementDailyCounter("ads");
        // A copy of the entries as they are before the guard goes up. The comparison later runs
        // both ways, so added, changed and removed entries would all be found.
        var entries = Prefs.Store.Entries.ToHashSet();
        ResetGuard.IsResetting = true;

        Logic.Coins -= 20;
        Logic.Step++;
        Logic.SetTutorial(3, 1);
        Logic.SetCoin("a1", 1);
        Logic.IncrementDailyCounter("ads");
        Logic.IncrementIntervalCounter("revive", 4);
        Logic.SetBoosterCountCarry("xpBoost", 0.5f);
        Logic.SetPrestigePerkLevel("greed", 2);
        AchievementProgressTracker.Increment("kills", 1);
        Logic.ResetForPrestige(incrementPrestigeLevel: true);

        Assert.None(Prefs.Store.Entries.ToHashSet().Except(entries).Concat(entries.Except(Prefs.Store.Entries)));
        ResetGuard.End();
        // Read after the guard has ended, this shows that the refused level 2 didn't stay behind
        // in a cache either.
        Assert.Equal(1, Logic.GetPrestigePerkLevel("greed"));
    }

    [Fact]
    public void Purchases_are_remembered_until_the_caches_are_dropped()
    {
        // A stored 2 doesn't count as bought, so Ads is false. The reads also fill the caches,
        // which is why the direct changes below go unseen until ResetRuntimeCaches.
        Stored(("Iap1", 1), ("Ads", 2));
        Assert.Equal((true, false, ""), (Logic.Iap1, Logic.Ads, Logic.progressSlot));
        Prefs.SetInt("Iap1", 0);
        Prefs.SetString("progress", "new");
        Assert.Equal((true, ""), (Logic.Iap1, Logic.progressSlot));
        Logic.ResetRuntimeCaches();
        Assert.Equal((false, "new"), (Logic.Iap1, Logic.progressSlot));
    }

    [Fact]
    public void Reading_makes_no_garbage()
    {
        Logic.progressSlot = "new2";
        Logic.SetTimer("rest", 5);
        // The first round fills the caches and does most of the compiling outside the measurement.
        Read();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Read();
        // The runtime itself may allocate a little while it compiles; one object a round would be thousands of bytes.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);

        static void Read() => _ = Logic.Coins + Logic.GetTutorial(7) + Logic.GetTimer("rest").Minutes + Logic.GetCoin("a1")
            + Logic.GetPrestigePerkLevel("greed") + Logic.GetDailyCounter("ads") + Logic.LogStep("new") + Logic.BowID.Length
            + (Logic.IsPrestigeGateDiscovered("gate") || Logic.Iap1 || Logic.GetSkill(3) ? 1 : 0);
    }

    [Fact]
    public void A_record_store_needs_a_key_and_saves_at_once()
    {
        // Loading gives null before anything is stored. Saving null afterwards neither removes the
        // record nor counts as a save: version 4 remains and Saves stays at 1. Only Clear takes
        // the entry away.
        Assert.Equal("key", Assert.Throws<ArgumentException>(() => new PreferenceJsonStore<LootItemList>("")).ParamName);
        var store = new PreferenceJsonStore<LootItemList>("board");
        Assert.Null(store.Load());
        store.Save(new LootItemList { version = 4 });
        store.Save(null);
        Assert.Equal((4, 1), (store.Load()!.version, Prefs.Store.Saves));
        store.Clear();
        Assert.False(Prefs.Has("board"));
    }
}
