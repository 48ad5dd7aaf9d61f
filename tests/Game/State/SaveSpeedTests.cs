using System.Diagnostics;
using Xunit.Abstractions;

namespace Dunmere.Tests;

public sealed class SaveSpeedTests(ITestOutputHelper output) : StateTest
{
    [Fact]
    public void Three_full_slots_are_saved_and_restored_in_a_blink()
    {
        foreach (var slot in SaveState.SlotKeys)
        {
            Logic.progressSlot = slot;
            foreach (var key in SaveState.SlotState.ScalarIntKeys) SlotPrefs.SetInt(key, 1234567);
            Logic.SaveChestItems([.. Enumerable.Range(0, 200).Select(i => new LootItemData
            {
                kind = LootItemKind.Gear, amount = i, value = 11000000 + i, rarity = 3, extra = new() { key = "atk_coef", value = 3.5f },
            })]);
            Logic.SaveMagic([1, 2, 3, 4]);
        }
        var best = double.MaxValue;
        for (var i = 0; i < 20; i++)
        {
            var watch = Stopwatch.StartNew();
            var text = SaveState.CaptureFromPreferences().ToJson();
            SaveState.FromJson(text)!.ApplyToPreferences();
            best = Math.Min(best, watch.Elapsed.TotalMilliseconds);
        }
        output.WriteLine($"Capture, write, parse and apply: {best:0.00} ms");
        Assert.InRange(best, 0, 10);
    }
}
