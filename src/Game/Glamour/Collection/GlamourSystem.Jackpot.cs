/*
 * Decides whether a crystal roll is forced to Legendary, from two numbers kept in SlotPrefs: the
 * misses so far and the target that ends them. ShouldTriggerCrystalJackpot reads both, and
 * UpdateCrystalJackpotState then counts a miss or, on a Legendary, clears the count and draws a
 * new target.
 */
namespace Dunmere;

/// <summary>Each crystal roll without a Legendary makes one likelier, until a count that was drawn in secret makes it certain.</summary>
public static partial class GlamourSystem
{
    private const string JackpotCountKey = "GlamourCrystalJackpotCount", JackpotTargetKey = "GlamourCrystalJackpotTarget";

    private static bool TryGetCrystalJackpotSettings(out GlamourJackpotSettings settings) => (settings = Config!.crystalJackpot).enabled;

    private static bool ShouldTriggerCrystalJackpot(GlamourJackpotSettings settings)
    {
        var misses = GetCrystalJackpotCount();
        if (misses >= GetCrystalJackpotTarget(settings)) return true;
        // The + 1 makes the chance grow at startAfter itself: base 0.01, growth 0.005 and
        // startAfter 20 give 0.015 at 20 misses and 0.035 at 24.
        var grown = Math.Min(settings.maxChance, settings.baseChance + settings.growthPerMiss * (misses - settings.startAfter + 1));
        return Chance.Value < (misses < settings.startAfter ? settings.baseChance : grown);
    }

    private static void UpdateCrystalJackpotState(GlamourJackpotSettings settings, GlamourItemDefinition item)
    {
        if (item.rarity == GlamourRarity.Legendary) ResetCrystalJackpot(settings);
        else SetCrystalJackpotCount(GetCrystalJackpotCount() + 1);
    }

    private static void ResetCrystalJackpot(GlamourJackpotSettings settings)
    {
        SetCrystalJackpotCount(0);
        DrawJackpotTarget(settings);
    }

    private static int GetCrystalJackpotCount() => SlotPrefs.GetInt(JackpotCountKey);

    private static void SetCrystalJackpotCount(int count) => SlotPrefs.SetInt(JackpotCountKey, Math.Max(0, count));

    private static int GetCrystalJackpotTarget(GlamourJackpotSettings settings)
    {
        var (low, high) = JackpotTargets(settings);
        var target = SlotPrefs.GetInt(JackpotTargetKey);
        // A stored target outside the present range, as after a change of settings, is drawn anew.
        return target >= low && target <= high ? target : DrawJackpotTarget(settings);
    }

    private static int DrawJackpotTarget(GlamourJackpotSettings settings)
    {
        var (low, high) = JackpotTargets(settings);
        // The upper end of Range is exclusive, hence the + 1.
        var target = Chance.Range(low, high + 1);
        SlotPrefs.SetInt(JackpotTargetKey, target);
        return target;
    }

    private static (int Low, int High) JackpotTargets(GlamourJackpotSettings settings)
    {
        // Keeps the range valid: settings of 0 and 0 give 1 to 1.
        var low = Math.Max(1, settings.minRolls);
        return (low, Math.Max(settings.maxRolls, low));
    }
}
