/*
 * Checks how gear moves between the board, Economy.chest, and the worn slots, and what it does to
 * the player's numbers on the way. Wearing or taking off an item updates static fields in Logic
 * such as ATKExtra, Slot1 and Arrow, which the tests read back. Calling Start again builds a new
 * economy from the store and so shows what was saved. The later tests cover the stat formula, the
 * debug line and the choice of a picture.
 */
namespace Dunmere.Tests;

public sealed class EquipmentTests : EconomyTest
{
    [Fact]
    public void Gear_from_the_board_changes_places_with_what_is_worn()
    {
        foreach (var power in new[] { 10, 20, 30 }) Economy.AddChest(Gear(LootItemType.Sword, power));
        // Wears the 20 and leaves 10 and 30. The next swap at the same index wears the 30 and
        // brings the 20 back to the board.
        Economy.SwapChest(1);
        Assert.Equal([10, 30], Economy.chest.Select(item => item.amount));
        Economy.SwapChest(1);
        Assert.Equal([10, 20], Economy.chest.Select(item => item.amount));
        // The slot number carries the power in its lower digits: 11,000,000 and 30.
        Assert.Equal((30, 11_000_030, "sword0"), (Logic.ATKExtra, Logic.Slot1, Logic.SwordID));

        // All of it is there again after a restart.
        Start();
        Assert.Equal((30, 2), (Economy.GetClothes(0)!.amount, Economy.chest.Count));
        Economy.RemoveClothes(0);
        // What is taken off goes to the end of the board.
        Assert.Equal([10, 20, 30], Economy.chest.Select(item => item.amount));
        Assert.Equal((0, 0, ""), (Logic.ATKExtra, Logic.Slot1, Logic.SwordID));
    }

    [Fact]
    public void A_bow_brings_its_arrows_and_takes_them_along()
    {
        Logic.Arrow = 2;
        Economy.AddChest(Gear(LootItemType.Bow, 1500));
        Economy.AddChest(Gear(LootItemType.Bow, 9000));
        Economy.SwapChest(0);
        // The bow of 1500 brings one arrow, 2 + 1 = 3. The swap below takes that one back and
        // brings three for the bow of 9000, 3 - 1 + 3 = 5.
        Assert.Equal((3, 1500), (Logic.Arrow, Logic.Bow));
        Economy.SwapChest(0);
        Assert.Equal((5, 9000), (Logic.Arrow, Logic.Bow));
        // Fewer arrows are left than the bow brought, so taking it off must stop at 0 and not go
        // below.
        Logic.Arrow = 1;
        Economy.RemoveClothes(3);
        Assert.Equal((0, 0, -1), (Logic.Arrow, Logic.Bow, Logic.BowIconIndex));
        // The slot is empty by now and slot 9 does not exist; neither call may change arrows or
        // board.
        Economy.RemoveClothes(3);
        Economy.RemoveClothes(9);
        Assert.Equal((0, 2), (Logic.Arrow, Economy.chest.Count));
    }

    [Fact]
    public void Gear_that_is_found_while_the_lists_are_missing_gets_its_look_when_they_are_back()
    {
        // With empty lists there is no look to give, so the gear below is stored without one.
        Start(economy => (economy.swords, economy.shields, economy.armors, economy.bowIds, economy.bows) = ([], [], [], [], []));
        foreach (var type in Enum.GetValues<LootItemType>())
        {
            // Each round adds two of a type and wears the first, which leaves one on the board.
            // The new pair therefore starts at the index that equals the type's number: 0, then 1,
            // and so on.
            for (var i = 0; i < 2; i++) Economy.AddChest(DataManager.GetGearValue(type, 3000), -1, null, 0);
            Economy.SwapChest((int)type);
        }

        Start();
        // Four types, each with one piece worn and one on the board.
        Assert.Equal(8, Economy.EnumerateEquipmentArtItems().Count());
        Assert.All(Economy.EnumerateEquipmentArtItems(),
            item => Assert.Equal(Economy.GetLegacyIconIndex(item.gearType, 3000), item.iconIndex));
        Assert.Equal(("sword15", "bow11", 11), (Logic.SwordID, Logic.BowID, Logic.BowIconIndex));
    }

    [Fact]
    public void Only_gear_can_be_worn()
    {
        // Coins lie at index 0, and index 7 is past the end of the board. Neither may be worn, and
        // the coins must stay where they are.
        Economy.AddCoinLoot(5);
        Economy.SwapChest(0);
        Economy.SwapChest(7);
        Assert.Null(Economy.EquipFromGamblerItem(new LootItemData { value = 51_000_005 }));
        Assert.Single(Economy.chest);
        Assert.All(Economy.equippedItems, Assert.Null);
    }

    [Fact]
    public void Old_saves_wear_what_their_slots_say()
    {
        // Such a save has only slot numbers, whose lower digits give the power: 11,000,250 becomes
        // a sword of 250.
        Stored(("Slot1", 11_000_250), ("Slot4", 44_009_000), ("Arrow", 1), ("Bow", 9000));
        Assert.Equal((250, 9000), (Economy.GetClothes(0)!.amount, Economy.GetClothes(3)!.amount));
        // The flag records that the conversion is done. The single saved arrow is raised to the
        // three that a bow of 9000 brings.
        Assert.Equal((1, 3), (Prefs.GetInt("migratedEquippedJson"), Logic.Arrow));
        Assert.Equal([LootItemKind.Gear, LootItemKind.Unknown, LootItemKind.Unknown, LootItemKind.Gear],
            Logic.GetEquippedItems().Select(item => item.kind));
    }

