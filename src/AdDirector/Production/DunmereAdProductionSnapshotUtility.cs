using static AdDirector.DunmereAdBuildSnapshotUtility;

namespace AdDirector;

/// <summary>Makes builds comparable. The order in which looks were unlocked doesn't count; any other order does.</summary>
public static class DunmereAdProductionSnapshotUtility
{
    [return: NotNullIfNotNull(nameof(snapshot))]
    public static DunmereAdProductionSnapshotEvidence? Capture(DunmereAdBuildSnapshot? snapshot)
    {
        if (snapshot is null) return null;
        var glamour = Copy(snapshot.glamour);
        Array.Sort(glamour.unlockedIds, StringComparer.Ordinal);
        return new()
        {
            heroVisual = Copy(snapshot.heroVisual),
            equipped = Copy(snapshot.equipped),
            stats = Copy(snapshot.stats),
            effectiveStats = CalculateEffectiveStats(snapshot),
            activeEffects = Copy(snapshot.activeEffects),
            inventory = Copy(snapshot.inventory),
            magic = Copy(snapshot.magic),
            glamour = glamour,
        };
    }

    /// <summary>Two builds are equal when these texts are.</summary>
    public static string? Content(DunmereAdBuildSnapshot? snapshot) => snapshot is null ? null : Json.Write(Capture(snapshot));

    internal static bool HaveSameJson<T>(T first, T second) => Json.Write(first) == Json.Write(second);
}
