using vendrel.localization;
using vendrel;

namespace Dunmere;

/// <summary>What the hub shows of the player's state, and when it is worked out anew.</summary>
public sealed partial class UpgraderMenu
{
    private const int BadgeLimit = 100;

    // The widgets read these; they cost too much to be worked out in each frame.
    private int _xp, _xpNeed = 1, _pendingLevels, _skillPoints;
    private string _xpText = "";
    private bool _canLearnSkill, _canUpgradeSkill;

    /// <summary>Rebuilds every text and number from the current state.</summary>
    public void ManualUpdate()
    {
        if (!_isLaidOut) return;
        Homecoming.Place(_hero, HeroZoom);
        UpdateRightSideNote();
        UpdateXPScale();
        UpdateMagicScale();
        UpdateLevelUpCostUI();
        var (now, raised) = (DataManager.ComputeFinalStats(), DataManager.ComputeFinalStats(Logic.NextStatGains));
        ShowStat(HeroStat.HP, now.HP, raised.HP);
        ShowStat(HeroStat.ATK, now.ATK, raised.ATK);
        ShowStat(HeroStat.DEF, now.DEF, raised.DEF);
        magicSlots?.ManualUpdate();
        foreach (var cell in chestSlots?.chest ?? []) cell.ShowPotionGain();
        _extras.Show(DataManager.CritTotal, DataManager.RegenTotal, DataManager.LeechTotal, DataManager.BurnTotal, DataManager.ArrowTotal);
        DataManager.DebugLogSecondaryStatsBreakdown("UpgraderMenu.ManualUpdate");
        UpdateUpgradeCapUI();
        UpdateGlamourHallNote();
        UpdateBlacksmithNote();
        // Who has learnt the last skill earns something else from now on.
        if (_killReward.IsActiveAndEnabled) _killReward.Refresh();
    }

    /// <summary>Refreshes the slots of potions, loot and equipment.</summary>
    public void UpdateSlots()
    {
        magicSlots?.ManualUpdate();
        chestSlots?.ManualUpdate();
        clothesSlots?.ManualUpdate();
    }

    /// <summary>The bar of experience and what the next level needs.</summary>
    public void UpdateXPScale()
    {
        (_xp, _xpNeed) = (Logic.XP, Math.Max(Logic.GetNextXP(false), 1));
        _xpText = _xp >= _xpNeed
            ? Localization.Get("hub_ready")
            : DunmereTextFormat.FormatShare(_xp, _xpNeed);
    }

    /// <summary>Keeps the notes up to date, five times a second.</summary>
    public void TimeUpdate()
    {
        if (!onScene) return;
        UpdateGlamourHallNote();
        UpdateBlacksmithNote();
        WatchBoosters();
        _canLearnSkill = CanLearnAnySkill();
        _skillPoints = _canLearnSkill ? Logic.SkillPoints : 0;
        _canUpgradeSkill = HasAnyAffordableSkillUpgrade();
        _pendingLevels = CountLevelUps(BadgeLimit);
    }

    protected override void OnFocusChanged(bool focus)
    {
        if (focus) ComeBack();
    }

    protected override void OnPauseChanged(bool paused)
    {
        if (!paused) ComeBack();
    }

    /// <summary>The player may have set the clock meanwhile.</summary>
    private void ComeBack()
    {
        TimerWaits.Check();
        TimeUpdate();
    }

    private void ShowStat(HeroStat stat, int value, int afterLevelUp)
    {
        _stats[stat].Value = value;
        _choices[(int)stat].ShowGain(value, afterLevelUp);
    }
}
