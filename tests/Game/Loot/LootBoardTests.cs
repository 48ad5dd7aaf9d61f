using System.Text.RegularExpressions;

namespace Dunmere.Tests;

/// <summary>The loot board under the finger of a player.</summary>
public class LootBoardTests : LootTest
{
    [Theory]
    [InlineData(1440, 1080)]
    [InlineData(1920, 1080)]
    [InlineData(2400, 1080)]
    public void Every_kind_of_item_has_its_look(int width, int height)
    {
        Open(
            [
                Gear(LootItemType.Sword, 31),
                Coins(350),
                new() { kind = LootItemKind.LootContainer, amount = 2 },
                DataManager.CreatePotionLootItem("hp", 60),
                GearOffer(LootItemType.Armor, 260, "paid", price: 40),
                Gear(LootItemType.Shield, 7, 1, "crit_coef", 1.5f),
                Gear(LootItemType.Armor, 210, 4),
                Gear(LootItemType.Bow, 5000, 2),
                GearOffer(LootItemType.Sword, 60, "rewarded"),
                new() { kind = LootItemKind.Crystals, amount = 12345 },
                Coins(20),
            ],
            [Gear(LootItemType.Sword, 24), Gear(LootItemType.Shield, 12, 1), Gear(LootItemType.Bow, 1500)],
            width, height).Picture($"loot-{width}");
        Assert.Equal(
        [
            "ATK 31 <sprite=12>", "<sprite=4>350", "", "HP 60", "HP 260", "DEF 7 <sprite=13>", "HP 210", "POW 3,000 <sprite=12>",
            "ATK 60 <sprite=12>", "12,345", "<sprite=4>20",
        ],
            Board.chest.Take(11).Select(cell => cell.Text));
        Assert.Equal(("x2 <sprite=12>", "CRIT 1.5% <sprite=12>", "FREE"),
            (Board.chest[7].BowCount, Board.chest[5].ExtraText, Board.chest[8].BadgeText));
    }

    [Fact]
    public void Gear_of_every_rarity_is_pictured_in_one_size_however_much_its_foot_has_to_say()
    {
        var types = Enum.GetValues<LootItemType>();
        Open([.. types.Take(3).SelectMany(Rarities)], [.. types.Select((type, i) => Rarities(type)[i])]).Picture("loot-rarities");
        Assert.Single(Board.chest.Take(12).Select(cell => cell.Image.RectSize).Distinct());

        static LootItemData[] Rarities(LootItemType type) =>
        [
            Gear(type, 24),
            Gear(type, 24, type == LootItemType.Shield ? 1 : 2),
            Gear(type, 24, 3, "crit_coef", 1.5f),
            Gear(type, 24, 4, "burn_coef", 2),
        ];
    }

    /// <summary>Who never melts gets there.</summary>
    [Fact]
    public void Of_thousands_of_things_none_is_lost_and_the_hub_has_work_only_with_those_that_are_seen()
    {
        const int Things = 5_000;
        var game = Open([.. Enumerable.Range(1, Things).Select(power => Gear(LootItemType.Shield, power))],
            [Gear(LootItemType.Shield, 9_000)]);
        Assert.Equal((Things, Things, "5,000"), (Economy.chest.Count, Economy.chest[^1].amount, TextOf("LootCount")));
        Assert.InRange(Board.chest.Count, 1, 300);

        var (sight, range) = (Board.chest.Count(Board.Scroll.Shows), Board.Scroll.Range.Height);
        for (var way = 0f; way < 20_000; way += 400)
        {
            Board.Scroll.VerticalPosition = 1 - way / range;
            game.Step();
            var seen = Board.chest.FindAll(Board.Scroll.Shows);
            Assert.InRange(seen.Count, sight / 2, 2 * sight);
            var columns = seen.DistinctBy(cell => cell.Rect.Left).Count();
            Assert.All(seen, cell => Assert.Equal(MathF.Round(cell.Rect.Top / (cell.Rect.Height + 24)), (cell.CurrentPower - 1) / columns));
        }
        Assert.Equal(range, Board.Scroll.Range.Height);

        game.Tap("WornShield").Wait(1).Picture("loot-thousands");
        Assert.Equal((Things + 1, 9_000), (Economy.chest.Count, ((Chest)Hub.Guide.Target!).CurrentPower));
        Assert.InRange(Board.chest.Count, 1, 300);
        Interface.Tap(Hub.Guide.Target);
        game.Wait(1);
        Assert.Equal((Things, 9_000), (Economy.chest.Count, Economy.GetClothes((int)LootItemType.Shield)!.amount));
    }

