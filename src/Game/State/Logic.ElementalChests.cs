namespace Dunmere;

/// <summary>Marks of enemies whose first kill gave an elemental chest. A rebirth forgets them.</summary>
public static partial class Logic
{
    /// <summary>Remembers the full key of a first-kill mark.</summary>
    public static void AddElementalChestKey(string? key)
    {
        if (string.IsNullOrEmpty(key)) return;
        var keys = GetElementalChestKeys();
        if (keys.Contains(key)) return;
        keys.Add(key);
        SaveElementalChestKeys(keys);
    }

    public static List<string> GetElementalChestKeys() =>
        Json.TryRead<ElementalChestKeyList>(SlotPrefs.GetString("ElementalChestKeys"), "The list of elemental chests")?.keys ?? [];

    public static void SaveElementalChestKeys(List<string>? keys) =>
        SlotPrefs.SetString("ElementalChestKeys", Json.Write(new ElementalChestKeyList { keys = keys ?? [] }));

    public static void ClearElementalChestFirstKillFlags()
    {
        foreach (var key in GetElementalChestKeys())
            if (!string.IsNullOrEmpty(key)) Prefs.Delete(key);
        SlotPrefs.Delete("ElementalChestKeys");
    }
}

public sealed class ElementalChestKeyList
{
    public List<string> keys = [];
}
