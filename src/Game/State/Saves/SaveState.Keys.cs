/*
 * Names the entries that make up a slot's record. SlotState.FromPreferences walks these lists to
 * read a slot, and DebugSavePresets walks the scalar lists and the ranges to build a hero from
 * nothing. An entry that is missing here is not captured, except for the rows "Chest_" and
 * "Magic_", whose lengths are stored under "ChestCount" and "MagicCount".
 */
namespace Dunmere;

public sealed partial class SaveState
{
    /// <summary>A row of numbered entries, such as "tutorial_0" to "tutorial_18".</summary>
    public readonly record struct KeyRange(string prefix, int count, int startIndex = 0)
    {
        /// <summary>
        /// The index counts from 0 within the row and is not checked against count; callers stop
        /// there themselves. With ("skill_", 40), index 39 gives "skill_39"; with a startIndex of 1
        /// it would give "skill_40".
        /// </summary>
        public string GetKey(int index) => prefix + (startIndex + index).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>What a slot's record holds, in the order in which it is written. Cloud copies depend on these names.</summary>
    public sealed partial class SlotState
    {
        /// <summary>
        /// FromPreferences reads a missing entry as 0, but "BowIconIndex" as -1. Apply writes only
        /// what a record holds, so a copy from before a name was added leaves that entry of the
        /// slot as it is. The order matters beyond the file: both digests hash the entries in
        /// sequence, so moving a name can make an unchanged hero look changed. A new name that
        /// stands for something the hero owns has to go into OwnedKeys as well, or Digest will not
        /// notice it. Presets may use only names from this list as their entries.
        /// </summary>
        public static readonly IReadOnlyList<string> ScalarIntKeys =
        [
            "SlotActivated", "PriceSkillCurrent", "PriceLevelCurrent", "PriceChestCurrent", "PriceDamageCurrent",
            "PriceHPCurrent", "PriceXPCurrent", "PriceResurrectCurrent", "PriceMagicCurrent", "PriceGamblerCurrent",
            "GameOver", "FirstTime", "TimeSeconds", "Boosters", "CoinsActive",
            "BoosterCountLegacyPermanentMigrationV1Done", "DoubleDamageCount", "DoubleHPCount", "BoostXPCount", "Step",
            "DailyReward", "PriceHaircutCurrent", "PriceHelmetCurrent", "XParrOld", "MAgicarrOld", "MAgicarrOldPoint",
            "HelmetActive", "LevelItemActive", "FoundBow", "FoundQuests", "LevelItemAvailable", "MaxStageReached",
            "XParrN", "DEFarrN", "ATKarrN", "Level", "HParrN", "MagicarrN", "MagicPointarrN", "XP", "Killed",
            "CreateLoot", "Magic", "MagicPot", "HP", "ATK", "DEF", "UpgradeRankHP", "UpgradeRankATK", "UpgradeRankDEF",
            "HPMagic", "ATKMagic", "DEFMagic", "HPextra", "ATKextra", "DEFextra", "Slot1", "Slot2", "Slot3", "Slot4",
            "Coins", "Crystals", "StarDust", "Haircut", "HelmetUnlocked", "HaircutNumber", "HaircutStateNumber",
            "HPSkillHaircut", "ATKSkillHaircut", "DEFSkillHaircut", "HPSkillHelmet", "ATKSkillHelmet", "DEFSkillHelmet",
            "CritHelmet", "RegenHelmet", "LeechHelmet", "BurnHelmet", "ArrowHelmet", "HPSkill", "ATKSkill", "DEFSkill",
            "XPSkill", "Crit", "Regen", "Leech", "Burn", "Arrow", "ArrowExtra", "Frozen", "Invincibles", "Bow",
            "BowIconIndex", "SkillPointsUnlocked", "SkillPoints", "SkillPointsTotal", "SkillPointKillCount",
            "SkillPointKillIndex", "SkillPointKillPending", "SkillPointRewardPending", "SkillSchemaVersion",
            "SkillV2LegacyRuntimeCleanupDone", "FreezeActivationCostMigrationVersion", "MagicCount", "ChestCount",
            "levelUp_timerFirstTime", "getSkill_timerFirstTime", "getChest_timerFirstTime",
            "doubleDamage_timerFirstTime", "doubleHP_timerFirstTime", "arenaNumber", "atkArena", "hpArena", "defArena",
            "arenaCycleTier", "FoundComode", "FoundDungeon", "FoundBooster_1", "FoundBooster_2", "FoundBooster_3",
            "FoundBooster_4", "FoundBooster_5", "FoundBowFirstTime", "NewArena", "arenaGamePlays", "PrestigeLevel",
            "GlamourLegacyMigrated", "LocalNotification", "RewardedCount", "migratedChestJson", "migratedEquippedJson",
            "RebirthButtonUnlocked", "RebirthTutorialShown", "PrestigeUnlockTutorialShown", "OpenPrestigeAfterReload",
            "PrestigeGateAttempts", "PrestigeCurrency", "PrestigeStartStagePercent", "GreedLootCoins",
            "CrystalJackpotCount", "CrystalJackpotTarget", "GlamourCrystalJackpotCount", "GlamourCrystalJackpotTarget",
            "GearOfferRewardedDailyCount", "GearOfferRewardedDailyDay", "GearOfferRewardedClaimDailyCount",
            "GearOfferRewardedClaimDailyDay", "GearOfferCrystalClaimDailyCount_rewarded",
            "GearOfferCrystalClaimDailyDay_rewarded", "GearOfferCrystalClaimDailyCount_paid",
            "GearOfferCrystalClaimDailyDay_paid", "GearOfferScheduleInitialized", "GearOfferBattleCount",
            "GearOfferRewardedNextBattle", "GearOfferPaidNextBattle", "GearOfferPaidPrestige",
            "GearOfferPaidShownThisPrestige", "RewardedCurrencyOfferNextBattle", "FeatureUnlockPresentationPendingMask",
        ];

        /// <summary>
        /// Each row runs from 0 to its count less one, so "tutorial_" ends at 18. Presets set a row
        /// to 1 when its prefix starts with "tutorial" and to 0 otherwise, which a new row's name
        /// decides, too.
        /// </summary>
        public static readonly IReadOnlyList<KeyRange> IntRanges =
        [
            new("tutorial_", 19), new("tutorialReward_", 10), new("tutorialHand_", 10), new("tutorialHandAfter_", 10),
            new("skill_", 40),
        ];

        /// <summary>
        /// Not all are treated alike: Apply merges "PrestigeGateDiscoveries" into what the slot
        /// knows instead of replacing it, and Digest looks into "ChestJson" and "GlamourJson" to
        /// leave out locked offers and the marks of new looks.
        /// </summary>
        public static readonly IReadOnlyList<string> ScalarStringKeys =
        [
            "Helmet", "ArmorID", "SwordID", "ShieldID", "BowID", "ChestJson", "EquippedJson", "SupportLootGrantState",
            "SkillV2State", "GlamourJson", "ElementalChestKeys", "PrestigeGateDiscoveries",
            "GearOfferRewardedCooldownUntil",
        ];

        /// <summary>
        /// AddFloat stores 0 in place of NaN or infinity. Digest counts none of these, while
        /// OldDigest counts them all.
        /// </summary>
        public static readonly IReadOnlyList<string> ScalarFloatKeys =
        [
            "HPextraCoef", "ATKextraCoef", "DEFextraCoef", "SkillPointKillCarry", "CritExtraCoef", "RegenExtraCoef",
            "LeechExtraCoef", "BurnExtraCoef", "BoosterCountCarry_doubleDamage", "BoosterCountCarry_doubleHP",
            "BoosterCountCarry_xpBoost", "FrozenDurationSeconds", "InvincibleDurationSeconds",
        ];

        /// <summary>
        /// From "day0reward" to "day30reward". They hold text and are captured apart from
        /// ScalarStringKeys, so a preset's hero has no such entries.
        /// </summary>
        internal static readonly IReadOnlyList<string> DayRewardKeys = [.. Numbered("day{0}reward", 31)];

        /// <summary>The generated layout of the current arena.</summary>
        internal static readonly IReadOnlyList<string> ArenaKeys =
        [
            .. Numbered("wallsNumber{0}", 11), "groundRandomValue", "doorsRandomValue",
            .. Numbered("enemyHidden{0}RandomValue", 20), .. Numbered("enemyRavo{0}RandomValue", 20),
        ];

        /// <summary>
        /// Puts the number wherever {0} stands, where KeyRange can only append it. It counts from
        /// 0: "wallsNumber{0}" with 11 gives "wallsNumber0" to "wallsNumber10". The invariant
        /// culture keeps the names the same on every device.
        /// </summary>
        internal static IEnumerable<string> Numbered(string pattern, int count) =>
            Enumerable.Range(0, count).Select(i => string.Format(CultureInfo.InvariantCulture, pattern, i));
    }
}
