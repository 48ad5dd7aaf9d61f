/*
 * Supplies the remote factors for charging the cauldron and for potion power. The document is
 * checked by TryNormalizeCauldronConfig, which also pulls the factors into range. The two getters
 * fall back to 1 when there is no enabled config, and the last two methods apply the factors to
 * whole numbers.
 */
namespace Dunmere;

/// <summary>The remote factors of the cauldron.</summary>
public sealed partial class DataManager
{
    private const int CauldronRemoteChargeRequirementMinGeneratedPots = 5;

    private readonly RemoteDocument<CauldronRemoteConfig> _cauldronConfig = new("cauldron_config_json", TryNormalizeCauldronConfig);

    public CauldronRemoteConfig? GetRemoteCauldronConfig() => _cauldronConfig.Read(DunmereRemoteTuning.instance?.cauldron_config_json);

    public static bool TryNormalizeCauldronConfig(CauldronRemoteConfig? config, out string error)
    {
        error = config is null ? "config is null" : "";
        if (config is null) return false;
        // A disabled config is valid as it stands, since the getters don't read its factors.
        if (!config.enabled) return true;
        config.charge_requirement_multiplier = NormalizeCauldronMultiplier(config.charge_requirement_multiplier, 0.5f, 5);
        config.potion_power_multiplier = NormalizeCauldronMultiplier(config.potion_power_multiplier, 0.25f, 2);
        return true;
    }

    /// <summary>
    /// With the range 0.5 to 5, 9 becomes 5 and 0.1 becomes 0.5, but zero, negative or NaN gives a
    /// neutral 1.
    /// </summary>
    public static float NormalizeCauldronMultiplier(float value, float min, float max) =>
        float.IsFinite(value) && value > 0 ? Math.Clamp(value, min, max) : 1;

    /// <summary>A new player's first potions never cost more.</summary>
    public float GetCauldronChargeRequirementMultiplier() =>
        Logic.MagicarrN >= CauldronRemoteChargeRequirementMinGeneratedPots && GetRemoteCauldronConfig() is { enabled: true } config
            ? config.charge_requirement_multiplier
            : 1;

    public float GetCauldronPotionPowerMultiplier() =>
        GetRemoteCauldronConfig() is { enabled: true } config ? config.potion_power_multiplier : 1;

    public int GetCauldronChargeRequirement(int baseRequirement) =>
        Math.Max(SingleMath.Round(GetCauldronChargeRequirementMultiplier() * Math.Max(baseRequirement, 1)), 1);

    /// <summary>
    /// A potion with power keeps at least 1: a power of 1 at 0.25 would otherwise round to nothing.
    /// </summary>
    public int ApplyCauldronPotionPowerMultiplier(int power) =>
        power <= 0 ? 0 : Math.Max(SingleMath.Round(GetCauldronPotionPowerMultiplier() * power), 1);
}
