/*
 * Adds up the hero's stats from parts that other code keeps in the static Logic, and gives totals
 * to show and fight with. RecalculateEquippedStats comes first: it turns the worn gear into the
 * Extra fields of Logic, which the Compute methods and the Total properties then read. Nothing
 * here caches a total, so each read reflects Logic and the active skills at that moment. The debug
 * breakdown reads the same parts and logs them only when a number has changed.
 */
using System.Text;

namespace Dunmere;

/// <summary>The hero's numbers as the game shows them and fights with them.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Signature of the last breakdown that was logged. It is static, so it outlives a change of
    /// slot.
    /// </summary>
    private static string _lastBreakdown = "";

    /// <summary>Percentages raise what the hero has by himself, never the power of his gear.</summary>
    public static int ComputeFinalStat(int baseStat, int magicStat, int glamourFlat, int extraFlat,
        float skillPercent, float helmetPercent, float haircutPercent, float extraCoefPercent)
    {
        // Without an instance there is no perk to ask for, and the factor stays 1.
        var perk = instance?.GetPrestigeMultiplier(PrestigePerkEffectKey.AllStatsIncreased) ?? 1;
        // The sum is made in long, so that three large ints cannot wrap before it becomes a float.
        float sum = (long)baseStat + magicStat + glamourFlat;
        // The percentages multiply each other instead of adding up, and the cast drops the
        // fraction. Base 100, magic 20 and glamour 30 make 150; with skill 50, helmet 50, haircut
        // 0, extra 100 and perk 1 that is 1.5 * 150 * 1.5 * 1 * 2 = 675.
        var raised = (int)((1 + skillPercent / 100) * sum * (1 + helmetPercent / 100) * (1 + haircutPercent / 100)
            * (1 + extraCoefPercent / 100) * perk);
        // Flat gear power joins only after the factors: 40 on top of 675 gives 715. Adding in long
        // and clamping keeps a huge sum at the int limit instead of letting it turn negative.
        return (int)Math.Clamp((long)extraFlat + raised, int.MinValue, int.MaxValue);
    }

    /// <summary>The main stats of the active slot's hero with all that he owns, but without boosters.</summary>
    /// <param name="gains">Added to the base stats, to see what a level would bring.</param>
    public static (int HP, int ATK, int DEF) ComputeFinalStats((int HP, int ATK, int DEF) gains = default)
    {
        // Skill percentages are added to the glamour percentages before they become a factor, so
        // 10 and 5 give 1.15 and not 1.1 * 1.05.
        var skills = GetSkillV2ActiveTotals();
        return (
            ComputeFinalStat(Logic.HP + gains.HP, Logic.HPMagic, Logic.GlamourHPFlat, Logic.HPExtra,
                Logic.GlamourHPPercent + skills.hpPercent, Logic.HPSkillHelmet, Logic.HPSkillHaircut, Logic.HPExtraCoef),
            ComputeFinalStat(Logic.ATK + gains.ATK, Logic.ATKMagic, Logic.GlamourATKFlat, Logic.ATKExtra,
                Logic.GlamourATKPercent + skills.atkPercent, Logic.ATKSkillHelmet, Logic.ATKSkillHaircut, Logic.ATKExtraCoef),
            ComputeFinalStat(Logic.DEF + gains.DEF, Logic.DEFMagic, Logic.GlamourDEFFlat, Logic.DEFExtra,
                Logic.GlamourDEFPercent + skills.defPercent, Logic.DEFSkillHelmet, Logic.DEFSkillHaircut, Logic.DEFExtraCoef));
    }

    /// <summary>
    /// Percent stats are plain sums of percentage points: 5 + 3 + 2 + 1 gives 11. No part scales
    /// another, and no cap is applied here.
    /// </summary>
    public static float ComputeFinalPercentStat(float basePercent, float helmetPercent, float extraPercent, float glamourPercent) =>
        basePercent + helmetPercent + extraPercent + glamourPercent;

    public static int ComputeFinalFlatStat(int baseFlat, int helmetFlat, int extraFlat, int glamourFlat) =>
        baseFlat + helmetFlat + extraFlat + glamourFlat;

    /// <summary>
    /// Skill and base share the first argument, as the helper has no place of its own for skills.
    /// The next three totals do the same.
    /// </summary>
    public static float CritTotal =>
        ComputeFinalPercentStat(GetSkillV2ActiveTotals().critPercent + Logic.Crit, Logic.CritHelmet,
            Logic.CritExtraCoef, Logic.GlamourCritPercent);

    public static float RegenTotal =>
        ComputeFinalPercentStat(GetSkillV2ActiveTotals().regenPercent + Logic.Regen, Logic.RegenHelmet,
            Logic.RegenExtraCoef, Logic.GlamourRegenPercent);

    public static float LeechTotal =>
        ComputeFinalPercentStat(GetSkillV2ActiveTotals().leechPercent + Logic.Leech, Logic.LeechHelmet,
            Logic.LeechExtraCoef, Logic.GlamourLeechPercent);

    public static float BurnTotal =>
        ComputeFinalPercentStat(GetSkillV2ActiveTotals().burnPercent + Logic.Burn, Logic.BurnHelmet,
            Logic.BurnExtraCoef, Logic.GlamourBurnPercent);

    /// <summary>
    /// Arrows are whole numbers. Those from ArrowIAP and ArrowExtra go in together as the extra
    /// part, while the debug breakdown lists them apart.
    /// </summary>
    public static int ArrowTotal =>
        ComputeFinalFlatStat(GetSkillV2ActiveTotals().arrowFlat + Logic.Arrow, Logic.ArrowHelmet,
            Logic.ArrowIAP + Logic.ArrowExtra, Logic.GlamourArrowFlat);

    public static float RegenCapPercent => ComputeRegenCapPercent();

    /// <summary>
    /// The base cap is 25 when the prestige manager or its settings are absent. The perk's value is
    /// added as points, so 25 and 10 give 35, and a negative result becomes 0. RegenTotal does not
    /// apply this cap itself.
    /// </summary>
    public static float ComputeRegenCapPercent() =>
        Math.Max((PrestigeManager.Instance.Alive()?.settings?.regenBaseCapPercent ?? 25)
            + (instance?.GetPrestigeEffectValue(PrestigePerkEffectKey.RegenCapPercent) ?? 0), 0);

    /// <summary>Sums what the worn gear gives and hands it to the player's state.</summary>
    public void RecalculateEquippedStats()
    {
        // Every total starts from zero and replaces the old one in Logic at the end, so gear that
        // was taken off leaves nothing behind. Call this again after the worn items change.
        int atk = 0, def = 0, hp = 0;
        float atkCoef = 0, defCoef = 0, hpCoef = 0, crit = 0, regen = 0, leech = 0, burn = 0;
        foreach (var item in equippedItems)
        {
            if (item is null) continue;
            // An item whose type is not recognised adds no power, but its extra still counts
            // below.
            if (TryGetGearType(item, out var type, out var power))
            {
                // Types without a case, such as the bow, add no power to these three stats.
                switch (type)
                {
                    case LootItemType.Sword: atk += power; break;
                    case LootItemType.Shield: def += power; break;
                    case LootItemType.Armor: hp += power; break;
                }
            }
            // The extras go into the same variables by reference, so flat extras and gear power
            // end up in one sum.
            AccumulateExtraStats(item.extra, ref atk, ref def, ref hp, ref atkCoef, ref defCoef, ref hpCoef,
                ref crit, ref regen, ref leech, ref burn);
        }
        (Logic.ATKExtra, Logic.DEFExtra, Logic.HPExtra) = (atk, def, hp);
        (Logic.ATKExtraCoef, Logic.DEFExtraCoef, Logic.HPExtraCoef) = (atkCoef, defCoef, hpCoef);
        (Logic.CritExtraCoef, Logic.RegenExtraCoef, Logic.LeechExtraCoef, Logic.BurnExtraCoef) = (crit, regen, leech, burn);
    }

    /// <summary>For developers: where the secondary stats come from, one text for each change.</summary>
    public static void DebugLogSecondaryStatsBreakdown(string source)
    {
        // Leaves before any part is gathered unless the instance exists and has the switch on.
        if (instance is not { debugSecondaryStatsBreakdown: true }) return;
        var skills = GetSkillV2ActiveTotals();
        (string Name, string Property, float[] Parts)[] rows =
        [
            ("Crit%  ", "Crit",
                [Logic.Crit, skills.critPercent, Logic.CritHelmet, Logic.CritExtraCoef, Logic.GlamourCritPercent, CritTotal]),
            ("Regen% ", "Regen",
                [Logic.Regen, skills.regenPercent, Logic.RegenHelmet, Logic.RegenExtraCoef, Logic.GlamourRegenPercent, RegenTotal]),
            ("Leech% ", "Leech",
                [Logic.Leech, skills.leechPercent, Logic.LeechHelmet, Logic.LeechExtraCoef, Logic.GlamourLeechPercent, LeechTotal]),
            ("Burn%  ", "Burn",
                [Logic.Burn, skills.burnPercent, Logic.BurnHelmet, Logic.BurnExtraCoef, Logic.GlamourBurnPercent, BurnTotal]),
        ];
        // The order is fixed: the text below picks these by index, with the total last. The Parts
        // of the rows above depend on their order in the same way.
        int[] arrows =
        [
            Logic.Arrow, skills.arrowFlat, Logic.ArrowHelmet, Logic.ArrowIAP, Logic.ArrowExtra, Logic.GlamourArrowFlat, ArrowTotal,
        ];

        // Source and slot are not in the signature, so the same numbers from another caller are
        // not logged again. Three decimals count here but the text shows two, so a step from 1.001
        // to 1.002 logs a text with the same figures.
        var signature = string.Join("|",
            rows.SelectMany(row => row.Parts).Select(part => part.ToString("0.###", CultureInfo.InvariantCulture))
            .Concat(arrows.Select(part => part.ToString(CultureInfo.InvariantCulture))));
        if (signature == _lastBreakdown) return;
        _lastBreakdown = signature;

        var text = new StringBuilder($"[StatsDebug] source={source} slot={Logic.progressSlot}");
        foreach (var (name, property, p) in rows)
            text.Append(CultureInfo.InvariantCulture,
                $"\n{name}= base(Logic.{property})={p[0]:0.##} + skillV2={p[1]:0.##} + helmet={p[2]:0.##} + extra={p[3]:0.##} + "
                    + $"glamour={p[4]:0.##} => total={p[5]:0.##}");
        text.Append(CultureInfo.InvariantCulture,
            $"\nArrow  = base(Logic.Arrow)={arrows[0]} + skillV2={arrows[1]} + helmet={arrows[2]} + iap={arrows[3]} + extra={arrows[4]} + "
                + $"glamour={arrows[5]} => total={arrows[6]}");
        Log.Info(text.ToString());
    }
}
