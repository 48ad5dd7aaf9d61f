/*
 * Checks the rebirth of a hero and what is kept across it: perks, their currency and the gates
 * discovered. ResetForPrestige clears the run of the active slot and leaves lasting progress and
 * other slots alone. Perks are stored for each slot, and a document that all slots once shared
 * goes to the first slot that reads it. Logic works on the slot in progressSlot, so a test that
 * switches it reads other keys from then on.
 */
namespace Dunmere.Tests;

public sealed class PrestigeTests : StateTest
{
    [Theory]
    [InlineData(30, 50, 14)]
    [InlineData(10, 5, 0)]
    [InlineData(30, 0, 0)]
    [InlineData(100, 80, 49)]
    public void A_new_run_starts_at_a_share_of_the_stage_reached(int reached, int percent, int stage)
    {
        // Half of 30 is 15, which gives 14 after one is taken off. 80 percent of 100 would give
        // 79, but a limit holds it at 49. 5 percent of 10 and 0 percent end at 0 instead of below
        // it.
        Stored(("LevelItemAvailable", reached), ("PrestigeStartStagePercent", percent));
        Logic.ResetForPrestige(true);
        Assert.Equal((stage, stage, reached, 1),
            (Logic.LevelItemActive, Logic.LevelItemAvailable, Logic.MaxStageReached, Logic.PrestigeLevel));
    }

    [Fact]
    public void A_rebirth_resets_the_run_and_keeps_the_rest()
    {
        const string slot = "new";
        Stored(("progress", slot), (slot + "Coins", 500), (slot + "Level", 40), (slot + "HP", 900), (slot + "SkillPoints", 3),
            (slot + "skill_39", 1), (slot + "ChestCount", 2), (slot + "Chest_1", 5), (slot + "ChestJson", "{}"), (slot + "BowIconIndex", 4),
            (slot + "ElementalChest_ice", 1), (slot + "wallsNumber10", 3), (slot + "enemyHidden19RandomValue", 2),
            (slot + "GlamourJson", "{}"),
            (slot + "FoundQuests", 1), ("Level", 12),
            (slot + "SkillV2State",
                """{"schemaVersion":2,"skills":[{"id":"a","level":2,"unlockedInRun":true,"activeInRun":true},{"id":"b","level":0}]}"""));
        // Chests of this kind have free names, so their keys are listed in the slot; both the
        // chest and the list must be gone afterwards.
        Logic.AddElementalChestKey(slot + "ElementalChest_ice");
        Logic.SetTimer("doubleHP_active", 5);

        // With false the run is reset but PrestigeLevel stays 0; the tests that pass true expect
        // 1.
        Logic.ResetForPrestige(false);

        Assert.Equal((500, 1, 25, 0, -1, 0),
            (Logic.Coins, Logic.Level, Logic.HP, Logic.SkillPoints, Logic.BowIconIndex, Logic.PrestigeLevel));
        // The level 12 belongs to the default slot, which a rebirth of "new" must not touch.
        Assert.Equal((8, 12, true, true), (Logic.GetNextXP(false), Logic.LogLevel(""), Logic.FoundQuests, Logic.HasGlamourJson()));
        string[] gone =
        [
            "skill_39", "Chest_1", "ChestJson", "ElementalChest_ice", "ElementalChestKeys", "wallsNumber10",
            "enemyHidden19RandomValue", "doubleHP_active",
        ];
        Assert.All(gone, name => Assert.False(Prefs.Has(slot + name), name));
        // Skill a keeps its level 2 and loses its two marks of the run; b, at level 0, is dropped.
        Assert.Equal("""{"skills":[{"id":"a","level":2,"unlockedInRun":false,"activeInRun":false}]}""",
            Prefs.GetString(slot + "SkillV2State"));
        // The reset has to save the store itself, so that a game closed right afterwards does not
        // return to the old run.
        Assert.True(Prefs.Store.Saves > 0);
    }

