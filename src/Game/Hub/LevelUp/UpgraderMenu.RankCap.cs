using SkiaSharp;

namespace Dunmere;

/// <summary>The cap that keeps the three stats together: the one that leads by too much waits for the others.</summary>
public sealed partial class UpgraderMenu
{
    private static readonly HeroStat[] RankedStats = [HeroStat.HP, HeroStat.ATK, HeroStat.DEF];

    public UpgradeCapUISettings? upgradeCapUISettings = AssetFiles.ReadOrDefault<UpgradeCapUISettings>("settings/stat_cap.json");

    /// <summary>Counts only without settings.</summary>
    public int upgradeRankThreshold = 3;

    public float upgradeUnlockCloseDelay = 0.4f;
    public SKColor capInfoNormalColor = SKColors.White;
    public SKColor capInfoWarningColor = Palette.Hex(0xFFF06A);

    /// <summary>The lead at which a stat is locked, 0 for never. Takes over the settings' delay as well.</summary>
    public int GetUpgradeRankThreshold()
    {
        if (upgradeCapUISettings is not { } settings) return Math.Max(upgradeRankThreshold, 0);
        upgradeUnlockCloseDelay = settings.closeMenuDelay;
        return settings.mode == UpgradeCapMode.Normal ? 0 : Math.Max(settings.capLimit, 0);
    }

    public static int GetRankByStat(HeroStat stat) => stat switch
    {
        HeroStat.HP => Logic.UpgradeRankHP,
        HeroStat.ATK => Logic.UpgradeRankATK,
        HeroStat.DEF => Logic.UpgradeRankDEF,
        _ => 0,
    };

    public static int GetMinUpgradeRank() => Math.Min(Logic.UpgradeRankHP, Math.Min(Logic.UpgradeRankATK, Logic.UpgradeRankDEF));
    public static int GetMaxUpgradeRank() => Math.Max(Logic.UpgradeRankHP, Math.Max(Logic.UpgradeRankATK, Logic.UpgradeRankDEF));

    public bool IsCapReached() =>
        GetUpgradeRankThreshold() is > 0 and var threshold && GetMaxUpgradeRank() - GetMinUpgradeRank() >= threshold;
    public bool IsUpgradeBlockedByCap(HeroStat stat) => IsCapReached() && GetRankByStat(stat) == GetMaxUpgradeRank();

    /// <summary>The stat whose choice brings the locked ones nearest to their release.</summary>
    public static HeroStat GetKeyStat() => Array.Find(RankedStats, stat => GetRankByStat(stat) == GetMinUpgradeRank());

    /// <summary>How often a stat may still be chosen before it is locked.</summary>
    public static int StepsToBlock(HeroStat stat, int threshold)
    {
        var (low, high) = Others(stat);
        return Math.Max(Math.Max(low + threshold, high) - GetRankByStat(stat), 0);
    }

    /// <summary>By how much the lowest of the others has to grow to release a locked one.</summary>
    public static int StepsToUnlock(HeroStat stat, int threshold) =>
        Math.Max(GetRankByStat(stat) + 1 - Others(stat).Low - threshold, 0);

    /// <summary>Whether both of the others are equally low, so that a locked one waits for each of them.</summary>
    public static bool DoOthersShare(HeroStat stat) => Others(stat) is var (low, high) && low == high;

    /// <summary>Whether one more choice of this stat releases what is locked.</summary>
    public static bool Unlocks(HeroStat stat, int threshold)
    {
        var (rank, max) = (GetRankByStat(stat), GetMaxUpgradeRank());
        return rank < max && max - GetMinUpgradeRank() >= threshold && max - Math.Min(rank + 1, Others(stat).Low) < threshold;
    }

    public void UpdateUpgradeCapUI()
    {
        var threshold = GetUpgradeRankThreshold();
        foreach (var button in _choices) button.Refresh(threshold, capInfoNormalColor, capInfoWarningColor);
        _skillPanel.Describe(Logic.Level + 1, threshold);
    }

    private static (int Low, int High) Others(HeroStat stat)
    {
        int low = int.MaxValue, high = int.MinValue;
        foreach (var other in RankedStats)
            if (other != stat) (low, high) = (Math.Min(low, GetRankByStat(other)), Math.Max(high, GetRankByStat(other)));
        return (low, high);
    }
}
