/*
 * Exposes the hero's numbers, looks and skills as properties over the active slot's entries, with
 * a few totals held only in memory. Reading or writing a property goes straight to SlotPrefs, so
 * switching progressSlot makes the same property speak of another hero. Some entries last for one
 * run and are deleted by ResetForPrestige, others stay with the slot; the list RunEntries decides
 * which. The glamour and skill totals at the end are plain static fields, shared by all slots,
 * which ResetTotals sets to zero.
 */
namespace Dunmere;

/// <summary>The hero's level, stats and looks.</summary>
public static partial class Logic
{
    /// <summary>
    /// ResetForPrestige deletes this entry and then writes 1, so a new run does not begin at level
    /// 0.
    /// </summary>
    public static int Level { get => SlotPrefs.GetInt("Level"); set => SlotPrefs.SetInt("Level", value); }
    public static int XP { get => SlotPrefs.GetInt("XP"); set => SlotPrefs.SetInt("XP", value); }
    public static int Killed { get => SlotPrefs.GetInt("Killed"); set => SlotPrefs.SetInt("Killed", value); }
    public static int CreateLoot { get => SlotPrefs.GetInt("CreateLoot"); set => SlotPrefs.SetInt("CreateLoot", value); }

    /// <summary>
    /// The base value, 25 at the start of a run. GetNextHP returns the upgraded value for the
    /// caller to store, but its first call in a series also writes here itself.
    /// </summary>
    public static int HP { get => SlotPrefs.GetInt("HP"); set => SlotPrefs.SetInt("HP", value); }
    public static int ATK { get => SlotPrefs.GetInt("ATK"); set => SlotPrefs.SetInt("ATK", value); }
    public static int DEF { get => SlotPrefs.GetInt("DEF"); set => SlotPrefs.SetInt("DEF", value); }
    /// <summary>
    /// Deleted at a rebirth and, unlike HP, ATK and DEF, not given a starting value there.
    /// </summary>
    public static int Bow { get => SlotPrefs.GetInt("Bow"); set => SlotPrefs.SetInt("Bow", value); }

    /// <summary>
    /// The position in the experience series; XParrOld holds the sum reached so far. GetNextXP
    /// moves both together, so changing one alone shifts all later costs. From 1 and 5 the next
    /// level needs 8; after an advance they are 2 and 8, and it needs 14.
    /// </summary>
    public static int XParrN { get => SlotPrefs.GetInt("XParrN"); set => SlotPrefs.SetInt("XParrN", value); }
    public static int XParrOld { get => SlotPrefs.GetInt("XParrOld"); set => SlotPrefs.SetInt("XParrOld", value); }
    /// <summary>
    /// Counts the steps of the health series. From 0 the first upgrade takes two steps at once: 25
    /// becomes 26, then 28, and the counter ends at 2. Later upgrades take one step each. ATKarrN
    /// and DEFarrN work alike.
    /// </summary>
    public static int HParrN { get => SlotPrefs.GetInt("HParrN"); set => SlotPrefs.SetInt("HParrN", value); }
    public static int ATKarrN { get => SlotPrefs.GetInt("ATKarrN"); set => SlotPrefs.SetInt("ATKarrN", value); }
    public static int DEFarrN { get => SlotPrefs.GetInt("DEFarrN"); set => SlotPrefs.SetInt("DEFarrN", value); }
    /// <summary>
    /// Position and running sum for GetNextMagic. A rebirth writes 25 as the sum but no position,
    /// so the first result is 0 * 2 + 25 = 25, and after one advance it is 1 * 2 + 25 = 27.
    /// </summary>
    public static int MagicarrN { get => SlotPrefs.GetInt("MagicarrN"); set => SlotPrefs.SetInt("MagicarrN", value); }
    public static int MAgicarrOld { get => SlotPrefs.GetInt("MAgicarrOld"); set => SlotPrefs.SetInt("MAgicarrOld", value); }
    /// <summary>
    /// Grows by a fifth of the position, cut to a whole number. Starting from 5, positions 1 to 4
    /// add nothing and position 5 makes 6, so several advances in a row may return the same value.
    /// </summary>
    public static int MagicPointarrN { get => SlotPrefs.GetInt("MagicPointarrN"); set => SlotPrefs.SetInt("MagicPointarrN", value); }
    public static int MAgicarrOldPoint { get => SlotPrefs.GetInt("MAgicarrOldPoint"); set => SlotPrefs.SetInt("MAgicarrOldPoint", value); }

