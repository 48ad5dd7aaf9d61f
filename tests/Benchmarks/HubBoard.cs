using System.Diagnostics;
using System.Numerics;

namespace Dunmere.Benchmarks;

/// <summary>The hub of a collector with 200 things on his loot board, in a real window.</summary>
internal sealed class HubBoard : Measure
{
    private const int Items = 200, Frames = 300;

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
        var board = hub.chestSlots!.Scroll;
        var at = Interface.ToPixels(board.Middle);
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Frames; i++)
        {
            if (i % 20 == 0) Input.Wheel(at, i < Frames / 2 ? -4 : 4);
            window.RunFrame();
        }
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        yield return new("Its board while it scrolls", Frames / seconds, 60, "fps", IsLeast: true);
        yield return new("Its garbage", garbage / 1024.0 / Frames, 2, "KB/frame");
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
