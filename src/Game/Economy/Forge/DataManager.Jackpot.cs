/*
 * Keeps two counters for crystal rolls. The jackpot is asked before a roll and told afterwards
 * whether the item reached top rarity; the intro bonus gives a second item to compare, and its
 * count rises once for each roll that had one.
 */
namespace Dunmere;

/// <summary>What makes crystal rolls of the forge better: a growing jackpot, and two tries each for the first three.</summary>
public sealed partial class DataManager
{
    private const string CrystalIntroRollCountKey = "CrystalIntroRollCount";
    private const int CrystalIntroBonusRolls = 3;
    private const int TopRarity = 4;

    private static readonly Jackpot CrystalJackpot = new("CrystalJackpotCount", "CrystalJackpotTarget");

    public static int GetCrystalJackpotCount() => CrystalJackpot.Misses;
    public bool ShouldTriggerCrystalJackpot(JackpotSettings? settings) => CrystalJackpot.IsHit(settings);
    public void UpdateCrystalJackpotState(JackpotSettings? settings, LootItemData item) =>
        CrystalJackpot.Count(settings, item.rarity >= TopRarity);

    /// <summary>
    /// Counts 0, 1 and 2 still get the bonus; at 3 it ends.
    /// </summary>
    public static bool ShouldApplyCrystalIntroBonus() => SlotPrefs.GetInt(CrystalIntroRollCountKey) < CrystalIntroBonusRolls;
    public static void IncrementCrystalIntroBonusCount() =>
        SlotPrefs.SetInt(CrystalIntroRollCountKey, SlotPrefs.GetInt(CrystalIntroRollCountKey) + 1);

    /// <summary>
    /// The level of the first roll is passed in, so that both items are built for the same one.
    /// </summary>
    public LootItemData? CreateCrystalIntroBonusItem(DropRewardSettings.RewardSettings profile,
        bool forceLegendary, bool forceMagic, int lootLevel) =>
        RollForgeItem(profile, lootLevel, forceLegendary, forceMagic, out _, out _, out _);

    /// <summary>
    /// Rarity decides before amount: rarity 3 with 10 beats rarity 2 with 50. On a full tie the
    /// current item stays, and a missing candidate never wins.
    /// </summary>
    public static bool IsCrystalIntroBonusBetter(LootItemData? candidate, LootItemData? current)
    {
        if (candidate is null || current is null) return candidate is not null;
        return candidate.rarity == current.rarity ? candidate.amount > current.amount : candidate.rarity > current.rarity;
    }
}