    /// <summary>
    /// The three ranks are not in RunEntries, so they stay after a rebirth while the stats
    /// themselves go back to their starting values.
    /// </summary>
    public static int UpgradeRankHP { get => SlotPrefs.GetInt("UpgradeRankHP"); set => SlotPrefs.SetInt("UpgradeRankHP", value); }
    public static int UpgradeRankATK { get => SlotPrefs.GetInt("UpgradeRankATK"); set => SlotPrefs.SetInt("UpgradeRankATK", value); }
    public static int UpgradeRankDEF { get => SlotPrefs.GetInt("UpgradeRankDEF"); set => SlotPrefs.SetInt("UpgradeRankDEF", value); }

    public static int Magic { get => SlotPrefs.GetInt("Magic"); set => SlotPrefs.SetInt("Magic", value); }
    public static int MagicPot { get => SlotPrefs.GetInt("MagicPot"); set => SlotPrefs.SetInt("MagicPot", value); }
    public static int HPMagic { get => SlotPrefs.GetInt("HPMagic"); set => SlotPrefs.SetInt("HPMagic", value); }
    public static int ATKMagic { get => SlotPrefs.GetInt("ATKMagic"); set => SlotPrefs.SetInt("ATKMagic", value); }
    public static int DEFMagic { get => SlotPrefs.GetInt("DEFMagic"); set => SlotPrefs.SetInt("DEFMagic", value); }

    /// <summary>
    /// The key has a small e, and RunEntries and LogHPExtra use the same spelling. Changing it in
    /// one place would leave the entry behind at a rebirth or empty on the cards.
    /// </summary>
    public static int HPExtra { get => SlotPrefs.GetInt("HPextra"); set => SlotPrefs.SetInt("HPextra", value); }
    public static int ATKExtra { get => SlotPrefs.GetInt("ATKextra"); set => SlotPrefs.SetInt("ATKextra", value); }
    public static int DEFExtra { get => SlotPrefs.GetInt("DEFextra"); set => SlotPrefs.SetInt("DEFextra", value); }

    /// <summary>
    /// Haircut and helmet bonuses have entries apart from HPSkill, ATKSkill and DEFSkill, which
    /// lets them outlast the run when those are deleted.
    /// </summary>
    public static int HPSkillHaircut { get => SlotPrefs.GetInt("HPSkillHaircut"); set => SlotPrefs.SetInt("HPSkillHaircut", value); }
    public static int ATKSkillHaircut { get => SlotPrefs.GetInt("ATKSkillHaircut"); set => SlotPrefs.SetInt("ATKSkillHaircut", value); }
    public static int DEFSkillHaircut { get => SlotPrefs.GetInt("DEFSkillHaircut"); set => SlotPrefs.SetInt("DEFSkillHaircut", value); }
    public static int HPSkillHelmet { get => SlotPrefs.GetInt("HPSkillHelmet"); set => SlotPrefs.SetInt("HPSkillHelmet", value); }
    public static int ATKSkillHelmet { get => SlotPrefs.GetInt("ATKSkillHelmet"); set => SlotPrefs.SetInt("ATKSkillHelmet", value); }
    public static int DEFSkillHelmet { get => SlotPrefs.GetInt("DEFSkillHelmet"); set => SlotPrefs.SetInt("DEFSkillHelmet", value); }

    public static int CritHelmet { get => SlotPrefs.GetInt("CritHelmet"); set => SlotPrefs.SetInt("CritHelmet", value); }
    public static int RegenHelmet { get => SlotPrefs.GetInt("RegenHelmet"); set => SlotPrefs.SetInt("RegenHelmet", value); }
    public static int LeechHelmet { get => SlotPrefs.GetInt("LeechHelmet"); set => SlotPrefs.SetInt("LeechHelmet", value); }
    public static int BurnHelmet { get => SlotPrefs.GetInt("BurnHelmet"); set => SlotPrefs.SetInt("BurnHelmet", value); }
    public static int ArrowHelmet { get => SlotPrefs.GetInt("ArrowHelmet"); set => SlotPrefs.SetInt("ArrowHelmet", value); }

