/*
 * Reads the stored values of whichever slot the caller names, without making that slot active.
 * Each reader joins the given prefix to an entry name and asks Prefs directly, where the
 * properties for the hero in play go through SlotPrefs and the active slot. Entry names must
 * therefore match those used by the properties, or a card would show something other than what the
 * game stores. SetSlotActivated is the one member that writes.
 */
namespace Dunmere;

/// <summary>Readers of any slot, for the cards that show all three at once.</summary>
public static partial class Logic
{
    /// <summary>
    /// The prefix is one of KnownProgressSlots, where the empty string stands for the first slot.
    /// It is passed on as given, without GetNormalizedProgressSlot, so an unknown prefix is not
    /// turned into the first slot here.
    /// </summary>
    public static int LogTime(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "TimeSeconds"));
    public static int LogStep(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "Step"));
    /// <summary>
    /// Right after a rebirth this is the stage from RestartStage, not the furthest stage of the run
    /// before.
    /// </summary>
    public static int LogLevelItemAvailable(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "LevelItemAvailable"));
    public static int LogLevel(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "Level"));
    public static int LogKilled(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "Killed"));
    /// <summary>
    /// The stored base value alone. Magic, extra, skill and helmet parts have readers of their own,
    /// and nothing here adds them up.
    /// </summary>
    public static int LogHP(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "HP"));
    public static int LogATK(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "ATK"));
    public static int LogDEF(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "DEF"));
    public static int LogHPMagic(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "HPMagic"));
    public static int LogATKMagic(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "ATKMagic"));
    public static int LogDEFMagic(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "DEFMagic"));
    /// <summary>
    /// The entry is spelled "HPextra" with a small e, unlike the method; the same holds for the
    /// attack and defence entries.
    /// </summary>
    public static int LogHPExtra(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "HPextra"));
    public static int LogATKExtra(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "ATKextra"));
    public static int LogDEFExtra(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "DEFextra"));
    public static int LogHelmetUnlocked(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "HelmetUnlocked"));
    /// <summary>
    /// The haircut and helmet parts are not among the entries that a rebirth deletes, so a card
    /// goes on showing them in the next run.
    /// </summary>
    public static int LogHPSkillHaircut(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "HPSkillHaircut"));
    public static int LogATKSkillHaircut(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "ATKSkillHaircut"));
    public static int LogDEFSkillHaircut(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "DEFSkillHaircut"));
    public static int LogHPSkillHelmet(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "HPSkillHelmet"));
    public static int LogATKSkillHelmet(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "ATKSkillHelmet"));
    public static int LogDEFSkillHelmet(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "DEFSkillHelmet"));
    public static int LogCritHelmet(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "CritHelmet"));
    public static int LogRegenHelmet(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "RegenHelmet"));
    public static int LogLeechHelmet(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "LeechHelmet"));
    public static int LogBurnHelmet(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "BurnHelmet"));
    public static int LogArrowHelmet(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "ArrowHelmet"));
    /// <summary>
    /// From here to the skill point total, the entries are deleted by ResetForPrestige, so these
    /// readers show the current run only.
    /// </summary>
    public static int LogHPSkill(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "HPSkill"));
    public static int LogATKSkill(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "ATKSkill"));
    public static int LogDEFSkill(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "DEFSkill"));
    public static int LogCrit(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "Crit"));
    public static int LogRegen(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "Regen"));
    public static int LogLeech(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "Leech"));
    public static int LogBurn(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "Burn"));
    public static int LogArrow(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "Arrow"));
    public static int LogSkillPointsTotal(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "SkillPointsTotal"));

    /// <summary>
    /// The coefficients are floats and must be read with GetFloat, as they are stored with
    /// SetFloat. They outlive a rebirth, although the whole-number extras of HP, ATK and DEF do
    /// not.
    /// </summary>
    public static float LogHPExtraCoef(string prefix) => Prefs.GetFloat(SlotPrefs.Join(prefix, "HPextraCoef"));
    public static float LogATKExtraCoef(string prefix) => Prefs.GetFloat(SlotPrefs.Join(prefix, "ATKextraCoef"));
    public static float LogDEFExtraCoef(string prefix) => Prefs.GetFloat(SlotPrefs.Join(prefix, "DEFextraCoef"));
    public static float LogCritExtraCoef(string prefix) => Prefs.GetFloat(SlotPrefs.Join(prefix, "CritExtraCoef"));
    public static float LogRegenExtraCoef(string prefix) => Prefs.GetFloat(SlotPrefs.Join(prefix, "RegenExtraCoef"));
    public static float LogLeechExtraCoef(string prefix) => Prefs.GetFloat(SlotPrefs.Join(prefix, "LeechExtraCoef"));
    public static float LogBurnExtraCoef(string prefix) => Prefs.GetFloat(SlotPrefs.Join(prefix, "BurnExtraCoef"));

    /// <summary>
    /// Only a stored 1 counts as true; a 2 would read as false, unlike in GetSkill, which takes any
    /// number but 0.
    /// </summary>
    public static bool LogGameOver(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "GameOver")) == 1;
    /// <summary>
    /// Pairs with SetSlotActivated, which stores 1 or 0 under the same joined key.
    /// </summary>
    public static bool LogSlotActivated(string prefix) => Prefs.GetInt(SlotPrefs.Join(prefix, "SlotActivated")) == 1;

    /// <summary>Marks a slot as started, when the player opens its card.</summary>
    public static void SetSlotActivated(string prefix, bool value) =>
        SetGlobalFlag(SlotPrefs.Join(prefix, "SlotActivated"), value);
}
