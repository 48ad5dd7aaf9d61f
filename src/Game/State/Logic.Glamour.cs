namespace Dunmere;

/// <summary>The save of the cosmetic collection.</summary>
public static partial class Logic
{
    public static bool HasGlamourJson() => SlotPrefs.GetString("GlamourJson").Length > 0;

    /// <summary>The collection; none when there is no save yet or it was damaged and dropped.</summary>
    public static GlamourSaveData? GetGlamourData()
    {
        var text = SlotPrefs.GetString("GlamourJson");
        if (text.Length == 0) return null;
        var save = Json.TryRead<GlamourSaveData>(text, "The glamour collection");
        if (save is null) SlotPrefs.Delete("GlamourJson");
        return save;
    }

    public static void SaveGlamourData(GlamourSaveData? save)
    {
        if (ResetGuard.IsResetting) return;
        if (save is null) SlotPrefs.Delete("GlamourJson");
        else SlotPrefs.SetString("GlamourJson", Json.Write(save));
    }
}