    /// <summary>
    /// Looks belong to the slot and not to the run: none of the haircut and helmet entries is
    /// deleted by ResetForPrestige.
    /// </summary>
    public static int Haircut { get => SlotPrefs.GetInt("Haircut"); set => SlotPrefs.SetInt("Haircut", value); }
    public static int HaircutNumber { get => SlotPrefs.GetInt("HaircutNumber"); set => SlotPrefs.SetInt("HaircutNumber", value); }
    public static int HaircutStateNumber
    {
        get => SlotPrefs.GetInt("HaircutStateNumber");
        set => SlotPrefs.SetInt("HaircutStateNumber", value);
    }
    public static int HelmetUnlocked { get => SlotPrefs.GetInt("HelmetUnlocked"); set => SlotPrefs.SetInt("HelmetUnlocked", value); }
    public static int HelmetActive { get => SlotPrefs.GetInt("HelmetActive"); set => SlotPrefs.SetInt("HelmetActive", value); }

    /// <summary>
    /// Parts of the stats that last for one run; a rebirth deletes them together with Crit, Regen,
    /// Leech, Burn and Arrow.
    /// </summary>
    public static int HPSkill { get => SlotPrefs.GetInt("HPSkill"); set => SlotPrefs.SetInt("HPSkill", value); }
    public static int ATKSkill { get => SlotPrefs.GetInt("ATKSkill"); set => SlotPrefs.SetInt("ATKSkill", value); }
    public static int DEFSkill { get => SlotPrefs.GetInt("DEFSkill"); set => SlotPrefs.SetInt("DEFSkill", value); }
    public static int XPSkill { get => SlotPrefs.GetInt("XPSkill"); set => SlotPrefs.SetInt("XPSkill", value); }

    public static int Crit { get => SlotPrefs.GetInt("Crit"); set => SlotPrefs.SetInt("Crit", value); }
    public static int Regen { get => SlotPrefs.GetInt("Regen"); set => SlotPrefs.SetInt("Regen", value); }
    public static int Leech { get => SlotPrefs.GetInt("Leech"); set => SlotPrefs.SetInt("Leech", value); }
    public static int Burn { get => SlotPrefs.GetInt("Burn"); set => SlotPrefs.SetInt("Burn", value); }
    public static int Arrow { get => SlotPrefs.GetInt("Arrow"); set => SlotPrefs.SetInt("Arrow", value); }
    /// <summary>
    /// A slot entry that ends with the run, in contrast to ArrowIAP, which is kept for the whole
    /// device.
    /// </summary>
    public static int ArrowExtra { get => SlotPrefs.GetInt("ArrowExtra"); set => SlotPrefs.SetInt("ArrowExtra", value); }

    public static int Frozen { get => SlotPrefs.GetInt("Frozen"); set => SlotPrefs.SetInt("Frozen", value); }
    public static int Invincibles { get => SlotPrefs.GetInt("Invincibles"); set => SlotPrefs.SetInt("Invincibles", value); }

    /// <summary>
    /// The skill point entries are all deleted at a rebirth, so counting starts again with each
    /// run.
    /// </summary>
    public static int SkillPointsUnlocked
    {
        get => SlotPrefs.GetInt("SkillPointsUnlocked");
        set => SlotPrefs.SetInt("SkillPointsUnlocked", value);
    }
    public static int SkillPointKillCount
    {
        get => SlotPrefs.GetInt("SkillPointKillCount");
        set => SlotPrefs.SetInt("SkillPointKillCount", value);
    }
    public static int SkillPointKillIndex
    {
        get => SlotPrefs.GetInt("SkillPointKillIndex");
        set => SlotPrefs.SetInt("SkillPointKillIndex", value);
    }
    public static int SkillPointKillPending
    {
        get => SlotPrefs.GetInt("SkillPointKillPending");
        set => SlotPrefs.SetInt("SkillPointKillPending", value);
    }

    /// <summary>
    /// Text, and stored apart from the number in HelmetActive; setting one does not change the
    /// other.
    /// </summary>
    public static string Helmet { get => SlotPrefs.GetString("Helmet"); set => SlotPrefs.SetString("Helmet", value); }

