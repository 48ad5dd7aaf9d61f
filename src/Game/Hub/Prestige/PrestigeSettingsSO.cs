namespace Dunmere;

/// <summary>The numbers of rebirth that don't belong to a single perk.</summary>
public sealed class PrestigeSettingsSO
{
    public int rebirthCurrencyReward = 1;
    public int secondWindBaseChancePercent = 20;
    public int regenBaseCapPercent = 25;
    public float greedTotemCooldownMinutes = 15;
    public int permanentBoosterDurationToPowerPercent = 20;
    public int permanentBoosterDurationPowerCapPercent = 30;
    public int prestigeGateAttemptsForTutorial = 1;
}
