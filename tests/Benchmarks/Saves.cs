/*
 * Times 51 rounds of saving and restoring full slots and reports their median.
 */
using System.Diagnostics;
using Dunmere.Tests;

namespace Dunmere.Benchmarks;

internal sealed class Saves : Measure
{
    public override IEnumerable<Figure> Run()
    {
        Prefs.Store = new PreferenceStore();
        Logic.ResetRuntimeCaches();
        FullSaves.Fill();
        var times = new double[51];
        for (var i = 0; i < times.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            FullSaves.SaveAndRestore();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // Sorted, index 51 / 2 = 25 has 25 times on either side, so a few slow rounds don't move
        // it.
        yield return new("Capture, write, read and apply three full slots", times.Order().ElementAt(times.Length / 2), 10, "ms");
    }
}
