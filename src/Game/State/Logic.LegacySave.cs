/*
 * Writes the slots into one text, tells whether such a text is further along than the stored
 * slots, and reads it back into the preferences. Fields carry no names, so the order given by
 * LegacyFieldNames is the format, and writing and reading both walk it. The number of chests
 * inside a slot decides where its last fields lie. ConvertToData reads everything before it stores
 * anything, and then clears what was derived from the replaced entries, so that it does not
 * outlive them.
 */
using System.Text;
using static Dunmere.SaveState.SlotState;

namespace Dunmere;

/// <summary>
/// Whole saves as one line of text, the way cloud copies once were: the active slot and "|", then for each slot "@" and its
/// fields, each followed by "|". Some names come twice; the later field counts.
/// </summary>
public static partial class Logic
{
    /// <summary>
    /// Positions counted from 0 within a slot's fields. They must follow every change to
    /// LegacyFields: the five groups at its start take 0 to 78, PriceSkillCurrent is 79 and Step is
    /// 94. ChestCount is the last name, at 167, so chest i lies at 168 + i.
    /// </summary>
    private const int StepField = 94;
    private const int ChestCountField = 167;

    /// <summary>The fields up to the number of chests. That many chests follow, and then the rest.</summary>
    private static readonly string[] LegacyFields =
    [
        "SlotActivated", .. Numbered("tutorial_{0}", 18), .. Numbered("tutorialHand_{0}", 10),
        .. Numbered("tutorialHandAfter_{0}", 10), .. Numbered("skill_{0}", 40), "PriceSkillCurrent",
        "PriceLevelCurrent", "PriceChestCurrent", "PriceDamageCurrent", "PriceHPCurrent", "PriceResurrectCurrent",
        "PriceMagicCurrent", "GameOver", "FirstTime", "Helmet", "TimeSeconds", "Boosters", "CoinsActive",
        "DoubleDamageCount", "DoubleHPCount", "Step", "DailyReward", "PriceHaircutCurrent", "PriceHelmetCurrent",
        "PriceResurrectCurrent", "XParrOld", "MAgicarrOld", "MAgicarrOldPoint", "HelmetActive", "LevelItemActive",
        "FoundBow", "LevelItemAvailable", "XParrN", "DEFarrN", "ATKarrN", "Level", "HParrN", "MagicarrN",
        "MagicPointarrN", "XP", "Killed", "CreateLoot", "Magic", "MagicPot", "HP", "ATK", "DEF", "HPMagic", "ATKMagic",
        "DEFMagic", "HPextra", "ATKextra", "DEFextra", "Slot1", "Slot2", "Slot3", "Slot4", "Coins", "Haircut",
        "HelmetUnlocked", "HaircutNumber", "HaircutStateNumber", "HPSkillHaircut", "ATKSkillHaircut", "DEFSkillHaircut",
        "HPSkillHelmet", "ATKSkillHelmet", "DEFSkillHelmet", "CritHelmet", "RegenHelmet", "LeechHelmet", "LeechHelmet",
        "BurnHelmet", "ArrowHelmet", "HPSkill", "ATKSkill", "DEFSkill", "XPSkill", "Crit", "Regen", "Leech", "Burn",
        "Arrow", "ArrowExtra", "Frozen", "Invincibles", "Bow", "SkillPointsUnlocked", "SkillPoints", "SkillPointsTotal",
        "ArmorID", "SwordID", "ShieldID", "ChestCount",
    ];

    /// <summary>
    /// These have no fixed positions: with 3 chests the first of them lies at 171, with none at
    /// 168.
    /// </summary>
    private static readonly string[] LegacyFieldsAfterChests =
    [
        "levelUp_timerFirstTime", "getSkill_timerFirstTime", "getChest_timerFirstTime", "doubleDamage_timerFirstTime",
        "doubleHP_timerFirstTime", .. DayRewardKeys, "DailyReward", "arenaNumber", "atkArena", "hpArena", "defArena",
        "FoundComode", "FoundDungeon", "FoundBowFirstTime", "NewArena", .. ArenaKeys, "arenaGamePlays", "arenaCycleTier",
    ];

    /// <summary>
    /// Fields kept as text; the others must be whole numbers. A text field missing here would be
    /// written as a number and would fail on reading when it holds words.
    /// </summary>
    private static readonly HashSet<string> LegacyTexts = ["Helmet", "ArmorID", "SwordID", "ShieldID", .. DayRewardKeys];

    public static string ConvertToString()
    {
        var text = new StringBuilder(progressSlot).Append('|');
        foreach (var slot in KnownProgressSlots)
        {
            text.Append('@');
            // ListLength runs before the fields are written and sets an impossible count to 0, so
            // the ChestCount in the text agrees with the chests that follow it.
            foreach (var name in LegacyFieldNames(ListLength(slot + "ChestCount")))
            {
                if (LegacyTexts.Contains(name)) text.Append(Prefs.GetString(slot + name));
                else text.Append(CultureInfo.InvariantCulture, $"{Prefs.GetInt(slot + name)}");
                text.Append('|');
            }
        }
        return text.ToString();
    }

