namespace Dunmere;

/// <summary>Repairs of the prestige currency at the start: what rebirths earned must be in the purse or in the perks.</summary>
public sealed partial class DataManager
{
    private const string CompensationPendingKey = "cloud.restoreMissingPrestigePerks.pending";
    private const string CompensationSlotKey = "cloud.restoreMissingPrestigePerks.slot";

    /// <summary>What each rebirth is taken to have earned; later ones earn as much as the last.</summary>
    public static readonly int[] EstimatedRebirthRewardByPrestigeLevel = [3, 6, 7, 9, 11, 12, 12, 13, 14, 15, 16, 16];

    /// <summary>Pays once for perks that a cloud copy had lost.</summary>
    public void TryApplyPrestigeRestoreCompensation()
    {
        if (Prefs.GetInt(CompensationPendingKey) != 1 || Prefs.GetString(CompensationSlotKey) != Logic.progressSlot) return;
        if (SlotPrefs.GetFlag(Logic.PrestigeCompensated) || Logic.HasPrestigePerkSave() || Logic.PrestigeLevel <= 0
            || Logic.PrestigeCurrency != 0)
        {
            ClearPrestigeRestoreCompensationPending();
            return;
        }
        var amount = GetPrestigeRestoreCompensationAmount();
        if (amount <= 0) return;
        Logic.PrestigeCurrency = Math.Max(amount, Logic.PrestigeCurrency);
        Logic.SetPrestigePerkLevels(null);
        SlotPrefs.SetFlag(Logic.PrestigeCompensated, true);
        ClearPrestigeRestoreCompensationPending();
        Prefs.Save();
        Log.Info($"[PrestigeRestore] Granted one-time compensation of {amount} prestige currency for slot '{Logic.progressSlot}'.");
    }

    /// <summary>Adds, once for each slot, what is missing between the earnings of all rebirths and the purse with the perks.</summary>
    public void TryRepairPrestigeBudgetMismatch()
    {
        if (SlotPrefs.GetFlag(Logic.PrestigeRepaired)) return;
        // A perk without its price would look like a gift, and its cost would be paid out a second time.
        if (Logic.GetPrestigePerkLevels().Keys.Except((prestigePerkDatabase?.perks ?? []).Select(perk => perk?.ID)).Any()) return;
        var expected = GetPrestigeRestoreCompensationAmount();
        var currency = Math.Max(Logic.PrestigeCurrency, 0);
        var accounted = GetCurrentPrestigeSpentAmount() + currency;
        var missing = expected - accounted;
        SlotPrefs.SetFlag(Logic.PrestigeRepaired, true);
        if (missing <= 0) return;

        Logic.PrestigeCurrency = currency + missing;
        DunmereAnalyticsEvents.SendEvent("prestige_budget_repaired",
            $"{DunmereAnalyticsEvents.Context}slot={Logic.progressSlot};expected_budget={expected};accounted_budget={accounted};"
                + $"repaired_budget={missing};"
            + $"max_stage_reached={Logic.MaxStageReached};location=boot;");
        Prefs.Save();
        Log.Info($"[PrestigeRestore] Repaired prestige budget by {missing} currency for slot '{Logic.progressSlot}'. expected={expected} "
            + $"accounted={accounted}");
    }

    public static int GetPrestigeRestoreCompensationAmount()
    {
        var known = EstimatedRebirthRewardByPrestigeLevel;
        var further = Math.Max(Logic.PrestigeLevel - known.Length, 0L);
        return (int)Math.Min(known.Take(Logic.PrestigeLevel).Sum() + further * known[^1], int.MaxValue);
    }

    /// <summary>What the owned perk levels have cost.</summary>
    public int GetCurrentPrestigeSpentAmount()
    {
        var levels = Logic.GetPrestigePerkLevels();
        var spent = 0;
        foreach (var perk in prestigePerkDatabase?.perks ?? [])
        {
            if (string.IsNullOrEmpty(perk?.ID) || !levels.TryGetValue(perk.ID, out var owned)) continue;
            for (var level = 1; level <= owned; level++) spent += Math.Max(perk.GetCostForLevel(level), 0);
        }
        return spent;
    }

    public static void ClearPrestigeRestoreCompensationPending()
    {
        Prefs.SetInt(CompensationPendingKey, 0);
        Prefs.SetString(CompensationSlotKey, "");
    }
}
