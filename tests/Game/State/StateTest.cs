namespace Dunmere.Tests;

/// <summary>A fresh engine, an empty store and a wall clock that stands at noon of 5 March 2026.</summary>
public abstract class StateTest : GameTest
{
    protected readonly ManualClock Wall = new(new DateTime(2026, 3, 5, 12, 0, 0));

    protected StateTest() => Clock.Wall = Wall;

    /// <summary>Puts entries into the store as they lie on disk: whole numbers, floats and texts.</summary>
    protected static void Stored(params (string Key, object Value)[] entries)
    {
        foreach (var (key, value) in entries)
            Prefs.Store.Set(key, value switch
            {
                int number => Preference.Of(number),
                float number => Preference.Of(number),
                _ => Preference.Of((string)value),
            });
        Logic.ResetRuntimeCaches();
    }
}
