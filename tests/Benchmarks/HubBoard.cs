using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>The hub of a collector with 200 things on his loot board.</summary>
internal sealed class HubBoard : Measure
{
    private const int Items = 200;

    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(() =>
        {
            Journey.Veteran();
            Logic.SaveChestItems([.. Enumerable.Range(0, Items).Select(Item)]);
        });
        game.Wait(5);

        var hub = UpgraderMenu.instance!;
        hub.Hide();
        game.Frame();
        var start = Stopwatch.GetTimestamp();
        hub.Show();
        game.Frame();
        yield return new($"Hub with {Items} items, opened again", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 100, "ms");

        // A return to the hub brings an offer, the richest of the popups.
        var offer = RealGame.Menus.promoMenu!;
        game.Until(() => offer.onScene);
        // Until the achievements of this save have been reported, which happens once.
        game.Wait(8);
        foreach (var figure in game.Watch().OfScreen("Its full board under an offer")) yield return figure;

        offer.Hide();
        game.Wait(1);
        if (RealGame.Menus.Screens.CoversGround) throw new InvalidOperationException("Something lies over the board.");
        foreach (var figure in game.Scroll(hub.chestSlots!.Scroll).OfScreen("Its board while it scrolls")) yield return figure;
    }

    private static LootItemData Item(int i)
    {
        if (i % 5 == 4) return new() { kind = LootItemKind.Coins, amount = 40 * i };
        var type = (LootItemType)(i % 4);
        var power = 10 + i * i;
        return new()
        {
            kind = LootItemKind.Gear, gearType = type, amount = power, value = DataManager.GetGearValue(type, power), rarity = i % 5,
            extra = i % 3 == 0 ? new LootItemExtra { key = "crit_coef", value = 0.5f * (i % 7) } : null,
        };
    }
}
