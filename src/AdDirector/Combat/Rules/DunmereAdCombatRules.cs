/*
 * Chances are rolled against clamped limits, and damage and healing are turned into whole numbers,
 * each with its own rounding.
 */
namespace AdDirector;

/// <summary>The numbers of a staged fight.</summary>
public static class DunmereAdCombatRules
{
    public static bool RollCrit(float critPercent) => Chance.Range(0, 100) < Math.Clamp(MathF.Round(critPercent), 0, 100);
    /// <summary>
    /// Whole-number division drops the rest: 35 becomes 455 / 10 = 45.
    /// </summary>
    public static int ApplyCritMultiplier(int damage) => Math.Max(damage * 13 / 10, 0);
    public static bool RollLeechProc(float chance) => Chance.Value < Math.Clamp(chance, 0, 1);
    public static bool RollBurnProc(float chance) => Chance.Value < Math.Clamp(chance, 0, 1);

    public static int ComputeLeechHeal(int actualHealthDamage, float leechPercent) =>
        actualHealthDamage <= 0 || leechPercent <= 0 ? 0 : (int)MathF.Ceiling(actualHealthDamage * leechPercent / 100);

    /// <summary>
    /// Cuts off the fraction: 120 health at 3 percent gives 0.72, so 0, and AdBurns then deals
    /// nothing on that tick.
    /// </summary>
    public static int ComputeBurnTickDamage(int enemyMaximumHealth, float burnPercent) =>
        enemyMaximumHealth <= 0 || burnPercent <= 0 ? 0 : (int)(enemyMaximumHealth / 500f * burnPercent);
}
