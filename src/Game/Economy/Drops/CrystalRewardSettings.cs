namespace Dunmere;

/// <summary>The crystals of bosses, elites and loot boxes.</summary>
public sealed class CrystalRewardSettings
{
    public int bossFirstKillCrystals;
    public int eliteFirstKillCrystals;
    public int bossExtraCrystalAmount = 1;
    public int lootboxCrystalAmount;
}
