/*
 * Checks the copy of a save that travels to the cloud: an envelope with the state of the slots,
 * called the core here, and a list of extras. Each test fills the preference store, gets bytes
 * from BuildSaveBytes or the Bytes helper, and applies them with CloudSaveSerializer.TryApply.
 * Reading, taking over the core and taking over the extras are three separate answers, which the
 * Apply helper returns together. Where a test moves a save to another game, it swaps the store and
 * resets the caches of Logic before it applies the bytes, since both outlive a single call.
 */
using System.Text;

namespace Dunmere.Tests;

public sealed class CloudSaveTests : StateTest
{
    /// <summary>
    /// Writes the envelope by hand, so that a test can pair any state with any extras. A null state
    /// leaves structuredData empty, which makes a copy of extras alone.
    /// </summary>
    private static byte[] Bytes(SaveState? state, params (string Key, string Value, CloudSaveEntryType Type)[] extras) =>
        Encoding.UTF8.GetBytes(Json.Write(new CloudSavePayload
        {
            version = 1,
            structuredData = state?.ToJson() ?? "",
            extras = [.. extras.Select(e => new CloudSaveEntry { key = e.Key, value = e.Value, valueType = e.Type })],
        }));

    /// <summary>
    /// Fills the first slot and leaves the other two null. The tests use the step to make a copy
    /// older, equal or newer than the store.
    /// </summary>
    private static SaveState WithStep(int step)
    {
        var state = new SaveState { slots = [new(), null, null] };
        state.slots[0]!.AddInt("Step", step);
        return state;
    }

    /// <summary>
    /// The call must stay first in the tuple: its elements are evaluated from left to right, and
    /// the two flags get their values from it.
    /// </summary>
    private (bool Read, bool Core, bool Extras) Apply(byte[]? bytes) =>
        (CloudSaveSerializer.TryApply(bytes, true, out var core, out var extras), core, extras);

    [Fact]
    public void A_save_travels_with_the_documents_of_all_slots()
    {
        Stored(("progress", "new"), ("newCoins", 9), ("newStep", 4), ("QuestSystem.Save::slot_new", "quests"),
            ("DailyRewardSystem.Save", "days"),
            ("PrestigePerkSave_slot_default", """{"perks":[{"id":"greed","level":2}]}"""), ("NoAds2BonusGranted", 1));
        var entries = CloudSaveExtrasRegistry.CollectEntries(false);
        new SaveMetadataCloudProvider().CollectEntries(entries);
        // The callback throws, yet the bytes must still come out whole, as the later Apply shows.
        var bytes = CloudSaveSerializer.BuildSaveBytes(() => throw new InvalidOperationException(), entries, true);
        Assert.Equal("cloud.saveSchemaVersion", entries[0].key);
        Assert.Equal("2026-03-05T12:00:00.0000000Z", entries.Find(e => e.key == "cloud.lastSaveUtc")!.value);

        // With an empty store and fresh caches, whatever is read below can come from the bytes
        // alone.
        Prefs.Store = new PreferenceStore();
        Logic.ResetRuntimeCaches();
        Assert.Equal((true, true, true), Apply(bytes));
        Assert.Equal(("new", 9, "quests", "days", true), (Logic.progressSlot, Logic.Coins,
            Prefs.GetString("QuestSystem.Save::slot_new"), Prefs.GetString("DailyRewardSystem.Save"), Logic.NoAds2BonusGranted));
        // The perks were stored for the default slot while "new" was the active one, so the slot
        // has to change before they can be read.
        Logic.progressSlot = "";
        Assert.Equal(2, Logic.GetPrestigePerkLevel("greed"));
    }

    [Fact]
    public void Extras_come_only_with_newer_progress_or_alone()
    {
        Stored(("Step", 5));
        var extra = ("cloud.coins", "7", CloudSaveEntryType.Int);
        // Step 5 against 5 is no progress, so core and extras both stay out although the bytes
        // were read. Step 6 brings in both. Without a core there is nothing to compare, and the
        // extras are taken alone.
        Assert.Equal((true, false, false), Apply(Bytes(WithStep(5), extra)));
        Assert.Equal((true, true, true), Apply(Bytes(WithStep(6), extra)));
        Assert.Equal((true, false, true), Apply(Bytes(null, extra)));
        Assert.Equal((6, 7), (Logic.Step, Prefs.GetInt("cloud.coins")));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("  ")]
    [InlineData(" {\"version\":1,")]
    [InlineData("anything")]
    [InlineData("new|@1|@2|@3|")]
    public void What_cannot_be_read_changes_nothing(string? text)
    {
        Stored(("Step", 5));
        Assert.Equal((false, false, false), Apply(text is null ? null : Encoding.UTF8.GetBytes(text)));
        // The one entry is the Step stored above. The last text names "new" as its active slot, so
        // a slot that changed before the rest was checked would show here.
        Assert.Equal((1, ""), (Prefs.Store.Entries.Count, Logic.progressSlot));
    }

    [Fact]
    public void Damaged_progress_inside_a_sound_envelope_is_refused_with_a_warning()
    {
        // The envelope is good JSON, but the document inside it has a text where a number belongs.
        // Reading therefore succeeds, while the core is refused and takes the extra coins down
        // with it.
        var payload = new CloudSavePayload { structuredData = """{"slots":[{"ints":[{"key":"Step","value":"x"}]}]}""" };
        payload.extras.Add(CloudSaveSerializer.CreateIntEntry("cloud.coins", 7));
        Assert.Equal((true, false, false), Apply(Encoding.UTF8.GetBytes(Json.Write(payload))));
        Assert.Empty(Prefs.Store.Entries);
        Assert.Single(Lines, line => line.Level == LogLevel.Warning);
    }

