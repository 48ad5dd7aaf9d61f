/*
 * Steers a coin or crystal roll to a missing item once enough rolls have gone by without anything
 * new. Roll passes the rarity it drew to TryApplyCollectionCatchup, which tests the dry streak,
 * the missing items and the completion before it draws against GetCollectionCatchupChance. After
 * the drop is applied, UpdateCollectionCatchupCounters moves the streaks kept in _save, so that
 * must come last. Coins and crystals have separate streaks.
 */
namespace Dunmere;

/// <summary>When a nearly complete collection has had nothing new for long, rolls are steered to what is missing.</summary>
public static partial class GlamourSystem
{
    /// <summary>
    /// Lets a share that rounding left a hair under the required completion still pass.
    /// </summary>
    private const float CompletionTolerance = 0.0001f;

    /// <summary>Rolls without a new item from which on there is a chance.</summary>
    public static int GetCatchupStartAfter(GlamourCollectionCatchupSettings settings, bool isCrystal) =>
        Threshold(settings, Math.Max(0, settings.startAfterRollsWithoutNew), isCrystal);

    /// <summary>Rolls without a new item from which on it is certain.</summary>
    public static int GetCatchupGuaranteeAfter(GlamourCollectionCatchupSettings settings, bool isCrystal) =>
        Math.Max(Threshold(settings, settings.guaranteeAfterRollsWithoutNew, isCrystal), GetCatchupStartAfter(settings, isCrystal));

    public static float GetCollectionCatchupChance(GlamourCollectionCatchupSettings settings, int rollsSinceNew, bool isCrystal)
    {
        // With start 30, guarantee 90 and chances 0.2 to 1, 60 dry coin rolls give 0.2 + 0.8 * 30
        // / 60 = 0.6.
        var (start, guarantee) = (GetCatchupStartAfter(settings, isCrystal), GetCatchupGuaranteeAfter(settings, isCrystal));
        if (rollsSinceNew >= guarantee) return 1;
        var low = Math.Clamp(settings.startChance, 0, 1);
        var high = Math.Clamp(settings.maxChance, low, 1);
        // Equal thresholds would divide by zero, so they take the high chance instead.
        return start >= guarantee ? high : float.Lerp(low, high, Math.Max(0f, rollsSinceNew - start) / (guarantee - start));
    }

    /// <summary>
    /// Crystal rolls get there sooner: a multiplier of 0.6 turns 30 and 90 into 18 and 54.
    /// </summary>
    private static int Threshold(GlamourCollectionCatchupSettings settings, int rolls, bool isCrystal) =>
        isCrystal ? (int)MathF.Round(Math.Clamp(settings.crystalRollThresholdMultiplier, 0.1f, 1) * rolls) : rolls;

    private static bool TryApplyCollectionCatchup(GlamourRarity pickedRarity, bool isCrystal, out GlamourItemDefinition? item)
    {
        item = null;
        if (Config?.collectionCatchup is not { enabled: true } settings) return false;
        var rolls = RollsSinceNewItem(isCrystal);
        if (rolls < GetCatchupStartAfter(settings, isCrystal)) return false;

        var unlocked = UnlockedItems();
        var wanted = unlocked.FindAll(one => !IsOwned(one) && (!settings.usePickedRarityOrHigher || one.rarity >= pickedRarity));
        // This also covers an empty unlocked list, which would otherwise be the divisor below.
        if (wanted.Count == 0) return false;
        var completion = (float)unlocked.Count(IsOwned) / unlocked.Count;
        if (completion + CompletionTolerance < Math.Clamp(settings.minCollectionCompletion, 0, 1)) return false;

        var chance = GetCollectionCatchupChance(settings, rolls, isCrystal);
        // A chance of 1 skips the draw, so the guarantee doesn't hang on it.
        if (chance < 1 && Chance.Value >= chance) return false;
        item = AnyOf(wanted);
        return true;
    }

    private static void UpdateCollectionCatchupCounters(GlamourDropResult result, bool isCrystal)
    {
        // A new item from coins clears the coin streak and the total, but leaves the crystal
        // streak as it was.
        Count(ref RollsSinceNewItem(isCrystal));
        Count(ref _save!.totalRollsSinceNewItem);
        if (result.collectionCatchupApplied) _save.collectionCatchupTriggers = Math.Max(0, _save.collectionCatchupTriggers) + 1;
        Save();

        void Count(ref int rolls) => rolls = result.isNew ? 0 : Math.Max(0, rolls) + 1;
    }

    /// <summary>
    /// Returns a reference so that Count can write straight into _save, which must be loaded by
    /// then.
    /// </summary>
    private static ref int RollsSinceNewItem(bool isCrystal) =>
        ref isCrystal ? ref _save!.crystalRollsSinceNewItem : ref _save!.coinRollsSinceNewItem;
}
