/*
 * Checks what a rebirth keeps, how lost prestige currency is restored, and what perks do to
 * boosters and the forge. Several tests call Start to build the economy again over the same stored
 * data, which shows that a change was saved and that a repair does not run twice. Stored values
 * must therefore be in place before the Start that is meant to read them.
 */
namespace Dunmere.Tests;

public sealed class RebirthTests : EconomyTest
{
    [Fact]
    public void Paid_gear_survives_one_rebirth_and_chests_stay()
    {
        var sword = Gear(LootItemType.Sword, 50);
        sword.prestigeCarryEligible = true;
        Economy.EquipFromGamblerItem(sword);
        Economy.EquipFromGamblerItem(Gear(LootItemType.Shield, 60));
        LootItemData Offer(string id) =>
            new() { kind = LootItemKind.LockedGearOffer, amount = 5, gearOffer = new() { id = id, source = "Paid" } };
        LootItemData Chest(string id) => new() { kind = LootItemKind.GlamourChest, glamourChest = new() { id = id } };
        Economy.chest = [Offer("other"), Offer("bought"), Chest("a"), Gear(LootItemType.Bow, 5), Chest("b")];
        // The stored id protects the one paid offer whose purchase is pending; "other" is paid as
        // well but goes.
        Stored(("GearOfferPendingPaidId", "bought"));

        Economy.ClearPrestigeInventory();
        // Glamour chests come first and the kept offer last. An item with neither payload would
        // throw here, so a bow left over fails the test too.
        Assert.Equal(["a", "b", "bought"], Economy.chest.Select(item => item.glamourChest?.id ?? item.gearOffer!.id));
        Assert.Equal([50, null, null, null], Economy.equippedItems.Select(item => item?.amount));
        // Surviving uses up the right to be carried and raises the count to 1, and the extra stats
        // are worked out again from what is still worn.
        Assert.Equal((1, false, 50, 0),
            (Economy.GetClothes(0)!.prestigeCarryCount, Economy.GetClothes(0)!.prestigeCarryEligible, Logic.ATKExtra, Logic.DEFExtra));
        Start();
        // The sword has lost its eligibility, so the second rebirth takes it, while the three
        // chest items stay.
        Economy.ClearPrestigeInventory();
        Assert.Equal((3, 0), (Economy.chest.Count, Economy.equippedItems.Count(item => item is not null)));
    }

    [Fact]
    public void Perks_that_a_cloud_copy_has_lost_are_paid_for_once()
    {
        // Keys of a slot carry its name in front, so newPrestigeLevel belongs to the slot "new",
        // the one waiting for its refund.
        Stored(("cloud.restoreMissingPrestigePerks.pending", 1),
            ("cloud.restoreMissingPrestigePerks.slot", "new"), ("PrestigeLevel", 2), ("newPrestigeLevel", 2),
            ("prestigeBudgetRepairAppliedV2", 1));
        Start();
        // Another slot is active, so nothing is paid and the request stays pending.
        Assert.Equal((0, 1), (Logic.PrestigeCurrency, Prefs.GetInt("cloud.restoreMissingPrestigePerks.pending")));
        Logic.progressSlot = "new";
        Start();
        // Two rebirths are worth 9. Paying clears the request and writes a perk save, so the next
        // Start adds nothing.
        Assert.Equal((9, 0, true),
            (Logic.PrestigeCurrency, Prefs.GetInt("cloud.restoreMissingPrestigePerks.pending"), Logic.HasPrestigePerkSave()));
        Start();
        Assert.Equal(9, Logic.PrestigeCurrency);
    }

    [Theory]
    [InlineData(10, 4, 6)]
    [InlineData(12, 4, 4)]
    [InlineData(0, -5, 16)]
    public void A_purse_that_is_too_small_is_filled_once(int spent, int currency, int repaired)
    {
        // Three rebirths are worth 16 in all. With 10 spent 6 should be left, so 4 is raised to 6;
        // with 12 spent 4 is right, and a negative purse with nothing spent gets the full 16.
        Stored(("PrestigeLevel", 3), ("PrestigeCurrency", currency));
        Logic.SetPrestigePerkLevel("perk", 1);
        Start();
        // Nobody knows yet what the perks have cost.
        Assert.Equal(currency, Logic.PrestigeCurrency);
        var perks = new PrestigePerkDatabaseSO { perks = [new() { ID = "perk", BaseCost = spent }] };
        Start(economy => economy.prestigePerkDatabase = perks);
        Assert.Equal(repaired, Logic.PrestigeCurrency);
        // An empty purse after the repair stays empty, since the repair is done once.
        Logic.PrestigeCurrency = 0;
        Start(economy => economy.prestigePerkDatabase = perks);
        Assert.Equal(0, Logic.PrestigeCurrency);
    }

    [Fact]
    public void Counted_boosters_save_up_their_extra_use()
    {
        Economy.prestigePerkDatabase = Perk(PrestigePerkEffectKey.BoostersLastLonger, 15);
        Assert.Equal(9, Economy.GetCountModeBoostersLastLongerPercent());
        // The perk's 15 percent counts as 9 here. Two uses earn 0.18 extra, which is saved up:
        // 0.90 after five calls and 1.08 after six, when a third use is paid out.
        var uses = Enumerable.Range(0, 6).Select(_ => Economy.ConsumeCountModeBoosterUses("doubleDamage", 2)).ToArray();
        Assert.Equal([2, 2, 2, 2, 2, 3], uses);
        // A figure of 400 does not run away: two uses become four, with nothing carried over.
        Assert.Equal(4, DataManager.CalculateCountModeBoosterUses(2, 4, 400, 0, out var carry, out _, out _));
        Assert.Equal(0, carry);
    }

    [Theory]
    [InlineData(25, 750)]
    [InlineData(150, 0)]
    [InlineData(-5, 1000)]
    public void The_forge_gets_cheaper(int effect, int cost)
    {
        // The discount is held between 0 and 100 percent, so 150 makes the forge free and -5 does
        // not make it dearer.
        Economy.prestigePerkDatabase = Perk(PrestigePerkEffectKey.ForgeCostsLessGold, effect);
        Assert.Equal(cost, Economy.GetPrestigeForgeCoinsCost(1000));
    }

    /// <summary>
    /// A fifth of the duration becomes power, 15 giving 3, up to a limit of 30: 200 would give 40.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(15, 3)]
    [InlineData(200, 30)]
    public void Boosters_bought_for_good_get_stronger_instead_of_longer(int duration, int power) =>
        Assert.Equal(power, DataManager.CalculatePermanentBoosterDurationPowerBonusPercent(duration));

    [Fact]
    public void Developers_can_clear_their_test_offers()
    {
        Stored(("Level", 5));
        Chance.Source = new SeededChance(2);
        Economy.AddChest(Gear(LootItemType.Sword, 3));
        Economy.DebugGrantAllGearTypes();
        // A sword lay there already, yet there is one item of each type and no second sword.
        Assert.Equal([0, 1, 2, 3], Economy.chest.Select(item => (int)item.gearType));
        Economy.DebugAddUpgradeableGlamourChest();
        Economy.DebugClearOfferTestItems();
        Assert.Equal(4, Economy.chest.Count);
        // The level does not fall below 1.
        Economy.DebugSetLootLevel(-100);
        Assert.Equal(1, Logic.Level);
    }
}
