/*
 * Checks that a change with two sides, such as a price and its goods, reaches lasting storage as a
 * whole. Each entry of Deeds prepares the game and returns the one action that matters. The test
 * saves the state before it, makes listeners save at every piece of news, and runs the action
 * inside a frame. After each save it notes the stored values of both sides. Over the whole run
 * only two states may appear, the one before and the one after.
 */
using System.Numerics;

namespace Dunmere.Tests;

/// <summary>
/// A player is killed at any moment of a change, while somebody who listens saves at each piece of news, as an open quest does. The
/// next start finds the price and the goods, or neither.
/// </summary>
public sealed class KilledInBetweenTests : StoreTest
{
    /// <summary>Each prepares the hub and returns the click that is meant.</summary>
    private static readonly Dictionary<string, Func<HeadlessHost, Action>> Deeds = new()
    {
        ["a look for coins"] = game => Click("RollCoins", EnterHall(game)),
        ["a look for crystals"] = game => Click("RollCrystals", EnterHall(game)),
        ["ten looks for coins"] = game => Click("RollCoins10", EnterHall(game)),
        ["ten looks for crystals"] = game => Click("RollCrystals10", EnterHall(game)),
        ["a skill"] = game => Click("ToggleSkill", game.Tap("hub_skills").Wait(0.5).Tap("Skill1")),
        ["a skill's level"] = game => Click("LevelUpSkill", game.Tap("hub_skills").Wait(0.5).Tap("Skill0")),
        ["a pile of coins"] = game => Click("Loot0", LayOnBoard(game, Coins(20))),
        ["a crystal"] = game => Click("Loot0", LayOnBoard(game, new() { kind = LootItemKind.Crystals, amount = 3 })),
        ["a potion"] = game => Click("Loot0", LayOnBoard(game, DataManager.CreatePotionLootItem("hp", 60))),
        ["gear for crystals"] = game =>
            Click("ButtonCrystals", LayOnBoard(game, GearOffer(LootItemType.Armor, 260, "rewarded")).Tap("Loot0")),
        ["a melted sword"] = game =>
        {
            // The stronger setup comes first: one sword is worn, then another is laid on the
            // board. BT_Spoil is called on the first slot directly, without a tap.
            Economy.EquipFromGamblerItem(Gear(LootItemType.Sword, 2));
            LayOnBoard(game, Gear(LootItemType.Sword, 1));
            return static () => Board.chest[0].BT_Spoil();
        },
        ["a better chest"] = game =>
        {
            // With this menu gone, the chest is offered after a tap on Loot0, where ButtonCrystals
            // takes its price of 4.
            Menus.bossGlamourChestOfferMenu = null;
            var chest = new GlamourChestPayload { id = "boss", upgradeAvailable = true, crystalPrice = 4 };
            return Click("ButtonCrystals", LayOnBoard(game, new() { kind = LootItemKind.GlamourChest, glamourChest = chest }).Tap("Loot0"));
        },
        ["a forged piece"] = game => Click("ForgeCoins", game.Tap("hub_forge")),
        ["a level for coins"] = game =>
        {
            Hub.levelUpUpgradeSettings = new() { mode = LevelUpMode.Coins, basePrice = 100 };
            // Shares the preparation below and differs only in the settings. Reading Deeds inside
            // its own initializer works because this body runs only after the field is set.
            return Deeds!["a level"](game);
        },
        ["a level"] = game =>
        {
            // Gives exactly the experience the next level asks for. The manual update then lets
            // the hub notice it, so that LevelUp can be tapped.
            Logic.XP = Logic.GetNextXP(false);
            Hub.ManualUpdate();
            return Click("ChooseHP", game.Wait(0.5).Tap("LevelUp"));
        },
        ["a brewed potion"] = game =>
        {
            Logic.MagicPot = 2;
            Hub.BT_GenerateMagic();
            return Click("Potion0", game);
        },
        ["strong potions"] = game =>
        {
            // The rewarded uses are recorded before the popup opens, so that it offers the way by
            // crystals.
            for (var ad = 0; ad < 3; ad++) RewardedSpeedupLimiter.RecordRewardedUsed("generateMagic");
            Menus.generateMagicPopup!.Show();
            return Click("MagicCrystals", game);
        },
        ["a hurried booster"] = game =>
        {
            // The timer must be running, or there would be nothing to hurry.
            Logic.SetTimer("getChest", 30);
            return Click("getChest crystals", game.Tap("hub_boosters"));
        },
        ["a set of looks"] = _ =>
        {
            var set = GlamourSystem.Config!.collectionSets[0];
            // Collects every piece of the first set, since its reward can be claimed only when it
            // is complete.
            foreach (var id in set.itemIds) GlamourSystem.ApplyDrop(GlamourSystem.GetDefinition(id));
            return () => Economy.ClaimGlamourSetRewards(set.id);
        },
        ["the reward of kills"] = _ =>
        {
            Logic.SkillPointKillPending = 1;
            return static () => Economy.ClaimSkillPointKillReward();
        },
        ["a quest"] = _ =>
        {
            var quests = Scenes.Find<QuestManager>()!;
            var quest = quests.DailyQuests[0];
            // Marks the quest as done without playing it; only the claim is under test.
            quest.isCompleted = true;
            return () => quests.ClaimQuest(quest.questId);
        },
        ["the daily gift"] = _ => static () => DailyRewardManager.instance!.ClaimFree(),
        ["coins for crystals"] = game =>
        {
            Menus.OpenCurrencyShop(CurrencyShopTarget.Coins);
            // The list needs time to come before its row can be found. The row is then scrolled to
            // the middle so that the tap can reach it.
            game.Wait(1);
            ((Scroll)Interface.Find("ShopList")!).Center(Interface.Find("exchange1Buy")!);
            return Click("exchange1Buy", game);
        },
        ["a stage"] = game =>
        {
            game.Tap("Play").Until(() => Universe.instance?.player is not null && !Menus.shutter.Object.Active);
            // Switches the enemies off so that nobody stops the hero. The array is a copy, so the
            // loop does not depend on a collection that may change as enemies go inactive.
            foreach (var enemy in Scenes.FindAll<Enemy>().ToArray()) enemy.Object.Active = false;
            // Sets the hero down one unit short of the finish. He reaches it during the frames the
            // test steps afterwards, not in the click itself.
            return static () => Hero.Object.WorldPosition = Scenes.Find<Finish>()!.Object.WorldPosition + new Vector2(-1, 0.1f);
        },
        ["a perk"] = _ =>
        {
            Menus.prestigeMenu!.Show();
            return static () => PrestigeManager.Instance!.TryUpgrade("gold");
        },
    };

