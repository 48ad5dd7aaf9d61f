using System.Diagnostics;
using System.Numerics;

namespace Dunmere.Benchmarks;

/// <summary>The hub of a collector with 200 things on his loot board, in a real window.</summary>
internal sealed class HubBoard : Measure
{
    private const int Items = 200;

    public override IEnumerable<Figure> Run()
    {
        Logic.SetTutorial(1, 1);
        MenuManager.GiveFirstValues();
        Logic.FirstTime = true;
        Logic.SaveChestItems([.. Enumerable.Range(0, Items).Select(Item)]);
        using var window = new WindowHost("Benchmark", 1280, 720, waitForScreen: false);
        Phone.StartGame();
        while (!MenuManager.IsFirstInteractiveReady) window.RunFrame();
        for (var i = 0; i < 120; i++) window.RunFrame();

        var hub = UpgraderMenu.instance!;
        hub.Hide();
        window.RunFrame();
        var start = Stopwatch.GetTimestamp();
        hub.Show();
        window.RunFrame();
        yield return new($"Hub with {Items} items, opened again", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 100, "ms");

        for (var i = 0; i < 60; i++) window.RunFrame();
        foreach (var figure in Scrolling.Measure(window, hub.chestSlots!.Scroll, "Its board while it scrolls", 60)) yield return figure;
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
