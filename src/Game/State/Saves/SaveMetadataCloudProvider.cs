/*
 * Adds entries to a cloud copy that stand beside the slots' own records. A few figures and the
 * paid orders come first, then the purchases that are still awaited, the daily rewards, and for
 * each known slot its marks, quests and perks. Slot entries carry the slot in their key, so that
 * those of several heroes fit into one list.
 */
using static Dunmere.CloudSaveSerializer;

namespace Dunmere;

/// <summary>Figures that describe the save, and the documents that each slot keeps outside of its own entries.</summary>
public sealed class SaveMetadataCloudProvider : ICloudSaveExtrasProvider
{
    public void CollectEntries(List<CloudSaveEntry>? entries)
    {
        if (entries is null) return;
        entries.AddRange(
        [
            CreateStringEntry("cloud.progressSlot", Logic.progressSlot),
            CreateIntEntry("cloud.coins", SlotPrefs.GetInt("Coins")),
            CreateIntEntry("cloud.crystals", SlotPrefs.GetInt("Crystals")),
            CreateIntEntry("cloud.playerLevel", SlotPrefs.GetInt("Level")),
            CreateIntEntry("cloud.dailyReward", SlotPrefs.GetInt("DailyReward")),
            CreateIntEntry("cloud.totalTimeSeconds", SlotPrefs.GetInt("TimeSeconds")),
        ]);
        entries.Add(PaidOrders.ToCloudEntry());
        // Their keys are in no list, so the whole store is searched. PaidOrders.TakeFrom picks
        // them out of a copy by the same test.
        foreach (var (key, buyer) in Prefs.Store.Entries)
            if (DunmerePurchaseLedger.IsAwaited(key)) entries.Add(CreateStringEntry(key, buyer.Text));
        AddDocument(DailySave, PreferenceDailyRewardPersistence.GetSaveRaw(DailySave, false, false));
        foreach (var slot in Logic.KnownProgressSlots)
        {
            // Marks are written even when they are 0, unlike the documents below.
            foreach (var mark in (ReadOnlySpan<string>)[Logic.PrestigeCompensated, Logic.PrestigeRepaired])
                entries.Add(CreateIntEntry(slot + mark, Prefs.GetInt(slot + mark)));
            var quests = PreferenceQuestPersistence.GetSaveRawForSlot(slot, QuestSave, false, false);
            AddDocument(PreferenceQuestPersistence.GetCloudEntryKey(slot), quests);
            AddDocument(Logic.GetPrestigePerkCloudEntryKey(slot), Logic.GetPrestigePerkSaveRawForSlot(slot, false));
        }

        void AddDocument(string key, string text)
        {
            // A document without text gets no entry at all, rather than an empty one.
            if (text.Length > 0) entries.Add(CreateStringEntry(key, text));
        }
    }
}
