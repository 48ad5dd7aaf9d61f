/*
 * Turns stored experience into levels, and each level into a raise of the stat that the player
 * picks. BT_LevelUP and BT_NextLevelAds open the panel and leave in _isPriceDue and adsWasShowed
 * how the level is paid for. The three stat buttons then end in RaiseStat, which settles the
 * price, grants the level through TryGrantPendingLevel, raises the stat and keeps the panel open
 * while the experience is enough for more. Both flags therefore have to be set before the choice
 * is made.
 */
using System.Collections;
using vendrel.localization;

namespace Dunmere;

/// <summary>Experience becomes levels, and each level raises the stat that the player chooses.</summary>
public sealed partial class UpgraderMenu
{
    /// <summary>
    /// Bounds the loop in CountLevelUps: with steps that cost 1 each, 2,000,000 experience would
    /// count as 10,000 level-ups.
    /// </summary>
    private const int CountLimit = 10_000;

    private bool adsWasShowed;
    /// <summary>
    /// True from HideSkillUpgradeDelayed until its wait is over. RaiseStat ignores choices
    /// meanwhile, so a tap on the closing panel spends no level.
    /// </summary>
    private bool _upgradeClosePending;
    private bool _isPriceDue;
    private Routine? _hideSkillRoutine;
    private Routine? _levelGrantRoutine;

    public static bool HasNextLevelUpAvailable => Logic.XP >= Logic.GetNextXP(false);

    /// <summary>How many level-ups the experience is good for.</summary>
    public static int GetAvailableLevelUpCount() => CountLevelUps(CountLimit);

    /// <summary>Grants one level when the experience is there. One that an ad has paid for leaves the experience alone.</summary>
    public bool TryGrantPendingLevel()
    {
        var need = Logic.GetNextXP(false);
        if (Logic.XP < need) return false;
        if (adsWasShowed)
        {
            Booster.LevelUp.Count();
        }
        else
        {
            // The sum was read before GetNextXP(true) is called, so what is taken is the very
            // amount that was tested.
            Logic.XP -= need;
            Logic.GetNextXP(true);
        }
        // One ad pays for one level: the next choice in the same panel takes experience again.
        adsWasShowed = false;
        Logic.Level++;
        return true;
    }

    /// <summary>Opens the choice of stats. The level itself comes with the choice.</summary>
    public void BT_LevelUP()
    {
        if (!CanUseLevelUpButton())
        {
            OpenCoinsShopForLevelUp();
            return;
        }
        Logic.SetTutorialHand(TutorialHand.LevelUpHand, 1);
        if (Logic.GetTutorialHandAfter(TutorialHand.PlayAfterLevelUp) == 0) Logic.SetTutorialHandAfter(TutorialHand.PlayAfterLevelUp, 1);
        DataManager.instance?.Click();
        Play(LevelUpSound);
        // The choice may have been opened by the rune before, and closed again.
        (_isPriceDue, adsWasShowed) = (true, false);
        ShowSkillUpgrade();
        QueueLevelGrantWithDelay();
        ManualUpdate();
    }

    public void BT_AddHP() => RaiseStat(HeroStat.HP, "armor", HPSound, "level_up_hp");
    public void BT_AddATK() => RaiseStat(HeroStat.ATK, "attack", ATKSound, "level_up_atk");
    public void BT_AddDEF() => RaiseStat(HeroStat.DEF, "shield", DEFSound, "level_up_def");

    /// <summary>A level that an ad has paid for.</summary>
    public void BT_NextLevelAds()
    {
        DataManager.instance?.Click();
        Play(LevelUpSound);
        (_isPriceDue, adsWasShowed) = (false, true);
        ShowSkillUpgrade();
    }

    /// <summary>Grants a pending level without a choice.</summary>
    public void RestXP(string ignored)
    {
        if (TryGrantPendingLevel()) ManualUpdate();
    }

    public void ShowSkillUpgrade()
    {
        if (_skillPanel.Active) return;
        UpdateUpgradeCapUI();
        _skillPanel.Active = true;
        _skillPanel.Open();
    }

    public void HideSkillUpgrade()
    {
        _levelGrantRoutine?.Stop();
        _skillPanel.Active = false;
    }

