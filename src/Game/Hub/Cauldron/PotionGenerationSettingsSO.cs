namespace Dunmere;

/// <summary>Kept with the other settings of the cauldron; brewing does not read it.</summary>
public sealed class PotionGenerationSettingsSO
{
    public List<PotionWeightEntry> weights = [];
    public List<PotionSourceProfile> sourceProfiles = [];
}

public sealed class PotionWeightEntry
{
    public string potionId = "";
    public int earlyWeight, midWeight, lateWeight, unlockLevel;
}

public sealed class PotionSourceProfile
{
    public string sourceId = "";
    public float powerMultiplier = 1, weightMultiplier = 1;
}