    [Fact]
    public void Cells_that_begin_further_down_come_along_also_once_they_suffice_for_the_whole_board()
    {
        var game = Open(Enumerable.Range(1, 400).Select(Coins));
        Board.Scroll.VerticalPosition = 0;
        game.Wait(1.2);
        Economy.chest.RemoveRange(290, 110);
        Hub.UpdateSlots();
        game.Wait(1.2);
        var sight = Board.chest.Count(Board.Scroll.Shows);
        for (var position = 0f; position <= 1; position += 0.1f)
        {
            Board.Scroll.VerticalPosition = position;
            game.Step();
            Assert.InRange(Board.chest.Count(Board.Scroll.Shows), sight / 2, 2 * sight);
        }
    }

    [Fact]
    public void A_tapped_sword_is_worn_and_the_old_one_takes_its_place()
    {
        var game = Open([Coins(5), Gear(LootItemType.Sword, 31), Coins(7)], [Gear(LootItemType.Sword, 24)]);
        Interface.Tap("Loot1");
        game.Wait(0.15).Picture("loot-equip").Wait(0.4);
        Assert.Equal(("<sprite=2>31", "ATK 24 <sprite=13>"), (Worn.slot[0].Text, Board.chest[1].Text));

        Tap("WornSword");
        Assert.True(Worn.slot[0].IsEmpty);
        Assert.Equal([5, 24, 7, 31], Economy.chest.Select(item => item.amount));
    }

    [Fact]
    public void What_is_collected_is_what_was_seen_also_while_the_board_waits_for_art()
    {
        Open([Coins(1), Coins(20), Coins(300)]);
        Assets.Fault = address => address.StartsWith("gear/", StringComparison.Ordinal) ? AssetFault.Hang : AssetFault.None;
        Economy.AddChest(Gear(LootItemType.Sword, 50_000));
        Tap("Loot0");
        Tap("Loot2");
        Assert.Equal((301, 2), (Logic.Coins, Economy.chest.Count));
        Assert.Equal("<sprite=4>20", Board.chest[1].Text);

        // Somebody else takes what the cell still shows: a tap gives nothing.
        Economy.chest.Clear();
        Tap("Loot1");
        Assert.Equal(301, Logic.Coins);
        Assets.Fault = null;
    }

    [Fact]
    public void Flying_coins_are_used_again()
    {
        var game = Open([Coins(1), Coins(2), Coins(3)]);
        Tap("Loot0");
        Assert.Equal((1, 0), (LootFx.Count, LootFx.IdleCount));
        game.Wait(1);
        Assert.Equal((0, 1), (LootFx.Count, LootFx.IdleCount));
        Tap("Loot0");
        Assert.Equal((1, 0), (LootFx.Count, LootFx.IdleCount));
        UpgraderMenu.instance!.Hide();
        Assert.Equal((0, 1), (LootFx.Count, LootFx.IdleCount));
    }

    [Fact]
    public void Stronger_gear_is_spoiled_only_after_a_question()
    {
        var game = Open([Gear(LootItemType.Sword, 150), Gear(LootItemType.Sword, 90), Coins(1)], [Gear(LootItemType.Sword, 100)]);
        Interface.Tap(Board.chest[1].SpoilButton);
        game.Wait(0.6);
        Assert.Equal([150, 1], Economy.chest.Select(item => item.amount));

        Interface.Tap(Board.chest[0].SpoilButton);
        game.Wait(0.6);
        Assert.Equal(2, Economy.chest.Count);
        // Meanwhile something arrives at the front: what goes is still what was asked about.
        Economy.chest.Insert(0, Gear(LootItemType.Shield, 7));
        Tap("spoil_confirm_spoil");
        Assert.Equal([7, 1], Economy.chest.Select(item => item.amount));
        Assert.Null(Board.chest[2].currentItem);
        Assert.False(Board.chest[1].SpoilButton.Active);
    }

