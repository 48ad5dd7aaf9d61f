/*
 * Reads the remote factors of the forge and applies them to the free, coin and crystal profiles.
 * Each document passes through TryNormalizeForgeConfig, which settles the two names of each factor
 * into the first, so later reads need only the _multiplier fields. GetForgeQualityMultiplier picks
 * the factor for a profile, and the magic chance is scaled by it.
 */
namespace Dunmere;

/// <summary>The remote factors of the forge.</summary>
public sealed partial class DataManager
{
    private readonly RemoteDocument<ForgeRemoteConfig> _forgeConfig = new("forge_config_json", TryNormalizeForgeConfig);

    public ForgeRemoteConfig? GetRemoteForgeConfig() => _forgeConfig.Read(DunmereRemoteTuning.instance?.forge_config_json);

    public static bool TryNormalizeForgeConfig(ForgeRemoteConfig? config, out string error)
    {
        error = config is null ? "config is null" : "";
        if (config is null) return false;
        // A disabled config is valid but stays as it came, since GetForgeQualityMultiplier answers
        // 1 for it anyway.
        if (!config.enabled) return true;
        config.free_quality_multiplier = NormalizeForgeQualityMultiplier(config.free_quality_multiplier, config.free_quality);
        config.coins_quality_multiplier = NormalizeForgeQualityMultiplier(config.coins_quality_multiplier, config.coins_quality);
        config.crystals_quality_multiplier = NormalizeForgeQualityMultiplier(config.crystals_quality_multiplier, config.crystals_quality);
        return true;
    }

    /// <summary>The second name counts when the first one was left at 1 or makes no sense.</summary>
    public static float NormalizeForgeQualityMultiplier(float preferred, float alias)
    {
        // With 1 and 1.2 the alias wins and gives 1.2; with 1.1 and 1.2 the preferred 1.1 stays.
        var isUnset = preferred <= 0 || SingleMath.Approximately(preferred, 1);
        var value = isUnset && alias > 0 && !SingleMath.Approximately(alias, 1) ? alias : preferred;
        return NormalizeCauldronMultiplier(value, 0.25f, 1.5f);
    }

    /// <summary>The remote factor of a forge profile; 1 for every other profile.</summary>
    public float GetForgeQualityMultiplier(DropRewardSettings.RewardSettings? profile)
    {
        if (profile is null || dropRewardSettings is null || GetRemoteForgeConfig() is not { enabled: true } config) return 1;
        return profile == dropRewardSettings.freeReward ? config.free_quality_multiplier
            : profile == dropRewardSettings.coinsReward ? config.coins_quality_multiplier
            : profile == dropRewardSettings.crystalsReward ? config.crystals_quality_multiplier
            : 1;
    }

    /// <summary>
    /// The product is held between 0 and 1: a chance of 0.8 with factor 1.5 would be 1.2 and
    /// becomes 1.
    /// </summary>
    public float GetEffectiveForgeMagicChance(DropRewardSettings.RewardSettings? profile) =>
        profile is null ? 0 : SingleMath.Clamp01(profile.magicChance * GetForgeQualityMultiplier(profile));
}
