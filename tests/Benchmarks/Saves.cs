using Dunmere.Tests;

namespace Dunmere.Benchmarks;

internal sealed class Saves : Measure
{
    public override IEnumerable<Figure> Run()
    {
        Prefs.Store = new PreferenceStore();
        Logic.ResetRuntimeCaches();
        yield return new("Capture, write, read and apply three full slots", FullSaves.Measure(rounds: 50), 10, "ms");
    }
}
