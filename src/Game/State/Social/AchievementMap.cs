/*
 * Pairs the game's own names of achievements and leaderboards with their ids on iOS and Android,
 * and defines which names are valid. The name field of each entry carries an attribute whose
 * IsKnown override decides that. A new achievement therefore needs its name in the set here as
 * well as an entry in the map.
 */
namespace Dunmere;

/// <summary>The platforms' ids of the achievements that the game knows by name.</summary>
public sealed class AchievementMap
{
    public AchievementEntry[] achievements = [];
}

public sealed class AchievementEntry
{
    [AchievementName]
    public string name = "";

    public string id_ios = "";
    public string id_android = "";
}

/// <summary>The same for leaderboards.</summary>
public sealed class ScoreMap
{
    public ScoreEntry[] scores = [];
}

public sealed class ScoreEntry
{
    [ScoreName]
    public string name = "";

    public string id_ios = "";
    public string id_android = "";
}

/// <summary>Only what the game reports can be earned.</summary>
internal sealed class AchievementNameAttribute() : NameOfAttribute("achievement of the game")
{
    /// <summary>
    /// Names must match exactly, including case. The range adds one boss for each stage file: with
    /// 3 files, boss1, boss2 and boss3.
    /// </summary>
    private static readonly HashSet<string> Names =
    [
        "rebirth_1", "rebirth_5", "prestige_perk_1", "prestige_perk_15", "arena_win_1", "arena_win_50", "level_100",
        "upgrade_hp_100", "upgrade_atk_100", "upgrade_def_100", "gambler_roll_1", "gambler_roll_100",
        "glamour_roll_1", "glamour_roll_100", "glamour_roll_300", "glamour_item_legendary", "glamour_5_item_legendary",
        "glamour_5_max_level_item", "collector_helmets_all", "collector_hairs_all", "helmet1", "hairdress1",
        "killed100", "killed500", "killed1000", "killed5000", .. Enumerable.Range(1, StageFiles.Count).Select(stage => $"boss{stage}"),
    ];

    protected override bool IsKnown(string name) => Names.Contains(name);
}

internal sealed class ScoreNameAttribute() : NameOfAttribute("score of the game")
{
    protected override bool IsKnown(string name) => name is "kills" or "dungeon";
}
