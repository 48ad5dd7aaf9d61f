/*
 * Holds a crystal price table for each kind of speed-up and finds the one for a timer name. The
 * lookups return false for an empty table, so the caller can turn to other prices.
 */
namespace Dunmere;

/// <summary>Crystals for hurrying something, for the first, the second and each further time of a day.</summary>
public sealed class BoosterCoinPricesConfig
{
    public int[] levelUpCrystals = [], getSkillCrystals = [], getChestCrystals = [], doubleDamageCrystals = [], doubleHPCrystals = [],
        xpBoostCrystals = [], resurrectCrystals = [], generateMagicCrystals = [];

    /// <summary>
    /// An unknown or null name gives an empty table and false, the same answer as for a booster
    /// whose prices aren't filled in.
    /// </summary>
    public bool TryGetCrystalTable(string? timerName, out int[] table)
    {
        table = timerName switch
        {
            "levelUp" => levelUpCrystals,
            "getSkill" => getSkillCrystals,
            "getChest" => getChestCrystals,
            "doubleDamage" => doubleDamageCrystals,
            "doubleHP" => doubleHPCrystals,
            "xpBoost" => xpBoostCrystals,
            _ => [],
        };
        return table.Length > 0;
    }

    public bool TryGetResurrectCrystalTable(out int[] table) => (table = resurrectCrystals).Length > 0;
    public bool TryGetGenerateMagicCrystalsTable(out int[] table) => (table = generateMagicCrystals).Length > 0;
}
