using System.Diagnostics;

namespace Dunmere.Tests;

/// <summary>Three slots full of things, and what it costs to save and restore them.</summary>
public static class FullSaves
{
    /// <summary>The best time, in milliseconds, in which the whole state is captured, written, read and applied again.</summary>
    public static double Measure(int rounds)
    {
        foreach (var slot in Logic.KnownProgressSlots) Fill(slot);
        var best = double.MaxValue;
        for (var i = 0; i < rounds; i++)
        {
            var start = Stopwatch.GetTimestamp();
            var text = SaveState.CaptureFromPreferences().ToJson();
            SaveState.FromJson(text)!.ApplyToPreferences();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return best;
    }

    private static void Fill(string slot)
    {
        Logic.progressSlot = slot;
        foreach (var key in SaveState.SlotState.ScalarIntKeys.Except(["ChestCount"])) SlotPrefs.SetInt(key, 1234567);
        Logic.SaveChestItems([.. Enumerable.Range(0, 200).Select(i => new LootItemData
        {
            kind = LootItemKind.Gear, amount = i, value = DataManager.GetGearValue(LootItemType.Sword, i), rarity = 3,
            extra = new() { key = "atk_coef", value = 3.5f },
        })]);
        Logic.SaveMagic([1, 2, 3, 4]);
    }
}
