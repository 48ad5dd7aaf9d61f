namespace Dunmere;

/// <summary>
/// Counts what achievements are given for. A counter only grows, and each change reports all that it has reached; the
/// front of the game services drops what was reported before.
/// </summary>
public static partial class AchievementProgressTracker
{
    public static void OnRebirthApplied() =>
        ReportReached(SetMax("rebirth_count", Logic.PrestigeLevel), (1, "rebirth_1"), (5, "rebirth_5"));

    public static void OnPrestigePerkBought() =>
        ReportReached(SetMax("prestige_perk_purchased", Logic.GetPrestigePerkLevels().Values.Sum(level => Math.Max(0, level))),
            (1, "prestige_perk_1"), (15, "prestige_perk_15"));

    public static void OnArenaWin() =>
        ReportReached(SetMax("arena_win_count", Logic.ArenaNumber - 1), (1, "arena_win_1"), (50, "arena_win_50"));

    /// <summary>The forge gave an item, of whatever rarity.</summary>
    public static void OnGamblerRollResult(int rarity) =>
        ReportReached(Increment("gambler_roll_count", 1), (1, "gambler_roll_1"), (100, "gambler_roll_100"));

    /// <summary>An upgrade of "HP", "ATK" or "DEF".</summary>
    public static void OnStatUpgrade(string? stat)
    {
        var (counter, rank) = stat switch
        {
            "HP" => ("upgrade_hp", Logic.UpgradeRankHP),
            "ATK" => ("upgrade_atk", Logic.UpgradeRankATK),
            "DEF" => ("upgrade_def", Logic.UpgradeRankDEF),
            _ => ("", 0),
        };
        if (counter.Length > 0) ReportReached(SetMax(counter + "_count", rank), (100, counter + "_100"));
    }

    /// <summary>Finds out from the saved state what was reached before it was counted, or on another device.</summary>
    public static void EvaluateBackfill()
    {
        OnRebirthApplied();
        OnPrestigePerkBought();
        OnArenaWin();
        OnStatUpgrade("HP");
        OnStatUpgrade("ATK");
        OnStatUpgrade("DEF");
        ReportReached(Logic.Level, (100, "level_100"));
        EvaluateGlamourBackfill();
        EvaluateCollectionBackfill();
    }

    /// <summary>Raises a counter to a value; it is never lowered. Returns what it holds then.</summary>
    public static int SetMax(string name, int value)
    {
        var current = GetInt(name, 0);
        if (current >= value) return current;
        SetInt(name, value);
        return value;
    }

    public static int Increment(string name, int delta)
    {
        var value = GetInt(name, 0) + Math.Max(0, delta);
        SetInt(name, value);
        return value;
    }

    public static string Key(string name) => SlotPrefs.Key("achv.", name);
    public static int GetInt(string name, int fallback) => Prefs.GetInt(Key(name), fallback);
    public static void SetInt(string name, int value) => SlotPrefs.SetInt(SlotPrefs.Join("achv.", name), Math.Max(0, value));

    public static void Report(string achievement) => SocialManager.instance?.ReportAchievement(achievement);

    private static void ReportReached(int count, params ReadOnlySpan<(int Needed, string Achievement)> steps)
    {
        foreach (var (needed, achievement) in steps)
            if (count >= needed) Report(achievement);
    }
}
