/*
 * Damages cloud copies and checks that a hero's progress is replaced whole or left alone. One test
 * spoils the raw bytes at random; others put broken documents or impossible counts into the store
 * before the state is captured. In each case the copy is built first, then the store is swapped
 * for one with less progress, so that the damage and not the step decides the outcome.
 */
namespace Dunmere.Tests;

public sealed class DamagedCopyTests : StateTest
{
    /// <summary>Bytes that a bad disk or line has cut off, lost, doubled or changed somewhere.</summary>
    private static byte[] Damage(byte[] bytes, Random random)
    {
        var at = random.Next(bytes.Length);
        // Cuts the stretch off at the end of the bytes: with 10 bytes left, a drawn 25 becomes 10,
        // and the slices below stay in range.
        var length = Math.Min(random.Next(1, 40), bytes.Length - at);
        switch (random.Next(4))
        {
            case 0: return bytes[..at];
            case 1: return [.. bytes[..at], .. bytes[(at + length)..]];
            case 2: return [.. bytes[..(at + length)], .. bytes[at..]];
            default:
                var changed = (byte[])bytes.Clone();
                changed[at] = "\"{}[]:,0-nul\\ \0"u8[random.Next(14)];
                return changed;
        }
    }

    [Fact]
    public void A_damaged_copy_is_taken_over_whole_or_not_at_all()
    {
        Stored(("Step", 40), ("Level", 9), ("Coins", 77), ("newStep", 3), ("PrestigeGateDiscoveries", """{"keys":["a"]}"""));
        Logic.SaveChestItems([new LootItemData { kind = LootItemKind.Coins, amount = 5, value = 51_000_005 }]);
        var copy = CloudSaveSerializer.BuildSaveBytes(null, [CloudSaveSerializer.CreateIntEntry("cloud.coins", 77)], false);
        // The fixed seed repeats the same 1500 damages in each run, so a failure can be
        // reproduced.
        var random = new Random(1);
        var applied = 0;
        for (var i = 0; i < 1500; i++)
        {
            Prefs.Store = new PreferenceStore();
            Stored(("Step", 1), ("Coins", 5));
            // The returned value is ignored, because bytes that can't be read and bytes that are
            // refused must both leave the store as it was.
            CloudSaveSerializer.TryApply(Damage(copy, random), false, out var isApplied, out _);
            if (isApplied) applied++;
            // The last entry that is written for the first slot tells that nothing stopped on the way.
            else Assert.Equal((1, 5, false), (Logic.Step, Logic.Coins, Prefs.Has("InvincibleDurationSeconds")));
        }
        // Both outcomes must occur at least once, or one half of the check above would have tested
        // nothing.
        Assert.InRange(applied, 1, 1499);
    }

    [Theory]
    [InlineData("EquippedJson", """{"items":[{"prestigeCarryCount":0.0001}]}""")]
    [InlineData("ChestJson", "null")]
    [InlineData("GlamourJson", "{")]
    [InlineData("PrestigePerkSave::default", "[")]
    public void A_damaged_document_inside_a_newer_copy_is_refused_unless_there_is_nothing_to_lose(string key, string text)
    {
        Stored(("Step", 40), (key, text));
        // The perks, whose key has a colon, travel as an extra entry. The other documents are
        // captured with the slot and need no entry.
        var copy = CloudSaveSerializer.BuildSaveBytes(null, key.Contains(':') ? [CloudSaveSerializer.CreateStringEntry(key, text)] : [],
            false);
        Prefs.Store = new PreferenceStore();
        Stored(("Step", 12));
        // Worn gear gives this store something to lose; the second half repeats the call on an
        // empty store, where the same copy is taken over.
        Logic.SaveEquippedItems([Gear(LootItemType.Sword, 9)]);
        // Copies the entries, so that the comparison does not look at the store's own changing
        // collection.
        var before = Prefs.Store.Entries.ToDictionary();

        CloudSaveSerializer.TryApply(copy, false, out _, out _);
        Assert.Equal(before, Prefs.Store.Entries);
        Assert.Contains($"'{key}' is damaged", Assert.Single(Lines).Message);

        Prefs.Store = new PreferenceStore();
        CloudSaveSerializer.TryApply(copy, false, out _, out _);
        Assert.Equal(40, Logic.Step);
    }

    [Fact]
    public void One_damaged_hero_keeps_the_others_from_nobody()
    {
        Stored(("Step", 40), ("newStep", 40), ("ChestJson", "null"), ("PrestigeGateDiscoveries", """{"keys":["a"]}"""));
        var copy = CloudSaveSerializer.BuildSaveBytes(null, [], false);
        Prefs.Store = new PreferenceStore();
        Stored(("Step", 12), ("newStep", 12));
        CloudSaveSerializer.TryApply(copy, false, out _, out _);
        // Both heroes are at 40 against 12. The broken chest holds back the first one, together
        // with his gates, while "new" moves on to 40.
        Assert.Equal((12, 40, false), (Prefs.GetInt("Step"), Prefs.GetInt("newStep"), Prefs.Has("PrestigeGateDiscoveries")));
    }

    [Fact]
    public void A_list_of_impossible_length_counts_as_empty()
    {
        // The two counts are read on different paths, one by GetMagic and one by the capture of
        // the second slot. Each must give up with a warning instead of walking through two billion
        // entries.
        Stored(("MagicCount", int.MaxValue), ("newChestCount", int.MaxValue));
        Assert.Empty(Logic.GetMagic());
        Assert.DoesNotContain(SaveState.CaptureFromPreferences().slots[1]!.ints, entry => entry.key == "Chest_0");
        Assert.Equal(2, Lines.Count(line => line.Level == LogLevel.Warning));
    }
}
