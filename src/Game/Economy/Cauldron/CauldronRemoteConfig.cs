/*
 * Carries the cauldron's remote factors; a multiplier of 1 changes nothing.
 */
namespace Dunmere;

public sealed class CauldronRemoteConfig
{
    public bool enabled;
    public float charge_requirement_multiplier = 1;
    public float potion_power_multiplier = 1;
}