    /// <summary>
    /// These coefficients stay after a rebirth, while the whole-number extras for HP, ATK and DEF
    /// are deleted.
    /// </summary>
    public static float HPExtraCoef { get => SlotPrefs.GetFloat("HPextraCoef"); set => SlotPrefs.SetFloat("HPextraCoef", value); }
    public static float ATKExtraCoef { get => SlotPrefs.GetFloat("ATKextraCoef"); set => SlotPrefs.SetFloat("ATKextraCoef", value); }
    public static float DEFExtraCoef { get => SlotPrefs.GetFloat("DEFextraCoef"); set => SlotPrefs.SetFloat("DEFextraCoef", value); }
    public static float CritExtraCoef { get => SlotPrefs.GetFloat("CritExtraCoef"); set => SlotPrefs.SetFloat("CritExtraCoef", value); }
    public static float RegenExtraCoef { get => SlotPrefs.GetFloat("RegenExtraCoef"); set => SlotPrefs.SetFloat("RegenExtraCoef", value); }
    public static float LeechExtraCoef { get => SlotPrefs.GetFloat("LeechExtraCoef"); set => SlotPrefs.SetFloat("LeechExtraCoef", value); }
    public static float BurnExtraCoef { get => SlotPrefs.GetFloat("BurnExtraCoef"); set => SlotPrefs.SetFloat("BurnExtraCoef", value); }

    /// <summary>
    /// Reads 2 seconds while no entry is stored, which is also the case after a rebirth has deleted
    /// it. A negative value is stored as 0, and a stored 0 is not replaced by the default: setting
    /// -1.5 gives 0 on the next read, not 2.
    /// </summary>
    public static float FrozenDurationSeconds
    {
        get => SlotPrefs.GetFloat("FrozenDurationSeconds", 2);
        set => SlotPrefs.SetFloat("FrozenDurationSeconds", Math.Max(0, value));
    }

    /// <summary>
    /// Follows the same rules as FrozenDurationSeconds, with an entry of its own.
    /// </summary>
    public static float InvincibleDurationSeconds
    {
        get => SlotPrefs.GetFloat("InvincibleDurationSeconds", 2);
        set => SlotPrefs.SetFloat("InvincibleDurationSeconds", Math.Max(0, value));
    }

    // Old saves hold other numbers than 1 for a learned skill.
    public static bool GetSkill(int index) => SlotPrefs.GetInt(SlotPrefs.Join("skill_", index)) != 0;
    /// <summary>
    /// Must build the key just as GetSkill does, from "skill_" and the index, or a learned skill
    /// would not be found again.
    /// </summary>
    public static void SetSkill(int index, bool learned) => SlotPrefs.SetFlag(SlotPrefs.Join("skill_", index), learned);

    /// <summary>Entries that remember how much of a stat came from the skills of old saves.</summary>
    internal static readonly IReadOnlyList<string> LegacySkillContributions =
        [.. new[] { "Crit", "Regen", "Leech", "Burn", "Arrow", "Frozen", "Invincibles" }.Select(stat => "LegacySkillContribution_" + stat)];

    // Totals that the glamour collection and the skills work out anew after each change; never stored.
    public static int GlamourHPFlat, GlamourATKFlat, GlamourDEFFlat, GlamourArrowFlat;
    /// <summary>
    /// Being static, these keep the numbers of the previous hero after a change of slot until they
    /// are worked out again. ResetRuntimeCaches does not touch them.
    /// </summary>
    public static float GlamourHPPercent, GlamourATKPercent, GlamourDEFPercent, GlamourCritPercent;
    public static float GlamourRegenPercent, GlamourLeechPercent, GlamourBurnPercent, GlamourGoldFindPercent;
    /// <summary>
    /// Comes from the skills and not from the glamour collection, yet ResetTotals clears it along
    /// with the rest, so both sources have to be counted again afterwards.
    /// </summary>
    public static float SkillV2CritPercent;

    /// <summary>
    /// Clears memory only; no stored entry changes. A recount that adds to the fields has to start
    /// from zero, since a bonus of 10 added a second time would otherwise show as 20.
    /// </summary>
    internal static void ResetTotals()
    {
        // A total added to the fields above needs a place in these assignments too, or it would
        // carry its old value into the next recount.
        GlamourHPFlat = GlamourATKFlat = GlamourDEFFlat = GlamourArrowFlat = 0;
        GlamourHPPercent = GlamourATKPercent = GlamourDEFPercent = GlamourCritPercent = SkillV2CritPercent = 0;
        GlamourRegenPercent = GlamourLeechPercent = GlamourBurnPercent = GlamourGoldFindPercent = 0;
    }
}
