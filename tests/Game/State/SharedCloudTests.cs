/*
 * Plays short scripts in which several devices share one cloud folder, and checks whose progress,
 * purchases and gifts survive. Play splits a script into turns, TakeUp switches to the device's
 * own preferences and waits for its cloud load, and Do carries out one deed at a time. The device
 * taken up last stays active after Play, so the checks and further calls of Do concern that
 * device. Nothing reaches the cloud until a deed saves it.
 */
namespace Dunmere.Tests;

/// <summary>Devices of one player take turns on one cloud copy. Each turn is a start of the game, which looks into the cloud.</summary>
public sealed class SharedCloudTests : OfferTest
{
    /// <summary>
    /// Each device's preferences by its letter. A store stays here between turns, so a device comes
    /// back with what it had when it was left.
    /// </summary>
    private readonly Dictionary<string, PreferenceStore> _devices = [];
    /// <summary>
    /// Counts orders across the devices of a test, so that each purchase gets an id of its own.
    /// </summary>
    private int _orders;

    /// <summary>
    /// Each order is worth 100 crystals. "plays" is a battle, "saves" one that begins, and "saves as before" is what a version did
    /// that knew nothing of orders.
    /// </summary>
    [Theory]
    [InlineData("A buys. B plays, saves. A", 100)]
    [InlineData("A buys, spends. B plays, saves. A", 100)]
    [InlineData("A buys, saves. B plays, saves. A", 100)]
    [InlineData("A buys, saves. B spends, plays, saves. A", 0)]
    [InlineData("A buys. B plays, saves. A saves. B", 100)]
    [InlineData("A buys. B plays, saves. A saves. B plays, saves. A plays, saves. B", 100)]
    [InlineData("B plays. A buys, saves. B", 100)]
    [InlineData("A buys. B buys. C plays, saves. A saves. B saves. C", 200)]
    [InlineData("A buys. B buys. C plays, saves. A saves. B saves. C plays, saves. A", 200)]
    [InlineData("A buys, is reborn. B plays, saves. A", 100)]
    [InlineData("A buys. B plays, is reborn, saves. A", 100)]
    [InlineData("A changes, buys, changes. B plays, saves. A", 0)]
    [InlineData("A changes, buys, changes. B plays, saves. A changes", 100)]
    [InlineData("A changes, buys, changes. B plays, saves. A saves. B changes", 100)]
    [InlineData("A frees. B plays, saves. A", 100)]
    [InlineData("A frees. B frees, plays, saves. A", 100)]
    [InlineData("A frees, saves. B frees", 100)]
    [InlineData("A buys. B plays, saves as before. A", 100)]
    [InlineData("A buys. B plays, saves as before. A saves. B plays, saves as before. A", 100)]
    [InlineData("A buys, saves. B hears of it again", 100)]
    public void Each_order_is_once_in_the_progress_of_whoever_plays_last(string turns, int crystals)
    {
        // In "A buys. B plays, saves. A" the 100 crystals are known only to A, while B's copy is
        // ahead with Step 1. A takes over that copy and must still have its 100, neither 0 nor
        // 200.
        Play(turns);
        Assert.Equal(crystals, Logic.Crystals);
    }

    /// <summary>Two heroes, each of whom has come further on another device. What was paid is with one of them, once.</summary>
    [Theory]
    [InlineData("A plays, saves. B saves. A plays. B changes, plays, saves. A saves. B", 0)]
    [InlineData("A plays, saves. B saves. A plays. B buys, changes, plays, saves. A saves. B", 100)]
    [InlineData("A plays, saves. B saves. A plays, buys. B changes, buys, plays, saves. A saves. B", 200)]
    [InlineData("A plays, saves. B saves. A plays. B frees, changes, plays, saves. A saves. B", 100)]
    [InlineData("A plays, saves. B saves. A plays, changes, frees, changes. B frees, changes, plays, saves. A saves. B", 100)]
    [InlineData("A plays, saves. B saves. A plays, frees. B changes, frees, plays, saves. A saves. B", 100)]
    [InlineData("A plays, saves. B saves. A plays, frees. B changes, frees, plays, saves. A spends, saves. B saves. A", 0)]
    public void Each_hero_goes_on_from_where_he_has_come_furthest(string turns, int crystals)
    {
        Play(turns);
        // Each hero is made active and started once, so that what is due to him can be handed out
        // before the sum is taken. The default hero comes last and remains active.
        foreach (var hero in (ReadOnlySpan<string>)["new", ""])
        {
            Logic.progressSlot = hero;
            Start();
        }
        // The default hero made his second step on A and the other his first on B, so neither
        // device had both before they exchanged copies. The crystals are added up because it
        // doesn't matter which hero holds them.
        Assert.Equal((2, 1), (Prefs.GetInt("Step"), Prefs.GetInt("newStep")));
        Assert.Equal(crystals, Prefs.GetInt("Crystals") + Prefs.GetInt("newCrystals"));
    }

