namespace Dunmere;

/// <summary>Rebirths, and the locked gates that were met on the way to them.</summary>
public static partial class Logic
{
    /// <summary>The gates of the text that was parsed last: health bars ask for them again and again.</summary>
    private static (string Json, PrestigeGateDiscoveryList List) _gates = ("", new());

    /// <summary>The marks of a hero whose rebirths were paid up.</summary>
    internal const string PrestigeCompensated = "prestigeRestoreCompensationAppliedV1", PrestigeRepaired = "prestigeBudgetRepairAppliedV2";

    /// <summary>Number of rebirths.</summary>
    public static int PrestigeLevel { get => SlotPrefs.GetInt("PrestigeLevel"); set => SlotPrefs.SetInt("PrestigeLevel", value); }

    public static int RebirthButtonUnlocked
    {
        get => SlotPrefs.GetInt("RebirthButtonUnlocked");
        set => SlotPrefs.SetInt("RebirthButtonUnlocked", value);
    }
    public static int RebirthTutorialShown
    {
        get => SlotPrefs.GetInt("RebirthTutorialShown");
        set => SlotPrefs.SetInt("RebirthTutorialShown", value);
    }
    public static int PrestigeUnlockTutorialShown
    {
        get => SlotPrefs.GetInt("PrestigeUnlockTutorialShown");
        set => SlotPrefs.SetInt("PrestigeUnlockTutorialShown", value);
    }
    public static int OpenPrestigeAfterReload
    {
        get => SlotPrefs.GetInt("OpenPrestigeAfterReload");
        set => SlotPrefs.SetInt("OpenPrestigeAfterReload", value);
    }

    public static int PrestigeGateAttempts
    {
        get => SlotPrefs.GetInt("PrestigeGateAttempts");
        set => SlotPrefs.SetInt("PrestigeGateAttempts", Math.Max(0, value));
    }

    /// <summary>The share of the reached stage at which the next run begins, 0 to 50 percent.</summary>
    public static int PrestigeStartStagePercent
    {
        get => SlotPrefs.GetInt("PrestigeStartStagePercent");
        set => SlotPrefs.SetInt("PrestigeStartStagePercent", Math.Clamp(value, 0, 50));
    }

    public static bool IsPrestigeGateDiscovered(string? encounterKey)
    {
        if (string.IsNullOrEmpty(encounterKey)) return false;
        var json = SlotPrefs.GetString("PrestigeGateDiscoveries");
        if (_gates.Json != json) _gates = (json, ParsePrestigeGateDiscoveries(json));
        return _gates.List.keys.Contains(encounterKey);
    }

    public static void MarkPrestigeGateDiscovered(string? encounterKey)
    {
        if (string.IsNullOrEmpty(encounterKey)) return;
        var gates = GetPrestigeGateDiscoveries();
        if (gates.keys.Contains(encounterKey)) return;
        gates.keys.Add(encounterKey);
        SlotPrefs.SetString("PrestigeGateDiscoveries", Json.Write(gates));
    }

    public static PrestigeGateDiscoveryList GetPrestigeGateDiscoveries() =>
        ParsePrestigeGateDiscoveries(SlotPrefs.GetString("PrestigeGateDiscoveries"));

    public static PrestigeGateDiscoveryList ParsePrestigeGateDiscoveries(string? json) =>
        Json.TryRead<PrestigeGateDiscoveryList>(json, "The list of discovered gates") ?? new();

    /// <summary>Adds the gates of another copy of the save. True when there was a new one.</summary>
    public static bool MergePrestigeGateDiscoveries(string? slot, string? json)
    {
        var key = slot + "PrestigeGateDiscoveries";
        var gates = ParsePrestigeGateDiscoveries(Prefs.GetString(key));
        var known = gates.keys.Count;
        foreach (var gate in ParsePrestigeGateDiscoveries(json).keys)
            if (!string.IsNullOrEmpty(gate) && !gates.keys.Contains(gate)) gates.keys.Add(gate);
        if (gates.keys.Count == known) return false;
        Prefs.SetString(key, Json.Write(gates));
        return true;
    }
}

public sealed class PrestigeGateDiscoveryList
{
    public List<string> keys = [];
}
