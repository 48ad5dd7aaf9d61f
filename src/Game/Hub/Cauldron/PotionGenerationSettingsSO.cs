namespace Dunmere;

/// <summary>Kept with the other settings of the cauldron; brewing does not read it.</summary>
public sealed class PotionGenerationSettingsSO;