    [Fact]
    public void An_old_text_is_taken_over_when_it_is_ahead()
    {
        Stored(("Step", 8), ("Coins", 30));
        var text = Encoding.UTF8.GetBytes(Logic.ConvertToString());
        // The text was made at step 8 from this very store, so it is not ahead. Once the store is
        // back at 7 it is, and brings its 30 coins along.
        Assert.Equal((true, false, false), Apply(text));
        Stored(("Step", 7), ("Coins", 0));
        Assert.Equal((true, true, false), Apply(text));
        Assert.Equal(30, Logic.Coins);

        // Each of its heroes counts for himself, whoever was played.
        Stored(("Step", 7), ("newStep", 2), ("newCoins", 9), ("progress", "new"));
        Logic.ResetRuntimeCaches();
        Assert.Equal((true, true, false), Apply(text));
        // The text was made while nothing was stored for "new". The default slot moves from 7 to
        // 8, while "new", at step 2, keeps its 9 coins and stays active. A second try finds 8
        // against 8 and changes nothing.
        Assert.Equal((8, "new", 9), (Prefs.GetInt("Step"), Logic.progressSlot, Logic.Coins));
        Assert.Equal((true, false, false), Apply(text));
    }

    [Fact]
    public void No_copy_brings_purchases_or_takes_them_away()
    {
        Stored(("Iap2", 1));
        var copy = WithStep(1);
        copy.slots[0]!.AddInt("Iap1", 1);
        // The copy is ahead and is taken over, yet its blank Iap2 must not replace the purchase
        // stored here.
        copy.slots[0]!.AddString("Iap2", "");
        Apply(Bytes(copy, ("Ads", "1", CloudSaveEntryType.Int), ("IapNoAds2", "1", CloudSaveEntryType.Int)));
        Assert.Equal((false, false, false, true), (Logic.Iap1, Logic.Ads, Logic.IapNoAds2, Logic.Iap2));
    }

    [Fact]
    public void A_bonus_that_was_paid_here_stays_paid()
    {
        Stored(("NoAds2BonusGranted", 1));
        // The copy is newer than the empty progress, so a refused copy can't be the reason why the
        // 0 has no effect.
        Apply(Bytes(WithStep(1), ("NoAds2BonusGranted", "0", CloudSaveEntryType.Int)));
        Assert.True(Logic.NoAds2BonusGranted);
    }

    [Fact]
    public void Documents_find_their_slot()
    {
        Stored(("QuestSystem.Save::slot_new", "old"));
        // An empty value removes the old document of "new", and "default" becomes "slot_default".
        // The unknown slot new3 keeps its key as it is. "1.5" is no Int and is dropped. Daily
        // rewards have one document for all slots, so the first of the two wins.
        Apply(Bytes(null, ("QuestSystem.Save::new", "", CloudSaveEntryType.String),
            ("QuestSystem.Save::default", "q", CloudSaveEntryType.String),
            ("QuestSystem.Save::new3", "odd", CloudSaveEntryType.String), ("cloud.share", "0.5", CloudSaveEntryType.Float),
            ("cloud.bad", "1.5", CloudSaveEntryType.Int),
            ("DailyRewardSystem.Save::new", "first", CloudSaveEntryType.String),
            ("DailyRewardSystem.Save::new2", "second", CloudSaveEntryType.String)));
        Assert.Equal(["DailyRewardSystem.Save=first", "QuestSystem.Save::new3=odd", "QuestSystem.Save::slot_default=q", "cloud.share=0.5"],
            Prefs.Store.Entries.Select(e => $"{e.Key}={e.Value.Text ?? $"{e.Value.Float}"}").Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_reborn_hero_without_perks_is_marked_for_compensation()
    {
        var copy = WithStep(1);
        copy.slots[0]!.AddInt("PrestigeLevel", 2);
        Apply(Bytes(copy));
        // The fallback "?" makes a missing slot entry fail the test instead of passing for a
        // stored one.
        Assert.Equal((1, ""),
            (Prefs.GetInt("cloud.restoreMissingPrestigePerks.pending"), Prefs.GetString("cloud.restoreMissingPrestigePerks.slot", "?")));
    }

    [Fact]
    public void A_failing_provider_does_not_stop_a_save()
    {
        CloudSaveExtrasRegistry.RegisterProvider(Broken);
        CloudSaveExtrasRegistry.SetRuntimeString("cloud.playerName", "Ida");
        CloudSaveExtrasRegistry.SetRuntimeString("cloud.playerName", "Ole");
        var entries = CloudSaveExtrasRegistry.CollectEntries(false);
        Assert.Equal("Ole", Assert.Single(entries, e => e.key == "cloud.playerName").value);
        Assert.Contains(entries, e => e.key == "before");

        static IEnumerable<CloudSaveEntry> Broken()
        {
            // The iterator hands out one entry and fails when asked for the next, so what was
            // collected before the failure must be kept.
            yield return CloudSaveSerializer.CreateIntEntry("before", 1);
            throw new IOException("gone");
        }
    }
}
