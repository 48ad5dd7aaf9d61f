namespace Dunmere;

/// <summary>Sorts players by what they have bought.</summary>
public static partial class AnalyticsSegmentationService
{
    public static MonetizationProfileSnapshot GetEffectiveMonetizationProfileSnapshot() => new();
}

public partial record struct MonetizationProfileSnapshot()
{
    /// <summary>Such as "non_payer" or "core_payer".</summary>
    public string segmentV1 = "non_payer";
}