    [Theory]
    [InlineData(LootItemType.Sword, 100, 101, true, "You bought this.", "ATK 100 < 101")]
    [InlineData(LootItemType.Sword, 100, 100, true, "You bought this.", "ATK 100 = 100")]
    [InlineData(LootItemType.Shield, 24, 0, false, "You are wearing nothing in its place.", "DEF 24")]
    [InlineData(LootItemType.Bow, 5000, 1500, false, "This is stronger than what you are wearing.", "POW 3,000 x2 > 1,500 x1")]
    public void What_would_be_missed_melts_only_after_a_question_that_says_why(
        LootItemType type, int power, int worn, bool isBought, string why, string numbers)
    {
        var item = Gear(type, power);
        item.prestigeCarryEligible = isBought;
        Logic.FoundBooster_3 = true;
        var game = Open([item], worn > 0 ? [Gear(type, worn)] : []);
        Interface.Tap(Board.chest[0].SpoilButton);
        Ask("board");

        Economy.chest.Clear();
        Menus.anvilGamblerMenu!.Show();
        Economy.PutOnAnvil(item);
        ((GamblerMenu)Menus.anvilGamblerMenu).ShowResultWindow(item);
        game.Wait(1).Tap("forge_melt");
        Ask("anvil");

        void Ask(string place)
        {
            game.Wait(0.6).Picture($"melting/{place} {type} {worn}");
            var words = ((Widget)Menus.spoilConfirmMenu!.Object).AllWidgets<Label>(includeInactive: false)
                .Select(label => Regex.Replace(Regex.Replace(label.Text, "<[^<>]+>", ""), " +", " ")).ToList();
            Assert.Contains(why, words);
            Assert.Contains(numbers, words);
            Tap("spoil_confirm_keep");
            Assert.Equal(0, Logic.Magic);
        }
    }

    [Fact]
    public void Who_wears_nothing_melts_his_finds_unasked_but_for_the_last_good_one_and_what_he_has_taken_off()
    {
        Open([.. new[] { 8, 4, 12, 12, 6 }.Select(power => Gear(LootItemType.Shield, power))], [Gear(LootItemType.Shield, 5)]);
        Tap("WornShield");
        Assert.Equal((5, true), Melt(5));
        Assert.Equal([(8, false), (4, false), (12, false), (12, true), (6, false)], new[] { 0, 0, 0, 0, 1 }.Select(Melt));
        Assert.Equal([12, 5], Economy.chest.Select(item => item.amount));

        static (int Power, bool IsAsked) Melt(int place)
        {
            var power = Economy.chest[place].amount;
            Interface.Tap(Board.chest[place].SpoilButton);
            Frames(40);
            var isAsked = Menus.spoilConfirmMenu!.onScene;
            if (isAsked) Tap("spoil_confirm_keep");
            Frames(20);
            return (power, isAsked);
        }
    }

    [Fact]
    public void What_a_long_board_brings_under_the_pointer_when_gear_is_taken_off_does_not_melt()
    {
        var game = Open(Enumerable.Repeat(0, 60).Select(_ => Gear(LootItemType.Shield, 4)),
            [Gear(LootItemType.Sword, 36), Gear(LootItemType.Shield, 12)]);
        var melt = Interface.ToPixels(Board.chest[0].SpoilButton.Middle);
        game.Tap("WornSword");
        for (var time = 0.0; time < 0.55; time += game.FrameSeconds)
        {
            game.Step();
            if (Board.Scroll.VerticalPosition == 1) continue;
            Input.PointerMove(melt);
            Input.PointerDown(melt);
            Input.PointerUp(melt);
        }
        Assert.Equal((61, 0f), (Economy.chest.Count, Board.Scroll.VerticalPosition));
    }

    [Fact]
    public void An_offer_leaves_the_board_when_its_time_is_over_also_in_a_pause()
    {
        var game = Open([GearOffer(LootItemType.Sword, 60, "rewarded"), Coins(1)]);
        Economy.chest[0].gearOffer!.expiresAtUnix = Clock.UnixSeconds + 60;
        game.Wait(2);
        Assert.Equal(2, Economy.chest.Count);
        Clock.TimeScale = 0;
        game.Time.Advance(TimeSpan.FromMinutes(2));
        game.Wait(1.1);
        Assert.Equal(1, Assert.Single(Economy.chest).amount);
        Assert.Equal("<sprite=4>1", Board.chest[0].Text);
    }

    [Fact]
    public void A_double_click_equips_once_and_closing_the_hub_meanwhile_leaves_no_dead_cell()
    {
        var game = Open([Gear(LootItemType.Sword, 31)], [Gear(LootItemType.Sword, 24)]);
        game.DoubleClick(Board.chest[0]);
        UpgraderMenu.instance!.Hide();
        Assert.Equal(31, Economy.GetClothes(0)!.amount);

        UpgraderMenu.instance.Show();
        game.Wait(1);
        Tap("Loot0");
        Assert.Equal(24, Economy.GetClothes(0)!.amount);
    }

    [Fact]
    public void An_empty_board_says_so_until_something_lies_on_it()
    {
        var game = Open([]).Picture("loot-empty");
        Assert.NotNull(Interface.Find("NoLoot"));
        Economy.AddChest(Coins(3));
        game.Wait(0.5);
        Assert.Null(Interface.Find("NoLoot"));
        Tap("Loot0");
        Assert.NotNull(Interface.Find("NoLoot"));
    }
}