    public KilledInBetweenTests()
    {
        // The first values go in before the others, so that they cannot overwrite the wealth and
        // progress set below.
        MenuManager.GiveFirstValues();
        (Logic.Coins, Logic.Crystals, Logic.Step, Logic.Rated, Logic.LevelItemAvailable) = (6000, 5000, 20, true, 8);
        (Logic.SkillPoints, Logic.SkillPointsTotal, Logic.FoundComode, Logic.PrestigeLevel) = (3, 4, true, 1);
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        // Skill 0 is stored as learnt at level 1, so one deed can raise it, while Skill1 is still
        // there to be bought.
        SlotPrefs.SetInt("SkillSchemaVersion", 2);
        SlotPrefs.SetString("SkillV2State",
            """{"schemaVersion":2,"skills":[{"id":"legacy_skill_0","level":1,"unlockedInRun":true,"activeInRun":true,"everActivated":true}]}""");
    }

    [Theory]
    [InlineData("a look for coins", "Coins", "GlamourJson")]
    [InlineData("a look for crystals", "Crystals", "GlamourJson")]
    [InlineData("ten looks for coins", "Coins", "GlamourJson")]
    [InlineData("ten looks for crystals", "Crystals", "GlamourJson")]
    [InlineData("a skill", "SkillPoints", "SkillV2State")]
    [InlineData("a skill's level", "Coins", "SkillV2State")]
    [InlineData("a pile of coins", "Coins", "ChestJson")]
    [InlineData("a crystal", "Crystals", "ChestJson")]
    [InlineData("a potion", "HPMagic", "ChestJson")]
    [InlineData("gear for crystals", "Crystals", "ChestJson")]
    [InlineData("a melted sword", "ChestJson", "Magic")]
    [InlineData("a better chest", "Crystals", "ChestJson")]
    [InlineData("a forged piece", "Coins", "ChestJson")]
    [InlineData("a level", "XP", "HP")]
    [InlineData("a level for coins", "Coins", "HP")]
    [InlineData("a brewed potion", "HPMagic ATKMagic DEFMagic XP", "MagicCount")]
    [InlineData("strong potions", "Crystals", "MagicCount")]
    [InlineData("a hurried booster", "Crystals", "getChest")]
    [InlineData("a set of looks", "Coins", "GlamourJson")]
    [InlineData("the reward of kills", "SkillPoints", "SkillPointKillPending")]
    [InlineData("a quest", "Coins", "QuestSystem.Save::slot_default")]
    [InlineData("the daily gift", "Coins", "DailyRewardSystem.Save")]
    [InlineData("a perk", "PrestigeCurrency", "PrestigePerkSave_slot_default")]
    [InlineData("coins for crystals", "Crystals", "Coins")]
    [InlineData("a stage", "LevelItemAvailable", "ChestJson")]
    public void The_next_start_finds_both_sides_of_a_change_or_neither(string deed, string price, string goods)
    {
        Start();
        // The lookup runs the preparation at once; the deed itself waits in the returned action.
        var click = Deeds[deed](Game);
        Game.Wait(1);
        // Stores the prepared state, so that the first entry in the list below is truly the state
        // before the deed.
        Prefs.Save();

        // These listeners save in the middle of a change. If the code sends its news after
        // altering only one side, the half-done state is stored and noted.
        QuestEventBus.OnEvent += static _ => Prefs.Save();
        Logic.CoinsChanged += static _ => Prefs.Save();
        Logic.CrystalsChanged += static _ => Prefs.Save();
        Logic.SkillPointsChanged += static _ => Prefs.Save();
        var kept = new List<(string Price, string Goods)> { Kept() };
        Saved.AfterSave = () => kept.Add(Kept());
        // Runs the click within a frame, so that whatever the game defers to the end of a frame
        // still follows it.
        GameLoop.RunOnFrame(click);
        for (var frame = 0; frame < 100; frame++)
        {
            Game.Step();
            // What nobody saves may be saved after any frame.
            Prefs.SetInt("frame", frame);
            Prefs.Save();
        }
        var states = kept.Distinct().ToList();
        // Taking 3 crystals from the board should give (5000, laid) and (5003, gone). A save in
        // between would add (5003, laid) as a third state. A single state would mean that the deed
        // never reached storage.
        Assert.Equal(2, states.Count);
        // Both sides must have moved. Otherwise a deed that changes only one of them would also
        // leave two states.
        Assert.NotEqual(states[0].Price, states[1].Price);
        Assert.NotEqual(states[0].Goods, states[1].Goods);

        (string, string) Kept() => (Entries(price), Entries(goods));
        // A side may name several keys separated by spaces, and a change in any of them counts. A
        // key that is not stored yet adds an empty piece, so its first appearance is seen as a
        // change.
        string Entries(string keys) => string.Join(' ', keys.Split(' ').Select(key => Saved.Lasting.GetValueOrDefault(key)));
    }

    /// <summary>
    /// Only builds the tap and does not perform it. The game argument is unused, but C# evaluates
    /// it before the call, so preparations written there run first and the tap comes later.
    /// </summary>
    private static Action Click(string widget, HeadlessHost game) => () => Interface.Tap(widget);

    private static HeadlessHost EnterHall(HeadlessHost game)
    {
        // Does not wait for the hall; the test's own second of waiting before the first save does
        // that.
        Menus.glamourHallMenu!.Show();
        return game;
    }

    private static HeadlessHost LayOnBoard(HeadlessHost game, LootItemData item)
    {
        // Empties the board first, so that the item lands in the first slot and can be tapped as
        // Loot0.
        Economy.chest.Clear();
        Economy.AddChest(item);
        Hub.UpdateSlots();
        return game.Wait(1);
    }
}