    public void HideSkillUpgradeDelayed()
    {
        _upgradeClosePending = true;
        // A second call starts the wait anew. The stopped routine leaves the flag set, and the new
        // one clears it.
        _hideSkillRoutine?.Stop();
        _hideSkillRoutine = StartRoutine(HideLater());

        IEnumerator HideLater()
        {
            yield return Wait.Seconds(upgradeUnlockCloseDelay);
            _skillPanel.Active = false;
            _upgradeClosePending = false;
            _hideSkillRoutine = null;
        }
    }

    public void QueueLevelGrantWithDelay()
    {
        _levelGrantRoutine?.Stop();
        _levelGrantRoutine = StartRoutine(RefreshLater());

        // Grants nothing: after a second it only refreshes the menu, provided that the panel is
        // still in view.
        IEnumerator RefreshLater()
        {
            yield return Wait.RealSeconds(1);
            if (_skillPanel.ActiveInHierarchy) ManualUpdate();
        }
    }

    /// <summary>Keeps the choice open while there are more levels to grant.</summary>
    public void RefreshSkillUpgradePanelAfterApply()
    {
        if (!HasNextLevelUpAvailable)
        {
            HideSkillUpgrade();
            return;
        }
        _skillPanel.Blink();
        QueueLevelGrantWithDelay();
    }

    /// <summary>
    /// Pays before it grants, because GetLevelUpCost goes by Logic.Level, which
    /// TryGrantPendingLevel raises. The other way round, the player would be charged for the level
    /// after.
    /// </summary>
    private void RaiseStat(HeroStat stat, string labelKey, SoundClip sound, string quest)
    {
        if (_upgradeClosePending) return;
        // Not before there is a level for it: the game may end while the choice is open.
        if (_isPriceDue && HasNextLevelUpAvailable) SpendLevelUpCoins();
        // Coins are due once for each press of BT_LevelUP. Further choices while the panel stays
        // open cost experience only.
        _isPriceDue = false;
        if (!TryGrantPendingLevel())
        {
            HideSkillUpgrade();
            ManualUpdate();
            return;
        }
        if (IsUpgradeBlockedByCap(stat)) return;
        Play(sound);
        DunmereAnalyticsEvents.SendEvent("LevelUp",
            $"stage_id={Logic.LevelItemActive + 1};step_total={Logic.Step};hero_level={Logic.Level};type={stat}");
        if (stat != HeroStat.DEF) Blink(stat);
        _level.Blink();
        RewardShows.Level(_feet, Logic.Level);

        switch (stat)
        {
            case HeroStat.HP:
                Logic.HP = Logic.GetNextHP();
                Logic.UpgradeRankHP++;
                break;
            case HeroStat.ATK:
                Logic.ATK = Logic.GetNextATK();
                Logic.UpgradeRankATK++;
                break;
            // Stands for DEF, as the three buttons pass nothing but HP, ATK and DEF. A new stat
            // needs a case of its own, or it would raise DEF.
            default:
                Logic.DEF = Logic.GetNextDEF();
                Logic.UpgradeRankDEF++;
                break;
        }
        // The enum's number is the index here, so the order of _choices has to follow HeroStat.
        AddFxPower(Localization.Get(labelKey), _choices[(int)stat].Gain, 0);
        QuestEventBus.Raise(quest, 1);
        AchievementProgressTracker.OnStatUpgrade(stat.ToString());
        ManualUpdate();
        TimeUpdate();
        RefreshSkillUpgradePanelAfterApply();
        Haptics.Play(HapticPulse.Selection);
    }

    /// <summary>
    /// Plays the level-ups through on copies, so Logic keeps its values. Each step's cost is worked
    /// out from the one before: with 250 experience and steps of 100, 120 and 150, 150 and then 30
    /// are left, and 30 doesn't cover the third, which makes 2. A cost of 0 or less ends the count.
    /// </summary>
    private static int CountLevelUps(int limit)
    {
        var (left, cost, step) = (Math.Max(Logic.XP, 0), Math.Max(Logic.XParrOld, 0), Math.Max(Logic.XParrN, 0));
        for (var count = 0; count < limit; count++)
        {
            cost = Logic.GetNextXPStep(step + count, cost);
            if (cost <= 0 || left < cost) return count;
            left -= cost;
        }
        return limit;
    }
}
