using vendrel.firebase;

namespace Dunmere;

/// <summary>The one dependency check that analytics and remote configuration share.</summary>
public static class DunmereFirebaseStartup
{
    private static Task<FirebaseDependencyStatus>? _dependencyCheck;

    /// <summary>The check that runs or that succeeded; a new one after a failure.</summary>
    public static Task<FirebaseDependencyStatus> CheckDependenciesAsync() =>
        _dependencyCheck is { IsCompleted: false } or { IsCompletedSuccessfully: true, Result: FirebaseDependencyStatus.Available }
            ? _dependencyCheck
            : _dependencyCheck = FirebaseSdk.App?.CheckAndFixDependenciesAsync() ?? Task.FromResult(FirebaseDependencyStatus.Unavailable);

    public static async Task<bool> EnsureAvailableAsync() => await CheckDependenciesAsync() == FirebaseDependencyStatus.Available;

    /// <summary>Forgets the check. Runs once before the first scene.</summary>
    internal static void ResetStatics() => _dependencyCheck = null;
}
