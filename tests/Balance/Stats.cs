/*
 * Passes the values held in Logic to DataManager.ComputeFinalStat at every read and keeps nothing,
 * so a stat follows whatever has changed there or among the active skills since the last read.
 */
namespace Dunmere.Balance;

/// <summary>The hero's final stats, as he enters a battle without boosters.</summary>
internal static class Stats
{
    /// <summary>
    /// Glamour's and the active skills' percentages are summed before the call: 10 and 5 count as
    /// one 15.
    /// </summary>
    public static int HP => DataManager.ComputeFinalStat(Logic.HP, Logic.HPMagic, Logic.GlamourHPFlat, Logic.HPExtra,
        Logic.GlamourHPPercent + DataManager.GetSkillV2ActiveTotals().hpPercent, Logic.HPSkillHelmet, Logic.HPSkillHaircut, Logic.HPExtraCoef);

    public static int ATK => DataManager.ComputeFinalStat(Logic.ATK, Logic.ATKMagic, Logic.GlamourATKFlat, Logic.ATKExtra,
        Logic.GlamourATKPercent + DataManager.GetSkillV2ActiveTotals().atkPercent, Logic.ATKSkillHelmet, Logic.ATKSkillHaircut, Logic.ATKExtraCoef);

    public static int DEF => DataManager.ComputeFinalStat(Logic.DEF, Logic.DEFMagic, Logic.GlamourDEFFlat, Logic.DEFExtra,
        Logic.GlamourDEFPercent + DataManager.GetSkillV2ActiveTotals().defPercent, Logic.DEFSkillHelmet, Logic.DEFSkillHaircut, Logic.DEFExtraCoef);
}