    [Fact]
    public void Damaged_documents_do_not_stop_a_rebirth()
    {
        // Three documents, each broken in its own way: cut off, no JSON, and a list where an
        // object belongs. Each costs one warning, and the rebirth still runs to its end.
        Stored(("Level", 40), ("SkillV2State", "{\"skills\":["), ("ElementalChestKeys", "x"), ("PrestigePerkSave_slot_default", "[]"));
        Logic.ResetForPrestige(true);
        Assert.Equal((1, 25, 1, 0), (Logic.Level, Logic.HP, Logic.PrestigeLevel, Logic.GetPrestigePerkLevel("greed")));
        Assert.Equal(3, Lines.Count(line => line.Level == LogLevel.Warning));
    }

    [Fact]
    public void The_first_slot_to_ask_takes_over_the_perks_that_all_slots_shared()
    {
        const string shared = """{"currency":12,"perks":[{"id":"greed","level":2},null,{"id":"rush","level":-4}]}""";
        Stored(("PrestigePerkSave", shared), ("progress", "new"));
        Assert.True(Logic.HasPrestigePerkSave());
        // Asking whether perks exist must not move them; the first read of a level does that.
        Assert.False(Prefs.Has("PrestigePerkSave_slot_new"));

        Assert.Equal((2, 0), (Logic.GetPrestigePerkLevel("greed"), Logic.GetPrestigePerkLevel("rush")));
        // The text is taken over unchanged, with its null and its -4, and the name of the slot is
        // noted. This is why "new2" finds nothing below.
        Assert.Equal((shared, "new"),
            (Prefs.GetString("PrestigePerkSave_slot_new"), Prefs.GetString("PrestigePerkSaveLegacyMigratedSlot")));
        Logic.progressSlot = "new2";
        Assert.Equal(0, Logic.GetPrestigePerkLevel("greed"));

        Logic.progressSlot = "new";
        Logic.SetPrestigePerkLevelAndCurrency("greed", 3, 7);
        Assert.False(Prefs.Has("PrestigePerkSave"));
        // Writing tidies the document: the null is gone and -4 has become 0. The shared document
        // is removed as well.
        Assert.Equal("""{"currency":7,"perks":[{"id":"greed","level":3},{"id":"rush","level":0}]}""",
            Prefs.GetString("PrestigePerkSave_slot_new"));
        // Replaces the text behind the levels read before, so a remembered 3 must not answer the
        // next question.
        Logic.SetPrestigePerkSaveRawForSlot("new", """{"perks":[{"id":"greed","level":9}]}""");
        Assert.Equal(9, Logic.GetPrestigePerkLevel("greed"));
    }

    [Theory]
    [InlineData("PrestigePerkSave::default", true, "")]
    [InlineData("PrestigePerkSave::new2", true, "new2")]
    [InlineData("PrestigePerkSave::", true, "")]
    [InlineData("PrestigePerkSave::new3", false, "")]
    [InlineData("prestigePerkSave::new", false, "")]
    [InlineData(null, false, "")]
    public void Perks_travel_under_the_name_of_their_slot(string? key, bool known, string slot)
    {
        // The prefix must match in case. A missing slot name counts as the default slot, while
        // new3 is unknown. On failure the parsed slot is empty, so the returned value has to be
        // checked first.
        Assert.Equal(known, Logic.TryParsePrestigePerkCloudEntryKey(key, out var parsed));
        Assert.Equal(slot, parsed);
    }

    [Fact]
    public void Gates_of_two_copies_are_joined()
    {
        Logic.MarkPrestigeGateDiscovered("a");
        Logic.MarkPrestigeGateDiscovered("b");
        // The answer tells whether a gate was added: c is new, b is known and the blank name is
        // skipped. Known gates or a damaged text give false and leave the list as it is.
        Assert.True(Logic.MergePrestigeGateDiscoveries("", """{"keys":["b","c",""]}"""));
        Assert.False(Logic.MergePrestigeGateDiscoveries("", """{"keys":["c"]}"""));
        Assert.False(Logic.MergePrestigeGateDiscoveries("", "damaged"));
        Assert.Equal("""{"keys":["a","b","c"]}""", Prefs.GetString("PrestigeGateDiscoveries"));
        Assert.True(Logic.IsPrestigeGateDiscovered("c"));
    }
}