    /// <summary>"earns" is what the hero at play does between two battles, for 10 coins.</summary>
    [Theory]
    [InlineData("A plays, saves, earns. B changes, plays, saves. A", 10)]
    [InlineData("A plays, saves. B earns, changes, plays, saves. A", 10)]
    [InlineData("A plays, saves. B earns, saves. A", 10)]
    [InlineData("A plays, saves. B earns, saves. A earns, saves. B earns, changes, plays, saves. A", 30)]
    public void Who_is_played_here_stays_at_play_and_keeps_what_he_did_since_his_last_battle(string turns, int coins)
    {
        // In the last case A and B earn 10 coins three times in alternation, each having heard of
        // the other's, which makes 30. The default hero must also remain active on A, although B
        // saved with the other one at play.
        Play(turns);
        Assert.Equal(("", coins), (Logic.progressSlot, Logic.Coins));
    }

    [Fact]
    public void What_two_devices_have_paid_out_to_him_is_nothing_that_he_has_done()
    {
        // Both devices may pay the same order out to "new" on their own. The sum must still be
        // 100, and the payment must not pass for a deed on B that would keep A's 10 coins away.
        Play("A changes, plays, changes, plays, saves. B buys for the other, saves, changes, waits. A changes, waits, earns, saves. B");
        Assert.Equal(("new", 100, 10), (Logic.progressSlot, Logic.Crystals, Logic.Coins));
    }

    /// <summary>He is paid out on the one device before it hears what he has earned on the other.</summary>
    [Theory]
    [InlineData("saves, turns to the other. A changes, waits, earns, saves. B")]
    [InlineData("turns to the other. A changes, earns, saves. B")]
    [InlineData("turns to the other. A changes, earns, saves. B waits. A. B")]
    public void What_he_is_paid_out_keeps_nothing_away_that_he_has_earned_elsewhere(string turns)
    {
        Play("A changes, plays, changes, plays, saves. B buys for the other, " + turns);
        Assert.Equal(("new", 100, 10), (Logic.progressSlot, Logic.Crystals, Logic.Coins));
    }

    [Fact]
    public void A_new_hero_stays_at_play_though_his_slot_was_opened_elsewhere()
    {
        // A opens the second slot but doesn't save, so B's copy knows nothing of that. B then
        // gives this hero Level 2, and A must receive the level without being sent back to the
        // default hero.
        Play("A plays, saves. A changes. B");
        Prefs.SetInt("newLevel", 2);
        Play("B saves. A");
        Assert.Equal(("new", 2), (Logic.progressSlot, Logic.Level));
    }

    [Fact]
    public void Who_takes_the_place_of_a_hero_gets_nothing_of_his_last_battle()
    {
        Play("A plays, saves. B plays, saves");
        // Written straight into A's store, because B's is the active one at this moment. A then
        // takes over B's hero with Step 2, and the waiting earnings must not be credited to him.
        _devices["A"].SetString(BattleEarnings.Entry, "{}");
        Play("A");
        Assert.Equal((2, false), (Logic.Step, BattleEarnings.AreWaiting));
    }

    [Fact]
    public void What_the_version_before_has_noted_of_a_hero_still_counts()
    {
        Play("A plays, saves. B");
        // B's note about its hero is replaced by one in the older digest form. If it weren't
        // recognised, B's hero would seem changed and A's 10 coins could be refused.
        Prefs.SetString("cloud.hero::", SaveState.SlotState.FromPreferences("").OldDigest());
        Play("A earns, saves. B");
        Assert.Equal(10, Logic.Coins);
    }

    [Theory, InlineData("A", 0), InlineData("B", 1)]
    public void The_days_gift_is_taken_once_and_his_hero_stays_with_the_player(string taker, int day)
    {
        Play("A plays, saves. B saves. A plays");
        // The gift is saved on whichever device is active, so A's claim falls before B's turn and
        // B's claim comes within it. Either way A must see it as taken at the end.
        if (taker == "A") TakeGift();
        Play("B changes, plays");
        if (taker == "B") TakeGift();
        Play("B saves. A");
        Assert.Equal("", Logic.progressSlot);
        Assert.True(new PreferenceDailyRewardPersistence(null).Load()!.dayStates[0].freeClaimed);

        void TakeGift() => new PreferenceDailyRewardPersistence(null).Save(new()
        {
            lastClaimDateTicks = Clock.UtcNow.Ticks, currentDayIndex = day, dayStates = [new() { dayIndex = day, freeClaimed = true }],
        });
    }

