namespace Dunmere;

/// <summary>The freeze skill once cost a skill point to keep active.</summary>
public static partial class Logic
{
    private const int FreezeRefundVersion = 1;

    /// <summary>Gives that point back, once for each slot.</summary>
    public static void ApplyFreezeActivationCostMigration()
    {
        if (SlotPrefs.GetInt("FreezeActivationCostMigrationVersion") > 0) return;
        var skills = SkillV2ResetStatePayload.Of(progressSlot)?.skills ?? [];
        if (skills.Exists(s => s is { id: "legacy_skill_4", level: > 0, unlockedInRun: true, activeInRun: true }))
            SkillPoints++;
        SlotPrefs.SetInt("FreezeActivationCostMigrationVersion", FreezeRefundVersion);
    }
}
