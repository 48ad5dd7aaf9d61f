namespace Dunmere;

/// <summary>Features of the hub whose unlock is presented to the player. The number is their place in the stored mask.</summary>
public enum FeatureUnlockPresentationId { BoosterXp, BoosterSkill, Forge, BoosterAtk, BoosterHp, Glamour, Dungeon }

/// <summary>
/// The unlocks that the player has yet to be shown, kept per save slot: what a battle earned is presented on a later return
/// to the hub, even after a restart.
/// </summary>
public static class FeatureUnlockPresentationQueue
{
    private const string PendingMask = "FeatureUnlockPresentationPendingMask";

    public static readonly IReadOnlyList<FeatureUnlockPresentationId> PresentationOrder = Enum.GetValues<FeatureUnlockPresentationId>();

    /// <summary>True when the feature was not waiting before.</summary>
    public static bool Enqueue(FeatureUnlockPresentationId featureId)
    {
        if (IsPending(featureId)) return false;
        SlotPrefs.SetInt(PendingMask, SlotPrefs.GetInt(PendingMask) | Bit(featureId));
        return true;
    }

    public static bool IsPending(FeatureUnlockPresentationId featureId) => (SlotPrefs.GetInt(PendingMask) & Bit(featureId)) != 0;

    public static bool TryGetNext(out FeatureUnlockPresentationId featureId)
    {
        foreach (var id in PresentationOrder)
        {
            featureId = id;
            if (IsPending(id)) return true;
        }
        featureId = default;
        return false;
    }

    public static void Complete(FeatureUnlockPresentationId featureId)
    {
        var mask = SlotPrefs.GetInt(PendingMask) & ~Bit(featureId);
        if (mask == 0) SlotPrefs.Delete(PendingMask);
        else SlotPrefs.SetInt(PendingMask, mask);
    }

    private static int Bit(FeatureUnlockPresentationId featureId) => (uint)featureId < 32
        ? 1 << (int)featureId
        : throw new ArgumentOutOfRangeException(nameof(featureId), "Feature presentation id does not fit the pending mask.");
}