    [Theory, InlineData("", true), InlineData("new", false)]
    public void The_gift_of_a_hero_who_was_left_behind_can_be_taken_again(string taker, bool isOpen)
    {
        // A has played only "new", so B's copy replaces its default hero and leaves "new" alone. A
        // gift claimed by the replaced hero opens again, while one claimed by "new" stays taken.
        Play("A changes, plays");
        new PreferenceDailyRewardPersistence(null).Save(new()
        {
            lastClaimDateTicks = Clock.UtcNow.Ticks, dayStates = [new() { freeClaimed = true }], claimedBy = DailyRewardSave.NameOf(taker),
        });
        Play("B plays, saves. A");
        Assert.Equal((1, 1), (Prefs.GetInt("Step"), Prefs.GetInt("newStep")));
        Assert.Equal(isOpen, !new PreferenceDailyRewardPersistence(null).Load()!.dayStates[0].freeClaimed);
    }

    [Fact]
    public void A_hero_without_perks_and_quests_brings_none_and_finds_none()
    {
        Play("A");
        // The perk and the quests exist only on A. B's hero is ahead by one step and has neither,
        // so A must lose both when it takes him over; what is left behind would belong to nobody
        // he knows.
        Logic.SetPrestigePerkLevel("greed", 2);
        new PreferenceQuestPersistence(null).Save(new() { currentDailySetId = "old" });
        Play("B");
        Do("plays");
        Do("saves");
        Play("A");
        Assert.Equal((1, 0, null), (Logic.Step, Logic.GetPrestigePerkLevel("greed"), new PreferenceQuestPersistence(null).Load()));
    }

    [Fact]
    public void Gear_that_waits_for_its_payment_waits_where_it_was_ordered()
    {
        Play("A");
        Do("changes");
        Logic.SaveChestItems([GearOffer(LootItemType.Sword, 260, "paid")]);
        SlotPrefs.SetString("GearOfferPendingPaidId", "offer");
        Do("changes");
        // The copies go back and forth twice, each time with a further step, so each device takes
        // over the other's default hero. The offer of "new" must outlast that on A and must not
        // turn up on B.
        foreach (var device in "BABA")
        {
            Play($"{device}");
            Do("plays");
            Do("saves");
        }
        Do("changes");
        Assert.Single(Logic.GetChestItems());
        Play("B");
        Do("changes");
        Assert.Empty(Logic.GetChestItems());
    }

    [Fact]
    public void Who_has_ordered_something_is_known_best_where_he_did()
    {
        var buyer = DunmerePurchaseLedger.Key("store", "gear", "order") + ".buyer";
        Play("A plays, saves. B");
        Stored((buyer, ""));
        Play("B plays, saves. A");
        // The default "unknown" tells an empty name, which stands for the default slot, from an
        // entry that never arrived.
        Assert.Equal("", Prefs.GetString(buyer, "unknown"));
        // Now A names another buyer without saving, while B still holds the empty name and saves a
        // newer copy. A's own entry must win.
        Stored((buyer, "new"));
        Play("B plays, saves. A");
        Assert.Equal("new", Prefs.GetString(buyer));
    }

    [Fact]
    public void A_hole_in_the_board_keeps_nobody_from_gear_that_he_is_owed()
    {
        Play("A");
        // The order is due and its gear is missing from the board, whose single place holds null.
        // Starting the game must get past that null and put the gear into the chest.
        var owed = new PaidOrder { gear = GearOffer(LootItemType.Sword, 260, "paid"), isDue = true };
        Stored(("ChestJson", """{"items":[null]}"""), ("GearOfferPendingPaidId", "offer"),
            (PaidOrders.Entry, Json.Write(new PaidOrderList { orders = [owed] })));
        Start();
        Assert.Equal("offer", Assert.Single(Economy.chest).gearOffer?.id);
    }

