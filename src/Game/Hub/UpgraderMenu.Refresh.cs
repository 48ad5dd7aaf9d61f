using vendrel;

namespace Dunmere;

/// <summary>What the hub shows of the player's state, and when it is worked out anew.</summary>
public sealed partial class UpgraderMenu
{
    private const int BadgeLimit = 100;

    // The widgets read these; they cost too much to be worked out in each frame.
    private int _xp, _xpNeed = 1, _pendingLevels, _skillPoints;
    private string _xpText = "";
    private bool _canUpgradeSkill;

    /// <summary>Rebuilds every text and number from the current state.</summary>
    public void ManualUpdate()
    {
        if (!_isLaidOut) return;
        UpdateRightSideNote();
        UpdateXPScale();
        UpdateMagicScale();
        var skills = DataManager.GetSkillV2ActiveTotals();
        _stats[HeroStat.HP].Value = DataManager.ComputeFinalStat(Logic.HP, Logic.HPMagic, Logic.GlamourHPFlat, Logic.HPExtra,
            Logic.GlamourHPPercent + skills.hpPercent, Logic.HPSkillHelmet, Logic.HPSkillHaircut, Logic.HPExtraCoef);
        _stats[HeroStat.ATK].Value = DataManager.ComputeFinalStat(Logic.ATK, Logic.ATKMagic, Logic.GlamourATKFlat, Logic.ATKExtra,
            Logic.GlamourATKPercent + skills.atkPercent, Logic.ATKSkillHelmet, Logic.ATKSkillHaircut, Logic.ATKExtraCoef);
        _stats[HeroStat.DEF].Value = DataManager.ComputeFinalStat(Logic.DEF, Logic.DEFMagic, Logic.GlamourDEFFlat, Logic.DEFExtra,
            Logic.GlamourDEFPercent + skills.defPercent, Logic.DEFSkillHelmet, Logic.DEFSkillHaircut, Logic.DEFExtraCoef);
        _extras.Show(DataManager.CritTotal, DataManager.RegenTotal, DataManager.LeechTotal, DataManager.BurnTotal, DataManager.ArrowTotal);
        DataManager.DebugLogSecondaryStatsBreakdown("UpgraderMenu.ManualUpdate");
        UpdateUpgradeCapUI();
        UpdateGlamourHallNote();
        UpdateBlacksmithNote();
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
        _xpText = $"{DunmereTextFormat.FormatInteger(_xp)}/{DunmereTextFormat.FormatInteger(_xpNeed)}";
    }

    /// <summary>Keeps the notes up to date, five times a second.</summary>
    public void TimeUpdate()
    {
        if (!onScene) return;
        UpdateGlamourHallNote();
        UpdateBlacksmithNote();
        _skillPoints = Logic.SkillPoints;
        _canUpgradeSkill = HasAnyAffordableSkillUpgrade();
        _pendingLevels = CountLevelUps(BadgeLimit);
    }

    protected override void OnFocusChanged(bool focus)
    {
        if (focus) TimeUpdate();
    }

    protected override void OnPauseChanged(bool paused)
    {
        if (!paused) TimeUpdate();
    }

    private static string Short(double value) => Tools.ConvertCoins(Math.Round(value));
}
