namespace Dunmere;

/// <summary>How far the player has come, and what was shown to him on the way.</summary>
public static partial class Logic
{
    // Shared by all slots.
    public static bool Rated { get => Prefs.GetInt("Rate") == 1; set => SetGlobalFlag("Rate", value); }
    public static bool LowFPS { get => Prefs.GetInt("lowFPS") == 1; set => SetGlobalFlag("lowFPS", value); }
    public static int AdsInterCount { get => Prefs.GetInt("AdsInterCount"); set => Prefs.SetInt("AdsInterCount", value); }
    public static int AdsRewardedCount { get => Prefs.GetInt("AdsRewardedCount"); set => Prefs.SetInt("AdsRewardedCount", value); }

    /// <summary>Counts every finished run, won or lost. The first thing compared between two copies of a save.</summary>
    public static int Step { get => SlotPrefs.GetInt("Step"); set => SlotPrefs.SetInt("Step", value); }

    /// <summary>Index of the highest unlocked stage. It takes <see cref="MaxStageReached"/> along.</summary>
    public static int LevelItemAvailable
    {
        get => RaiseMaxStage(SlotPrefs.GetInt("LevelItemAvailable"));
        set
        {
            SlotPrefs.SetInt("LevelItemAvailable", value);
            RaiseMaxStage(value);
        }
    }

    /// <summary>Index of the stage chosen to play.</summary>
    public static int LevelItemActive { get => SlotPrefs.GetInt("LevelItemActive"); set => SlotPrefs.SetInt("LevelItemActive", value); }

    /// <summary>The highest stage index ever unlocked, over all rebirths.</summary>
    public static int MaxStageReached { get => SlotPrefs.GetInt("MaxStageReached"); set => SlotPrefs.SetInt("MaxStageReached", value); }

    /// <summary>The last stage was won.</summary>
    public static bool GameOver { get => SlotPrefs.GetFlag("GameOver"); set => SlotPrefs.SetFlag("GameOver", value); }

    /// <summary>The slot's first start is done.</summary>
    public static bool FirstTime { get => SlotPrefs.GetInt("FirstTime") != 0; set => SlotPrefs.SetFlag("FirstTime", value); }

    /// <summary>Seconds played.</summary>
    public static int Time { get => SlotPrefs.GetInt("TimeSeconds"); set => SlotPrefs.SetInt("TimeSeconds", value); }

    public static int DailyReward { get => SlotPrefs.GetInt("DailyReward") % 30; set => SlotPrefs.SetInt("DailyReward", value); }

    /// <summary>How many of the hub's coin buttons are shown: none at 0, all from 3 on.</summary>
    public static int CoinsActive { get => SlotPrefs.GetInt("CoinsActive"); set => SlotPrefs.SetInt("CoinsActive", value); }

    public static bool LocalNotification
    {
        get => SlotPrefs.GetFlag("LocalNotification");
        set => SlotPrefs.SetFlag("LocalNotification", value);
    }
    public static int RewardedCount { get => SlotPrefs.GetInt("RewardedCount"); set => SlotPrefs.SetInt("RewardedCount", value); }

    private static int RaiseMaxStage(int stage)
    {
        if (MaxStageReached < stage) MaxStageReached = stage;
        return stage;
    }
}