    [Fact]
    public void Worn_gear_adds_its_power_and_its_extras()
    {
        // The extra is added to the power and the fraction dropped: 120 + 15.4 gives 135.
        Economy.EquipFromGamblerItem(Gear(LootItemType.Sword, 120, extra: "atk_val", value: 15.4f));
        Economy.EquipFromGamblerItem(Gear(LootItemType.Bow, 900, extra: "crit_coef", value: 2.5f));
        Assert.Equal((135, 0, 0, 2.5f), (Logic.ATKExtra, Logic.DEFExtra, Logic.HPExtra, Logic.CritExtraCoef));
        // The name of an extra is matched without regard to case, but only within the given slot,
        // so the bow reports 0.
        Assert.Equal((15.4f, 0f),
            (Economy.GetEquippedExtraValue("ATK_VAL", LootItemType.Sword), Economy.GetEquippedExtraValue("atk_val", LootItemType.Bow)));
    }

    /// <summary>
    /// Equal power is not stronger, so the question starts at one point above the worn 120.
    /// </summary>
    [Theory]
    [InlineData(120, false)]
    [InlineData(121, true)]
    public void Giving_away_something_stronger_is_asked_about(int power, bool asks)
    {
        Economy.EquipFromGamblerItem(Gear(LootItemType.Sword, 120));
        Assert.Equal(asks, Economy.ShouldConfirmSpoilStrongerItem(Gear(LootItemType.Sword, power), out _, out _, out var worn));
        Assert.Equal(120, worn);
        Assert.False(Economy.ShouldConfirmSpoilStrongerItem(Gear(LootItemType.Shield, power), out _, out _, out _));
        Assert.False(Economy.ShouldConfirmSpoilStrongerItem(new LootItemData { kind = LootItemKind.LockedGearOffer, gearOffer = new() },
            out _, out _, out _));
    }

    /// <summary>
    /// Skill percentages raise own, magic and glamour together, and gear is added after: (100 + 20
    /// + 5) * 1.1 + 30 = 167.5, cut to 167. Helmet and haircut multiply each other, 100 * 1.5 * 1.5
    /// = 225, and a perk of 10 makes that 247.5. A skill of -100 leaves just the 30 of the gear.
    /// The last case stops at the largest int where it would overflow.
    /// </summary>
    [Theory]
    [InlineData(100, 20, 5, 30, 10, 0, 0, 0, 0, 167)]
    [InlineData(100, 0, 0, 0, 0, 50, 50, 0, 0, 225)]
    [InlineData(100, 0, 0, 0, 0, 50, 50, 0, 10, 247)]
    [InlineData(100, 0, 0, 30, -100, 0, 0, 0, -10, 30)]
    [InlineData(int.MaxValue, 9, 0, 7, 100, 0, 0, 0, 0, int.MaxValue)]
    public void Percentages_never_raise_the_power_of_gear(int own, int magic, int glamour, int gear,
        float skill, float helmet, float haircut,
        float extra, int perk, int final)
    {
        Economy.prestigePerkDatabase = Perk(PrestigePerkEffectKey.AllStatsIncreased, perk);
        Assert.Equal(final, DataManager.ComputeFinalStat(own, magic, glamour, gear, skill, helmet, haircut, extra));
    }

    [Fact]
    public void The_sources_of_the_secondary_stats_are_told_once()
    {
        // The line is written only with this switch on, and the second call with unchanged values
        // must not repeat it.
        Economy.debugSecondaryStatsBreakdown = true;
        (Logic.Crit, Logic.CritHelmet, Logic.CritExtraCoef) = (4, 1, 2.25f);
        DataManager.DebugLogSecondaryStatsBreakdown("Test");
        DataManager.DebugLogSecondaryStatsBreakdown("Test");
        var line = Assert.Single(Lines, line => line.Message.StartsWith("[StatsDebug]", StringComparison.Ordinal));
        Assert.Contains("\nCrit%  = base(Logic.Crit)=4 + skillV2=0 + helmet=1 + extra=2.25 + glamour=0 => total=7.25\n", line.Message);
    }

    [Fact]
    public void A_picture_follows_the_index_then_the_worn_look_then_the_power()
    {
        // Only sword0 and sword3 have pictures, so any other index has to end at the missing one.
        var (first, third, missing) = (new Sprite("a", ArtLibrary.Missing), new Sprite("b", ArtLibrary.Missing),
            new Sprite("c", ArtLibrary.Missing));
        IconCollection.Active = new IconCollection
        {
            Icons = { new ItemIcon("sword0") { Sprite = first }, new ItemIcon("sword3") { Sprite = third } },
            DefaultItemIcon = missing,
        };
        Start();
        Logic.SwordID = "sword3";
        // An index of -1 means that none is given. With true the worn look decides; with false the
        // power of 0 leads to sword0.
        Assert.Same(third, Economy.GetSword(0, true, -1));
        Assert.Same(first, Economy.GetSword(0, false, -1));
        // A given index without a picture yields the missing one and does not fall back to the
        // power.
        Assert.Same(missing, Economy.GetSword(0, false, 99));
        Assert.Equal("sword3", Logic.SwordID);
        // For the worn sword a valid index outranks the stored look and also replaces it in
        // Logic.SwordID, whereas the calls with false left it alone.
        Assert.Same(first, Economy.GetSword(0, true, 0));
        Assert.Equal("sword0", Logic.SwordID);
    }
}
