namespace Dunmere;

public static partial class AnalyticsSegmentationService
{
    /// <summary>The player has bought something.</summary>
    public static bool IsCurrentPlayerPayerForUi() => GetEffectiveMonetizationProfileSnapshot().segmentV1 != "non_payer";
}
