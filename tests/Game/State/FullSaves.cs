namespace Dunmere.Tests;

/// <summary>Three slots full of things, and the work of saving and restoring them.</summary>
public static class FullSaves
{
    public static void Fill()
    {
        foreach (var slot in Logic.KnownProgressSlots) Fill(slot);
    }

    /// <summary>Captures the whole state, writes it, reads it and applies it again.</summary>
    public static void SaveAndRestore() => SaveState.FromJson(SaveState.CaptureFromPreferences().ToJson())!.ApplyToPreferences();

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
