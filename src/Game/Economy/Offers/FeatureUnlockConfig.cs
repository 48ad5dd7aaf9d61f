/*
 * Holds unlock thresholds for hub features and answers whether given progress meets them. The
 * availability methods pass their own pair of thresholds to the static ShouldUnlock, which
 * combines a stage test with the prestige test of ShouldShowZone. Normalize and FillMissing walk
 * the public fields by reflection, so a new field takes part by itself, and its name must match
 * the one used in the document.
 */
namespace Dunmere;

/// <summary>The stages, counted from 1, at which the hub's features unlock. -1 switches a rule off.</summary>
public sealed class FeatureUnlockConfig
{
    public int quests_unlock_stage = 3;
    public int glamour_unlock_stage = 1;
    public int glamour_unlock_prestige_level = 1;
    public int arena_unlock_stage = 4;
    public int arena_unlock_prestige_level;
    public int prestige_button_unlock_stage = 3;
    public int booster_xp_unlock_stage = 2;
    public int booster_skill_point_unlock_stage = -1;
    public int booster_chest_unlock_stage = 3;
    public int booster_double_damage_unlock_stage = 3;
    public int booster_double_hp_unlock_stage = 2;

    public int StageOf(ProgressionOfferSettingsSO.FeatureId feature) => feature switch
    {
        ProgressionOfferSettingsSO.FeatureId.BoosterXp => booster_xp_unlock_stage,
        ProgressionOfferSettingsSO.FeatureId.BoosterSkill => booster_skill_point_unlock_stage,
        ProgressionOfferSettingsSO.FeatureId.Forge => booster_chest_unlock_stage,
        ProgressionOfferSettingsSO.FeatureId.BoosterAtk => booster_double_damage_unlock_stage,
        _ => booster_double_hp_unlock_stage,
    };

    /// <summary>
    /// A required stage of 0 blocks the unlock just as -1 does, whatever stage was reached.
    /// </summary>
    public static bool ShouldUnlock(int stage, int requiredStage) => requiredStage > 0 && stage >= requiredStage;

    public static bool ShouldUnlock(int stage, int requiredStage, int prestigeLevel, int requiredPrestigeLevel) =>
        ShouldUnlock(stage, requiredStage) && ShouldShowZone(prestigeLevel, requiredPrestigeLevel);

    /// <summary>
    /// A negative requirement is treated as 0 and asks for no prestige.
    /// </summary>
    public static bool ShouldShowZone(int prestigeLevel, int requiredPrestigeLevel) =>
        prestigeLevel >= Math.Max(requiredPrestigeLevel, 0);

    /// <summary>
    /// The higher of both stages counts, so falling back doesn't lock the arena again: with the
    /// default of 4, current stage 2 and furthest stage 5 still pass.
    /// </summary>
    public bool IsDungeonAvailableAtProgress(int currentStage, int maxStageReached, int prestigeLevel) =>
        ShouldUnlock(Math.Max(currentStage, maxStageReached), arena_unlock_stage, prestigeLevel, arena_unlock_prestige_level);

    public bool IsRebirthAvailableAtStage(int stage) => ShouldUnlock(stage, prestige_button_unlock_stage);

    internal void Normalize()
    {
        foreach (var field in typeof(FeatureUnlockConfig).GetFields())
        {
            // The name's ending picks the range: "_stage" fields may go down to -1 to stay
            // switched off, the prestige levels start at 0. The cast below requires each public
            // field to be an int.
            var (low, high) = field.Name.EndsWith("_stage", StringComparison.Ordinal) ? (-1, 10_000) : (0, 1000);
            field.SetValue(this, Math.Clamp((int)field.GetValue(this)!, low, high));
        }
    }

    /// <summary>Takes the other's values for the fields that a document has left out.</summary>
    internal void FillMissing(FeatureUnlockConfig defaults, Predicate<string> isGiven)
    {
        foreach (var field in typeof(FeatureUnlockConfig).GetFields())
            if (!isGiven(field.Name)) field.SetValue(this, field.GetValue(defaults));
    }
}
