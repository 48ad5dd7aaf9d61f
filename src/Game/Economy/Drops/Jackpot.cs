namespace Dunmere;

/// <summary>A top-rarity item that grows likelier with each miss and is certain after a drawn number of rolls.</summary>
public sealed class JackpotSettings
{
    public bool enabled;
    public float baseChance = 0.03f;
    public int startAfter = 10;
    public float growthPerMiss = 0.02f;
    public float maxChance = 0.25f;
    public int minRolls = 20;
    public int maxRolls = 35;
}

/// <summary>How near one kind of roll is to its jackpot: the misses so far, and the number of them that was drawn in secret.</summary>
public sealed class Jackpot(string countKey, string targetKey)
{
    public int Misses { get => SlotPrefs.GetInt(countKey); private set => SlotPrefs.SetInt(countKey, Math.Max(value, 0)); }

    public bool IsHit(JackpotSettings? settings)
    {
        if (settings is not { enabled: true }) return false;
        var misses = Misses;
        if (misses >= Target(settings)) return true;
        var grown = Math.Min(settings.maxChance, settings.baseChance + settings.growthPerMiss * (misses - settings.startAfter + 1));
        return Chance.Value < SingleMath.Clamp01(misses < settings.startAfter ? settings.baseChance : grown);
    }

    /// <summary>The top rarity begins the count anew, also when it came by plain luck.</summary>
    public void Count(JackpotSettings? settings, bool isTopRarity)
    {
        if (settings is not { enabled: true }) return;
        Misses = isTopRarity ? 0 : Misses + 1;
        if (isTopRarity) DrawTarget(settings);
    }

    private static (int Low, int High) Bounds(JackpotSettings settings)
    {
        var low = Math.Max(settings.minRolls, 1);
        return (low, Math.Max(settings.maxRolls, low));
    }

    private int Target(JackpotSettings settings)
    {
        var (low, high) = Bounds(settings);
        var target = SlotPrefs.GetInt(targetKey);
        return target >= low && target <= high ? target : DrawTarget(settings);
    }

    private int DrawTarget(JackpotSettings settings)
    {
        var (low, high) = Bounds(settings);
        var target = Chance.Range(low, high + 1);
        SlotPrefs.SetInt(targetKey, target);
        return target;
    }
}
