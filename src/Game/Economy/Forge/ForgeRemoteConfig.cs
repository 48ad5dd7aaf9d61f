namespace Dunmere;

/// <summary>Factors of quality and magic chance for each kind of forge roll. Each has a shorter second name.</summary>
public sealed class ForgeRemoteConfig
{
    public bool enabled;
    public float free_quality_multiplier = 1;
    public float coins_quality_multiplier = 1;
    public float crystals_quality_multiplier = 1;
    public float free_quality = 1;
    public float coins_quality = 1;
    public float crystals_quality = 1;
}
