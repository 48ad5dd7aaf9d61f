/*
 * Measures two costs of DataManager: creating it while the loot board is full, and rolling drops
 * from it. Run first sets up a bare scene and fills the board, then goes through each task untimed
 * before it times the same task, so that one-time work stays out of the figures. Create swaps the
 * economy in the scene for a new one, and Roll counts what the drops yielded, so that the items'
 * own memory can be subtracted.
 */
using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>The economy, which each load of the hub makes anew, and its rolls of loot.</summary>
internal sealed class EconomySpeed : Measure
{
    private const int Items = 200, Loads = 200, Drops = 20_000;

    public override IEnumerable<Figure> Run()
    {
        GameStart.ResetStatics();
        DunmereAnalyticsEvents.Bind(new vendrel.analytics.AnalyticsService());
        Scenes.Define("Economy", static _ => { });
        Scenes.Load("Economy");
        GameLoop.Step(0.02);
        Logic.Level = 20;
        var economy = Create();
        while (economy.chest.Count < Items) economy.GenerateChest(0, 0, false);
        for (var i = 0; i < Loads; i++) Create();
        var start = Stopwatch.GetTimestamp();
        // The last economy made is kept: its count goes into the figure's name, and the rolls
        // below use it.
        for (var i = 0; i < Loads; i++) economy = Create();
        yield return new($"Creating the economy with {economy.chest.Count} items on the board",
            Stopwatch.GetElapsedTime(start).TotalMilliseconds / Loads, 5, "ms");

        Roll(economy);
        Roll(economy);
        start = Stopwatch.GetTimestamp();
        var memory = GC.GetAllocatedBytesForCurrentThread();
        var (items, extras) = Roll(economy);
        memory = GC.GetAllocatedBytesForCurrentThread() - memory;
        yield return new("Rolling a drop", Stopwatch.GetElapsedTime(start).TotalMicroseconds / Drops, 20, "µs");
        // What remains is everything allocated besides the item and extra objects themselves.
        // SizeOf allocates too, but only after the measured span has been closed.
        memory -= items * SizeOf(static () => new LootItemData()) + extras * SizeOf(static () => new LootItemExtra());
        yield return new("Garbage of a drop, beyond the item", memory / (double)Drops, 0, "B");
    }

    private static DataManager Create()
    {
        // The old economy is destroyed and a frame of zero length is run before its successor
        // joins the scene.
        DataManager.instance?.Object.Destroy();
        GameLoop.Step(0);
        var economy = DataManager.Authored();
        Scenes.Active!.Add(new SceneObject("Economy") { Components = { economy } });
        return economy;
    }

    /// <summary>
    /// A roll may give nothing. It still counts among the drops by which the caller divides, but
    /// not among the items.
    /// </summary>
    private static (int Items, int Extras) Roll(DataManager economy)
    {
        var (items, extras) = (0, 0);
        for (var i = 0; i < Drops; i++)
        {
            if (economy.RollDrop(0, 0, false) is not { } item) continue;
            items++;
            if (item.extra is not null) extras++;
        }
        return (items, extras);
    }

    /// <summary>
    /// The first object is thrown away, so that anything allocated only on first use isn't taken
    /// for part of the size.
    /// </summary>
    private static long SizeOf(Func<object> make)
    {
        make();
        var before = GC.GetAllocatedBytesForCurrentThread();
        make();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
