namespace Dunmere.Tests;

public sealed class RewardShowTests : LootTest
{
    private static Fanfare? Playing => Interface.Find("Fanfare") as Fanfare;

    [Fact]
    public void A_rare_find_is_greeted_in_its_colour_but_not_when_the_hero_takes_it_off()
    {
        var game = Open([Gear(LootItemType.Sword, 5)]);
        var find = Gear(LootItemType.Sword, 150);
        find.rarity = 3;
        Economy.AddChest(find);
        Hub.UpdateSlots();
        game.Until(() => Playing is { HasBegun: true });
        Assert.Equal(Palette.Epic.Frame, Playing!.Colour);
        Film(game, "rare");

        // The show is no reason to wait.
        Assert.NotNull(Playing);
        Interface.Tap(Board.chest.Find(cell => cell.currentItem == find)!);
        game.Wait(2);
        Assert.Equal(150, Economy.GetEquippedItemFor(find)!.amount);

        Interface.Tap(Board.chest[0]);
        game.Wait(0.5);
        Assert.Contains(Economy.chest, item => item.amount == 150);
        Assert.Null(Playing);
    }

    [Fact]
    public void A_rare_find_is_greeted_only_while_it_is_in_sight()
    {
        var game = Open([Coins(1)]);
        // Also where it begins a new row.
        for (var place = 1; place < 20; place++)
        {
            Economy.AddChest(Gear(LootItemType.Sword, 50, rarity: 3));
            game.Step();
            Assert.Equal(Board.Scroll.Shows(Board.chest[place]), Playing is not null);
            game.Wait(1.5);
        }

        Economy.chest.Insert(0, Gear(LootItemType.Sword, 50, rarity: 3));
        Hub.UpdateSlots();
        game.Until(() => Playing is { HasBegun: true });
        Board.Scroll.VerticalPosition = 0;
        game.Step(2);
        Assert.Null(Playing);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_rare_find_at_the_end_of_a_row_keeps_its_show_while_earlier_things_are_collected(int beyond)
    {
        var game = Open([Coins(1)]);
        var columns = Board.chest.FindIndex(cell => cell.Rect.Top > Board.chest[0].Rect.Top);
        for (var place = 1; place < columns - 1 + beyond; place++) Economy.AddChest(Coins(1));
        var find = Gear(LootItemType.Sword, 50, rarity: 3);
        foreach (var item in new[] { find, Coins(1), Coins(1) }) Economy.AddChest(item);
        game.Until(() => Playing is { HasBegun: true });
        for (var left = 2; left > 0; left--)
        {
            game.Click(Board.chest[0], times: 1).Picture($"shows/end of row {beyond} {left}");
            Assert.Same(find, ((Chest)Playing!.Source).currentItem);
        }
        Assert.Equal(columns + beyond, Economy.chest.Count);
    }

    [Fact]
    public void Offered_gear_is_greeted_like_a_find_once_it_is_his()
    {
        Logic.Crystals = 100;
        var offer = GearOffer(LootItemType.Sword, 150, "rewarded");
        offer.rarity = 3;
        var game = Open([offer]);
        Assert.Null(Playing);
        Assert.True(Economy.ClaimLockedGearOfferWithCrystals(0));
        game.Until(() => Playing is { HasBegun: true });
        Film(game, "offer");
        game.Until(() => Hub.Guide.Current is { Kind: ErrandKind.Wear });
    }

    [Theory, InlineData("gearOffer"), InlineData("generateMagic")]
    public void What_an_ad_has_paid_for_is_greeted_when_the_ad_is_closed(string reward)
    {
        var game = Open([GearOffer(LootItemType.Sword, 150, "rewarded")]).UntilAdIsLoaded();
        if (reward == "gearOffer") game.Tap("Loot0").Wait(0.5).Tap("ButtonAds");
        else DunmereAdActions.Instance!.RequestReward(reward, "test");
        game.OpenAd().Until(() => AdWatching.ShownAd!.IsOver).Wait(1.5);
        Assert.False(Playing is { HasBegun: true });
        game.CloseAd().Until(() => Playing is { HasBegun: true }, 1, "The show");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void An_empty_box_says_that_it_was_empty(int boxes)
    {
        var game = Open(Enumerable.Range(0, boxes)
            .Select(_ => new LootItemData { kind = LootItemKind.LootContainer, amount = 9, iconIndex = 9, value = 52_000_009 }));
        Interface.Tap(Board.chest[0]);
        game.Until(() => Playing is { HasBegun: true }).Wait(0.3).Picture($"shows/empty box of {boxes}");
        Assert.Equal("Empty!", Playing?.Caption);
        Assert.Equal(boxes - 1, Economy.chest.Count);
    }

    [Fact]
    public void The_first_bow_has_the_hub_to_itself_once_the_cover_has_gone()
    {
        (Logic.FoundBow, Logic.FoundBowFirstTime, Logic.Step) = (true, true, 1);
        var game = StartGameInHub();
        game.Until(() => Playing is { HasBegun: true });
        Assert.False(Menus.shutter.Object.Active);
        Film(game, "bow");
        Assert.Null(Hub.Guide.Target);
        game.Until(() => Playing is null, 3).Step(2);
        Assert.Equal(ErrandKind.LevelUp, Hub.Guide.Current?.Kind);
    }

    private static void Film(HeadlessHost game, string name)
    {
        for (var frame = 0; frame < 4; frame++) game.Wait(0.14).Picture($"shows/{name} {frame}");
    }
}
