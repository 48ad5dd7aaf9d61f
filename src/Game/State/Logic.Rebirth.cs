/*
 * Ends the active slot's run by deleting its run entries, lists and timers, then writing the
 * starting values of the next one. The order matters: the furthest stage is read before its entry
 * is deleted, and starting values are written after the deletions, which would otherwise wipe
 * them. RestartStage turns the old stage into the new start, while the learned skills are trimmed
 * and switched off instead of deleted.
 */
namespace Dunmere;

/// <summary>The reset of a run. Balances, perks, looks, discoveries, prices and purchases stay.</summary>
public static partial class Logic
{
    /// <summary>
    /// Store keys without the slot prefix, spelled exactly as the properties spell them ("HPextra",
    /// "MAgicarrOld"). An entry that is missing here, such as UpgradeRankHP or HPextraCoef,
    /// outlives the run, so a new entry that belongs to one run must be added.
    /// </summary>
    private static readonly string[] RunEntries =
    [
        "Level", "XP", "LevelItemActive", "LevelItemAvailable", "GameOver", "Killed", "CreateLoot",
        "HP", "ATK", "DEF", "HPMagic", "ATKMagic", "DEFMagic", "HPextra", "ATKextra", "DEFextra",
        "HPSkill", "ATKSkill", "DEFSkill", "XPSkill", "Crit", "Regen", "Leech", "Burn", "Arrow", "ArrowExtra", "Bow",
        "Frozen", "Invincibles", "FrozenDurationSeconds", "InvincibleDurationSeconds",
        "Magic", "MagicPot", "MagicarrN", "MagicPointarrN", "MAgicarrOld", "MAgicarrOldPoint",
        "XParrOld", "XParrN", "DEFarrN", "ATKarrN", "HParrN",
        "SkillPointsUnlocked", "SkillPoints", "SkillPointsTotal", "SkillPointKillCount", "SkillPointKillIndex",
        "SkillPointKillPending", "SkillPointRewardPending", "SkillPointKillCarry",
        "Slot1", "Slot2", "Slot3", "Slot4", "BowIconIndex", "ArmorID", "SwordID", "ShieldID", "BowID",
        "DoubleDamageCount", "DoubleHPCount", "BoostXPCount",
        "atkArena", "hpArena", "defArena", "arenaCycleTier", .. SaveState.SlotState.ArenaKeys,
        "ChestJson", "GreedLootCoins", "EquippedJson", .. SaveState.SlotState.Numbered("skill_{0}", 40),
    ];

    /// <summary>Starts the active slot's next run, further on when a perk says so, and saves.</summary>
    public static void ResetForPrestige(bool incrementPrestigeLevel)
    {
        if (ResetGuard.IsResetting) return;
        // Must be read first, since "LevelItemAvailable" is among the entries deleted below.
        var reached = LevelItemAvailable;
        ResetSkillV2RunStateForPrestige(progressSlot);
        ClearElementalChestFirstKillFlags();

        foreach (var name in RunEntries) SlotPrefs.Delete(name);
        DeleteList("Chest_", "ChestCount");
        DeleteList("Magic_", "MagicCount");
        ClearTimer("doubleDamage_active");
        ClearTimer("doubleHP_active");
        ClearTimer("xpBoost_active");

        // The XP pair 1 and 5 makes the first level cost 1 * 3 + 5 = 8 in GetNextXP.
        Level = 1;
        XP = 0;
        XParrN = 1;
        XParrOld = 5;
        MAgicarrOld = 25;
        MAgicarrOldPoint = 5;
        HP = startHP;
        ATK = startATK;
        DEF = startDEF;
        Magic = MagicPot = 0;
        PrestigeGateAttempts = 0;

        // Written around the property, which would count the new run's start as a stage reached.
        var stage = RestartStage(reached);
        SlotPrefs.SetInt("LevelItemAvailable", stage);
        SlotPrefs.SetInt("LevelItemActive", stage);
        if (incrementPrestigeLevel) PrestigeLevel++;
        Prefs.Save();
    }

    /// <summary>
    /// The percentage is capped at 50, and one stage is taken off the rounded-down share. Reaching
    /// 41 at 50 percent gives 20.5, then 20, then 19; reaching 3 at 10 percent would give -1 and is
    /// raised to 0.
    /// </summary>
    private static int RestartStage(int reached)
    {
        var percent = Math.Min(PrestigeStartStagePercent, 50);
        return percent < 1 || reached < 1 ? 0 : Math.Max(0, (int)MathF.Floor(reached * percent / 100f) - 1);
    }

    /// <summary>Skills stay learned, but none is unlocked or active in the new run.</summary>
    private static void ResetSkillV2RunStateForPrestige(string slotPrefix)
    {
        if (SkillV2ResetStatePayload.Of(slotPrefix) is not { } state) return;
        // Null entries go first, so the loop below can use each skill without a check.
        var isChanged = state.skills.RemoveAll(s => s is null || string.IsNullOrEmpty(s.id) || s.level <= 0) > 0;
        foreach (var skill in state.skills)
        {
            isChanged |= skill.unlockedInRun || skill.activeInRun;
            skill.unlockedInRun = skill.activeInRun = false;
        }
        // Written only when something was dropped or switched off; the caller does the saving.
        if (isChanged) Prefs.SetString(slotPrefix + "SkillV2State", Json.Write(state));
    }
}
