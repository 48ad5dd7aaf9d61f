namespace Dunmere;

/// <summary>Boosters that last for a number of battles, and the clock that boosters may be moved ahead by.</summary>
public static partial class Logic
{
    private const string LegacyBoosterMigration = "BoosterCountLegacyPermanentMigrationV1Done";
    private const string BoosterOffset = "boosters_timeOffsetSeconds";

    private static string? _boosterOffsetKey;
    private static double _boosterOffset;
    private static double _boosterOffsetSavedAt;

    public static int DoubleDamageCount
    {
        get => SlotPrefs.GetInt("DoubleDamageCount");
        set => SlotPrefs.SetInt("DoubleDamageCount", value);
    }
    public static int DoubleHPCount { get => SlotPrefs.GetInt("DoubleHPCount"); set => SlotPrefs.SetInt("DoubleHPCount", value); }
    public static int BoostXPCount { get => SlotPrefs.GetInt("BoostXPCount"); set => SlotPrefs.SetInt("BoostXPCount", value); }

    /// <summary>How many boosters an old save had unlocked.</summary>
    public static int Boosters { get => SlotPrefs.GetInt("Boosters"); set => SlotPrefs.SetInt("Boosters", value); }

    /// <summary>The part of a use, 0 to 1, that is carried over to the next grant.</summary>
    public static float GetBoosterCountCarry(string? boosterName) =>
        string.IsNullOrEmpty(boosterName) ? 0 : Math.Clamp(SlotPrefs.GetFloat(Carry(boosterName)), 0, 1);

    public static void SetBoosterCountCarry(string? boosterName, float value)
    {
        if (!string.IsNullOrEmpty(boosterName)) SlotPrefs.SetFloat(Carry(boosterName), Math.Clamp(value, 0, 1));
    }

    public static void ResetBoosterCountCarry(string? boosterName)
    {
        if (!string.IsNullOrEmpty(boosterName)) SlotPrefs.Delete(Carry(boosterName));
    }

    public static void ResetAllBoosterCountCarriesForCurrentSlot()
    {
        ResetBoosterCountCarry("doubleDamage");
        ResetBoosterCountCarry("doubleHP");
        ResetBoosterCountCarry("xpBoost");
    }

    /// <summary>Bought boosters were once kept as high counts of a single slot. Turns them into purchases, once.</summary>
    public static void MigrateLegacyPermanentBoosterCounts()
    {
        if (Prefs.GetInt(LegacyBoosterMigration) == 1) return;
        var damage = Iap1;
        var hp = Iap2;
        foreach (var slot in BoosterCountSlots)
        {
            damage |= Prefs.GetInt(slot + "DoubleDamageCount") > 4;
            hp |= Prefs.GetInt(slot + "DoubleHPCount") > 4;
        }
        if (damage) Iap1 = true;
        if (hp) Iap2 = true;
        foreach (var slot in BoosterCountSlots)
        {
            if (damage) Prefs.SetInt(slot + "DoubleDamageCount", 10);
            if (hp) Prefs.SetInt(slot + "DoubleHPCount", 10);
        }
        Prefs.SetInt(LegacyBoosterMigration, 1);
        Prefs.Save();
    }

    /// <summary>Local time plus what boosters were moved ahead.</summary>
    public static DateTime GetBoosterNow()
    {
        EnsureBoosterOffsetLoaded();
        return Clock.Now.AddSeconds(_boosterOffset);
    }

    public static void AddBoosterTimeOffset(double extraSeconds)
    {
        if (!(extraSeconds > 0)) return;
        EnsureBoosterOffsetLoaded();
        _boosterOffset += extraSeconds;
        // Called each frame while a booster is hurried, hence at most one write a second.
        if (!Clock.IsRunning || Clock.RealTime - _boosterOffsetSavedAt >= 1) SaveBoosterOffset();
    }

    public static void EnsureBoosterOffsetLoaded()
    {
        var key = SlotPrefs.Key(BoosterOffset);
        if (_boosterOffsetKey == key) return;
        _boosterOffsetKey = key;
        _boosterOffset = ReadNumber(BoosterOffset);
    }

    public static void SaveBoosterOffset()
    {
        EnsureBoosterOffsetLoaded();
        WriteNumber(BoosterOffset, _boosterOffset);
        Prefs.Save();
        _boosterOffsetSavedAt = Clock.IsRunning ? Clock.RealTime : 0;
    }

    private static string Carry(string boosterName) => SlotPrefs.Join("BoosterCountCarry_", boosterName);
}
