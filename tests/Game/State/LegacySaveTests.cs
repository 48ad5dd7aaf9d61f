/*
 * Checks the old text form of a save, which Logic.ConvertToString writes and Logic.ConvertToData
 * reads. The text has a head with the active slot and then three slots, divided by "@", and fields
 * divided by "|". ShouldLoadData tells whether a text is ahead of the store. Fields are found by
 * position, so a changed order would put values under wrong names.
 */
namespace Dunmere.Tests;

public sealed class LegacySaveTests : StateTest
{
    /// <summary>A text whose first slot has the given fields changed.</summary>
    private static string Text(string active = "", params (int Field, string Value)[] changes)
    {
        // Part 0 is the head, which is replaced by the given active slot; parts 1 to 3 are the
        // slots, and the changes go into part 1.
        var parts = Logic.ConvertToString().Split('@');
        var fields = parts[1].Split('|');
        foreach (var (field, value) in changes) fields[field] = value;
        return $"{active}|@{string.Join('|', fields)}@{parts[2]}@{parts[3]}";
    }

    [Fact]
    public void The_board_of_an_old_text_is_not_cleared_by_the_scene_that_it_replaces()
    {
        Stored(("ChestCount", 2), ("Chest_0", 7), ("Chest_1", 8));
        ResetGuard.IsResetting = true;
        // While a reset is running, saving the board must leave the old entries alone, or the 7
        // and 8 would give way to the coins.
        Logic.SaveChestItems([Coins(5)]);
        Assert.Equal([7, 8], Logic.GetChest());
    }

    [Fact]
    public void An_empty_store_makes_a_whole_text_that_is_not_ahead_of_it()
    {
        var text = Logic.ConvertToString();
        // The head "slot|" splits into 2 fields and each slot into 269, even when nothing is
        // stored.
        Assert.Equal([2, 269, 269, 269], text.Split('@').Select(part => part.Split('|').Length));
        // A text equal to its store is not ahead. Another active slot is enough to load it, and so
        // is a 1 in field 94.
        Assert.False(Logic.ShouldLoadData(text));
        Assert.True(Logic.ShouldLoadData(Text("new")));
        Assert.True(Logic.ShouldLoadData(Text("", (94, "1"))));
    }

    [Fact]
    public void A_text_brings_back_what_it_was_made_of()
    {
        Stored(("progress", "new"), ("newCoins", -5), ("newChestCount", 2), ("newChest_1", 11000001), ("newday30reward", "x"),
            ("newarenaCycleTier", 4), ("new2SwordID", "s7"), ("Step", 3), ("newPriceResurrectCurrent", 7));
        var text = Logic.ConvertToString();
        Prefs.Store = new PreferenceStore();
        // Leftovers in the new store that the old one lacked. Loading has to clear them, or they
        // would mix with the loaded progress.
        Stored(("newSkillV2State", "{}"), ("newGlamourJson", "{}"), ("newLegacySkillContribution_Crit", 0), ("newSkillPointKillIndex", 9));

        Logic.ConvertToData(text);
        // The slot prefix is part of each key: the coins belong to "new", the sword to "new2", and
        // Step to the slot without a prefix.
        Assert.Equal(("new", -5, 11000001, 4, 7),
            (Logic.progressSlot, Logic.Coins, Logic.GetChest()[1], Logic.ArenaCycleTier, Logic.PriceResurrectCurrent));
        Assert.Equal(("x", "s7", 3), (Prefs.GetString("newday30reward"), Prefs.GetString("new2SwordID"), Prefs.GetInt("Step")));
        Assert.Equal((false, false, false, 0),
            (Prefs.Has("newSkillV2State"), Logic.HasGlamourJson(), Prefs.Has("newLegacySkillContribution_Crit"),
                Logic.SkillPointKillIndex));
    }

    [Fact]
    public void A_short_slot_ends_after_its_number_of_chests()
    {
        Stored(("arenaNumber", 5));
        var parts = Text("", (84, "5"), (98, "7"), (164, "armor")).Split('@');
        // Keeps the first 168 of the 269 fields. The changed fields 98 and 164 lie before the cut
        // and must arrive as the price 7 and the armor.
        Logic.ConvertToData($"{parts[0]}@{string.Join('|', parts[1].Split('|').Take(168))}@{parts[2]}@{parts[3]}");
        Assert.Equal((7, "armor", 5), (Logic.PriceResurrectCurrent, Logic.ArmorID, Logic.ArenaNumber));
    }

    /// <summary>
    /// A blank field, a letter in place of a number, slots with too few fields, no text at all, and
    /// a text cut off at its end.
    /// </summary>
    public static TheoryData<string> Damaged =>
        [Text("new2", (150, "")), Text("new2", (204, "x")), "new2|@1|2|@", "", Text("new2")[..^450]];

    [Theory]
    [MemberData(nameof(Damaged))]
    public void A_damaged_text_changes_nothing(string text)
    {
        Stored(("Coins", 5), ("SkillV2State", "{}"));
        Assert.Throws<FormatException>(() => Logic.ConvertToData(text));
        // Just the two stored entries remain, so the whole text must be checked before the first
        // value is written.
        Assert.Equal((2, ""), (Prefs.Store.Entries.Count, Logic.progressSlot));
    }
}
