/*
 * Checks SaveState, the form in which three slots are captured, written as JSON, compared and
 * applied to preferences again. Copy builds small states by hand for the comparing and applying
 * tests, while the capture test fills the real preferences and sends them through text into an
 * empty store. The slot indexes 0, 1 and 2 stand for the key prefixes "", "new" and "new2".
 */
namespace Dunmere.Tests;

public sealed class SaveStateTests : StateTest
{
    /// <summary>
    /// The slot is an index from 0 to 2. Entries that aren't given are absent from the state, not
    /// stored as 0.
    /// </summary>
    private static SaveState Copy(params (int Slot, string Key, int Value)[] entries)
    {
        var state = new SaveState { slots = [new(), new(), new()] };
        foreach (var (slot, key, value) in entries) state.slots[slot]!.AddInt(key, value);
        return state;
    }

    [Fact]
    public void A_capture_brings_back_every_entry_on_another_device()
    {
        Logic.progressSlot = "new2";
        foreach (var slot in SaveState.SlotKeys)
        {
            // The counter rises with each numeric entry, so within a slot two mixed-up keys would
            // show. Thirds test that floats survive the text exactly, and the quotes and the ü
            // test its escaping. Of each range only the last key is set, which catches a capture
            // that stops one short.
            var n = 1;
            foreach (var key in SaveState.SlotState.ScalarIntKeys) Prefs.SetInt(slot + key, ++n);
            foreach (var key in SaveState.SlotState.ScalarStringKeys) Prefs.SetString(slot + key, $"{key} \"{++n}\" ü");
            foreach (var key in SaveState.SlotState.ScalarFloatKeys) Prefs.SetFloat(slot + key, ++n / 3f);
            foreach (var range in SaveState.SlotState.IntRanges) Prefs.SetInt(slot + range.GetKey(range.count - 1), ++n);
            Prefs.SetString(slot + "PrestigeGateDiscoveries", """{"keys":["a"]}""");
            Prefs.SetInt(slot + "ChestCount", 3);
            Prefs.SetInt(slot + "Chest_2", ++n);
            Prefs.SetString(slot + "day30reward", "taken");
            Prefs.SetInt(slot + "enemyRavo19RandomValue", ++n);
        }
        // The entries are kept before the store is replaced. The check at the end runs from old to
        // new, so the restored store may hold more entries but must lack none.
        var before = Prefs.Store.Entries;
        var text = SaveState.CaptureFromPreferences().ToJson();

        Prefs.Store = new PreferenceStore();
        Logic.ResetRuntimeCaches();
        SaveState.FromJson(text)!.ApplyToPreferences();
        Assert.Equal("new2", Logic.progressSlot);
        Assert.All(before, entry => Assert.Equal(entry.Value, Prefs.Store.Entries[entry.Key]));
    }

    [Fact]
    public void The_format_is_the_one_that_stored_copies_have()
    {
        // A missing slot stays null, a null string is written as "", and a slot without entries
        // keeps its three empty lists. The text is compared character by character because stored
        // copies have to remain readable.
        var state = Copy((1, "Step", 2));
        state.slots[0] = null;
        state.slots[1]!.AddString("Helmet", null);
        state.slots[1]!.AddFloat("HPextraCoef", 0.5f);
        Assert.Equal("""{"version":1,"lastSaveTicks":0,"activeProgressSlot":"","slots":[null,{"ints":[{"key":"Step","value":2}],"strings":[{"key":"Helmet","value":""}],"floats":[{"key":"HPextraCoef","value":0.5}]},{"ints":[],"strings":[],"floats":[]}]}""", state.ToJson());
        Assert.Equal(158, SaveState.SlotState.ScalarIntKeys.Distinct().Count());
        // A slot that was never played is still captured with its full set of entries.
        // BowIconIndex reads as -1 there and not as 0.
        var unplayed = SaveState.SlotState.FromPreferences("new");
        Assert.Equal((300, 44, 13), (unplayed.ints.Count, unplayed.strings.Count, unplayed.floats.Count));
        Assert.Equal(-1, unplayed.GetInt("BowIconIndex"));
    }

    /// <summary>
    /// The first difference decides, and slot 0 comes before the others: Step 10 against 12 loses
    /// there, although slot 1 is ahead with 50 against 5. Within a slot Step outranks Level, and so
    /// does PrestigeLevel: 1 beats a Level of 30. Equal states are not newer, and any state here
    /// beats null.
    /// </summary>
    public static TheoryData<SaveState, SaveState?, bool> Comparisons => new()
    {
        { Copy((0, "Step", 10), (1, "Step", 50)), Copy((0, "Step", 12), (1, "Step", 5)), false },
        { Copy((2, "Level", 2)), Copy((2, "Level", 1)), true },
        { Copy((0, "Level", 9), (0, "Step", 1)), Copy((0, "Step", 2)), false },
        { Copy((0, "Level", 1), (0, "PrestigeLevel", 1)), Copy((0, "Level", 30)), true },
        { Copy((1, "SkillSchemaVersion", 2)), Copy(), true },
        { Copy(), Copy(), false },
        { new SaveState(), Copy(), false },
        { Copy(), null, true },
    };

    [Theory]
    [MemberData(nameof(Comparisons))]
    public void The_first_difference_tells_which_copy_is_ahead(SaveState mine, SaveState? theirs, bool isNewer) =>
        Assert.Equal(isNewer, mine.IsNewerThan(theirs));

    [Fact]
    public void Applying_adds_to_what_is_stored()
    {
        // Coins of slot 0 are written, while the null slot leaves newCoins at 5 and "elsewhere"
        // doesn't move the active slot. Gate discoveries are united without duplicates: a, b and
        // b, c give a, b, c.
        Stored(("progress", "new"), ("newCoins", 5), ("PrestigeGateDiscoveries", """{"keys":["a","b"]}"""));
        var copy = Copy((0, "Coins", 7));
        copy.activeProgressSlot = "elsewhere";
        copy.slots[0]!.AddString("PrestigeGateDiscoveries", """{"keys":["b","c"]}""");
        copy.slots[1] = null;
        copy.ApplyToPreferences();
        Assert.Equal(("new", 5, 7), (Logic.progressSlot, Logic.Coins, Prefs.GetInt("Coins")));
        Assert.Equal("""{"keys":["a","b","c"]}""", Prefs.GetString("PrestigeGateDiscoveries"));
    }

    [Fact]
    public void Bonuses_of_legacy_skills_are_not_taken_off_twice()
    {
        // Schema version 2 leaves a contribution mark for "new", while version 1 leaves none for
        // "new2".
        Copy((1, "SkillSchemaVersion", 2), (2, "SkillSchemaVersion", 1)).ApplyToPreferences();
        Assert.Equal((true, false), (Prefs.Has("newLegacySkillContribution_Crit"), Prefs.Has("new2LegacySkillContribution_Crit")));
    }
}
