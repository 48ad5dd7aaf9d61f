namespace Dunmere;

public enum DebugMonetizationProfile { Auto = 0, ColdNonPayer = 1, RewardedNonPayer = 2, Payer = 3, CrystalBuyer = 4, MultiPayer = 5 }

/// <param name="segmentV1">Such as "non_payer" or "core_payer".</param>
/// <param name="source">"live", or "debug:" and the name of a developer's profile.</param>
public readonly record struct MonetizationProfileSnapshot(
    int purchaseCount, int crystalPackCount, float rewarded30d, string segmentV1, string source)
{
    public bool IsPayer => purchaseCount > 0;
}