    [Fact]
    public void Rebirths_that_were_paid_up_on_one_device_are_not_paid_again_on_the_next()
    {
        Play("A");
        // The mark of the applied repair has to travel with the 6 rebirths and their 10 units of
        // currency. Otherwise starting this hero on B could pay for them a second time. Step 1
        // puts A's copy ahead.
        Stored(("newPrestigeLevel", 6), ("newPrestigeCurrency", 10), ("newprestigeBudgetRepairAppliedV2", 1), ("Step", 1));
        Do("saves");
        Play("B");
        Do("changes");
        Assert.Equal((6, 10), (Logic.PrestigeLevel, Logic.PrestigeCurrency));
    }

    /// <summary>
    /// Carries out one deed on the active device. A word it doesn't know throws, so a typing
    /// mistake in a script fails the test and isn't passed over.
    /// </summary>
    private void Do(string deed)
    {
        switch (deed)
        {
            case "buys": Logic.TrySavePurchaseWallet($"order {++_orders}", 0, 100, 1); break;
            case "buys for the other": Logic.TrySavePurchaseWallet($"order {++_orders}", 0, 100, 1, buyer: "new"); break;
            // Only the active slot changes here. "changes" also starts the game for the new hero,
            // which gives him the chance to be paid.
            case "turns to the other": Logic.progressSlot = "new"; break;
            case "waits": Frames(20); break;
            // The counter is not raised, so the last order is reported under the same id and must
            // not be credited again.
            case "hears of it again": Logic.TrySavePurchaseWallet($"order {_orders}", 0, 100, 1); break;
            // The store tells each device of the account of what is owned for good.
            case "frees": Logic.TrySavePurchaseWallet(nameof(Logic.NoAds2BonusGranted), 0, 100, -1); break;
            case "earns": Logic.Coins += 10; break;
            case "spends": Logic.Crystals = 0; break;
            case "plays": Logic.Step++; break;
            case "is reborn": Logic.ResetForPrestige(incrementPrestigeLevel: true); break;
            case "changes":
                Logic.progressSlot = Logic.progressSlot == "" ? "new" : "";
                Start();
                break;
            case "saves": Await(SocialManager.instance!.SaveGame); break;
            case "saves as before": SaveAsBefore(); break;
            default: throw new ArgumentException(deed);
        }
    }

    /// <summary>
    /// A turn is a device letter followed by deeds: "A buys, spends" takes up A and does two
    /// things. A lone "B" does nothing beyond starting and loading, and its empty remainder has to
    /// be dropped because Do would throw on it.
    /// </summary>
    private void Play(string turns)
    {
        foreach (var turn in turns.Split(". "))
        {
            TakeUp(turn[..1]);
            foreach (var deed in turn[1..].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)) Do(deed);
        }
    }

    private void TakeUp(string device)
    {
        // The old manager is destroyed and given a frame before the store is exchanged, so it
        // doesn't go on working with the next device's preferences. The caches follow the store,
        // since they still hold values of the device before.
        SocialManager.instance?.Object.Destroy();
        Frames(1);
        Prefs.Store = _devices.TryGetValue(device, out var store) ? store : _devices[device] = new();
        Logic.ResetRuntimeCaches();
        Start();
        var isLoaded = false;
        var manager = new SocialManager { client = new FolderGameServices(Platform.DataFolder) };
        // The handler is attached before the manager enters the scene, so that even a load that
        // finishes early is noticed.
        manager.CloudLoadFinished += _ => isLoaded = true;
        Scenes.Active!.Add(new SceneObject("Social") { Components = { manager } });
        Eventually(() => isLoaded, () => Frames(1));
        // The main scene is built anew from what has come.
        if (manager.CloudLoadAppliedThisSession) Start();
    }

    private static void Await(Action<Action<bool>> request)
    {
        // Null means that no answer has come yet, which keeps waiting apart from failing. A
        // request that reports failure fails the test.
        bool? isDone = null;
        request(success => isDone = success);
        Eventually(() => isDone is not null, () => Frames(1));
        Assert.True(isDone);
    }

    private static void SaveAsBefore() => Await(done =>
    {
        // The copy goes straight to the client and lacks the entry for paid orders, so devices
        // that load it can't learn from it which purchases have been credited.
        var extras = CloudSaveExtrasRegistry.CollectEntries(false).Where(entry => entry.key != PaidOrders.Entry);
        var client = new FolderGameServices(Platform.DataFolder);
        client.OpenSavedGame("mysavedata", (_, game) => client.CommitSavedGame(
            game!, "", TimeSpan.Zero, CloudSaveSerializer.BuildSaveBytes(null, extras, false),
            (status, _) => done(status == GameServicesStatus.Success)));
    });
}