    /// <summary>Whether a text was saved with another active slot or has come further in any of them.</summary>
    /// <param name="s">The text.</param>
    /// <param name="ahead">Gets the slots that have come further.</param>
    public static bool ShouldLoadData(string s, HashSet<string>? ahead = null)
    {
        // A set given by the caller is added to, not emptied, and what it already holds counts in
        // the result.
        ahead ??= [];
        var (active, slots) = SplitLegacy(s);
        foreach (var (prefix, fields) in KnownProgressSlots.Zip(slots))
        {
            // The number is thrown away; reading it makes a text that is damaged or cut off before
            // the chests fail here, even when its Step can be read.
            _ = LegacyNumber(fields, ChestCountField);
            // Only a larger Step counts: 15 against a stored 12 is ahead, 12 against 12 is not.
            if (Prefs.GetInt(prefix + "Step") < LegacyNumber(fields, StepField)) ahead.Add(prefix);
        }
        return ahead.Count > 0 || active != progressSlot;
    }

    /// <summary>Takes over a text, whole or only some of its heroes. A damaged one is an error and changes nothing.</summary>
    public static void ConvertToData(string s, IReadOnlyCollection<string>? heroes = null)
    {
        heroes ??= KnownProgressSlots;
        var (active, slots) = SplitLegacy(s);
        // ToList forces the reading of the chosen slots now. Left lazy, a bad field in the second
        // slot would throw after the first had been stored.
        var entries = KnownProgressSlots.Zip(slots).Where(slot => heroes.Contains(slot.First))
            .SelectMany(slot => ReadLegacySlot(slot.First, slot.Second)).ToList();

        // The active slot is taken over even when only some heroes are.
        progressSlot = active;
        // Entries are stored in field order, which is what lets the later of two equal names win.
        foreach (var (key, value) in entries) Prefs.Store.Set(key, value);
        foreach (var slot in heroes) RestartMigrations(slot);
    }

    /// <summary>
    /// Names come one at a time, so a reader can stop early.
    /// </summary>
    private static IEnumerable<string> LegacyFieldNames(int chests)
    {
        foreach (var name in LegacyFields) yield return name;
        for (var i = 0; i < chests; i++) yield return "Chest_" + i;
        foreach (var name in LegacyFieldsAfterChests) yield return name;
    }

    /// <summary>
    /// The piece before the first "@" names the active slot, so one piece more than there are slots
    /// is needed. Further pieces are ignored.
    /// </summary>
    private static (string Active, string[][] Slots) SplitLegacy(string s)
    {
        var parts = s.Split('@');
        if (parts.Length <= KnownProgressSlots.Count)
            throw new FormatException($"The save text has {parts.Length - 1} slots instead of {KnownProgressSlots.Count}.");
        return (parts[0].Split('|')[0], [.. parts.Skip(1).Take(KnownProgressSlots.Count).Select(part => part.Split('|'))]);
    }

    private static List<(string Key, Preference Value)> ReadLegacySlot(string prefix, string[] fields)
    {
        var entries = new List<(string, Preference)>(fields.Length);
        // The chest count has to be known before the names can be listed. Take stops at the end of
        // the fields, so an oversized count cannot run on past them; a negative one gives no
        // chests.
        foreach (var name in LegacyFieldNames(LegacyNumber(fields, ChestCountField)).Take(fields.Length))
        {
            // One entry is added for each name, so the count so far is also the position of the
            // current field.
            var position = entries.Count;
            entries.Add((prefix + name, LegacyTexts.Contains(name)
                ? Preference.Of(fields[position])
                : Preference.Of(LegacyNumber(fields, position))));
        }
        return entries;
    }

    /// <summary>
    /// A missing position, an empty field and a number too large for an int all end in the same
    /// exception.
    /// </summary>
    private static int LegacyNumber(string[] fields, int position) =>
        position < fields.Length && int.TryParse(fields[position], CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"The save text has no number in field {position}.");

    /// <summary>What newer versions keep as documents is built again from the entries of the text.</summary>
    private static void RestartMigrations(string slot)
    {
        // This reads the total that the text has just brought, so it must run after the entries
        // are stored.
        Prefs.SetInt(slot + "SkillPointKillIndex", Math.Max(0, Prefs.GetInt(slot + "SkillPointsTotal")));
        Prefs.SetFloat(slot + "SkillPointKillCarry", 0);
        foreach (var name in (ReadOnlySpan<string>)[
            "SkillPointKillCount", "SkillPointKillPending", "SkillPointRewardPending",
            "SkillSchemaVersion", "migratedChestJson", "migratedEquippedJson", "GlamourLegacyMigrated"])
            Prefs.SetInt(slot + name, 0);
        // If these stayed, the replaced hero's items and skills would lie beside the entries of
        // the new one.
        foreach (var name in (IEnumerable<string>)[
            "SkillV2State", "SkillV2LegacyRuntimeCleanupDone", "ChestJson", "EquippedJson", "GlamourJson",
            "FoundFeaturesMigrated", "FoundBooster_1", "FoundBooster_2", "FoundBooster_3", "FoundBooster_4", "FoundBooster_5",
            .. LegacySkillContributions])
            Prefs.Delete(slot + name);
    }
}
