/*
 * Connects the analytics service to its providers and follows the life of the app. OnCreated wraps
 * each enabled provider in a policy, configures the service, binds it to DunmereAnalyticsEvents
 * and only then initialises it; OnStart sends the first snapshots, and pausing or quitting
 * flushes. The static _instance marks the one live composition, and the callbacks of any other
 * return early.
 */
using vendrel.analytics;
using vendrel.firebase;

namespace Dunmere;

/// <summary>Builds the game's analytics service, each provider behind its policy, and keeps it for the whole run.</summary>
public sealed class DunmereAnalyticsComposition : Component
{
    private static DunmereAnalyticsComposition? _instance;

    public AnalyticsService? service;
    public AnalyticsSettingsAsset? settings;

    private DunmereFirebasePolicy? _firebase;

    public static bool IsFirebaseReady => _instance.Alive()?._firebase is { IsReady: true };

    private bool IsLive => _instance == this;

    public static void ResetSession()
    {
        _instance = null;
        DunmereAnalyticsEvents.Bind(null);
    }

    public static bool TryResolveProvider(AnalyticsProviderKind kind, [NotNullWhen(true)] out IAnalyticsProvider? provider)
    {
        if (AnalyticsProviderRegistry.TryCreate(kind, out provider)) return true;
        Log.Warning($"[DM Analytics] Adapter unavailable: {kind}. Events for this provider will not be sent.");
        return false;
    }

    protected override void OnCreated()
    {
        // A second composition removes itself before it touches _instance, so IsLive stays false
        // for it and its later callbacks leave the first one's service alone.
        if (_instance.Alive() is not null)
        {
            Object.Destroy();
            return;
        }
        if (service is null || settings is null)
            throw new InvalidOperationException("DM analytics requires an explicit AnalyticsService and settings asset.");
        _instance = this;
        Scenes.Keep(Object);

        var policies = new List<IAnalyticsProvider>();
        if (settings.EnableByteBrewProvider && TryResolveProvider(AnalyticsProviderKind.ByteBrew, out var byteBrew))
            policies.Add(new DunmereByteBrewPolicy(byteBrew));
        // Kept in a field as well, for IsFirebaseReady and for choosing the logging flag below.
        if (settings.EnableFirebaseProvider && TryResolveProvider(AnalyticsProviderKind.Firebase, out var firebase))
            policies.Add(_firebase = new DunmereFirebasePolicy(firebase, CheckFirebaseDependencies));
        if (policies.Count == 0)
            Log.Warning("[DM Analytics] No available production providers; the module will accept events without sending them.");

        service.ConfigureRuntime(policies, verbose: false);
        foreach (var policy in policies)
            service.SetProviderVerboseLogging(policy,
                policy == _firebase ? settings.VerboseFirebaseProvider : settings.VerboseByteBrewProvider);
        // Bound before Initialize, so that an event sent during start-up finds a service instead
        // of an exception.
        DunmereAnalyticsEvents.Bind(service);
        service.Initialize();
    }

    protected override void OnStart()
    {
        if (!IsLive) return;
        // The backfill snapshot, if one is due, goes out before the one that opens the session.
        if (AnalyticsSegmentationService.TryBackfillPayerData()) DunmereAnalyticsEvents.SendPlayerSegmentSnapshot("backfill_v1");
        DunmereAnalyticsEvents.SendPlayerSegmentSnapshot("session_start");
        StabilityDiagnostics.StartSession();
    }

    protected override void OnPauseChanged(bool paused)
    {
        if (!IsLive) return;
        StabilityDiagnostics.Mark("app", paused ? "pause" : "resume");
        if (paused) service!.Flush();
    }

    protected override void OnQuit()
    {
        if (!IsLive) return;
        StabilityDiagnostics.EndSession("quit");
        service!.Flush();
    }

    protected override void OnDestroyed()
    {
        // Only the live composition unbinds the service; a destroyed duplicate must not.
        if (IsLive) ResetSession();
    }

    public void CheckFirebaseDependencies(Action ready)
    {
        FirebaseSdk.App?.SetLogLevel(LogLevel.Warning);
        // The task is polled from a routine, so ready runs there and not on whichever thread
        // completes the check.
        StartRoutine(Await(DunmereFirebaseStartup.CheckDependenciesAsync()));

        System.Collections.IEnumerator Await(Task<FirebaseDependencyStatus> check)
        {
            while (!check.IsCompleted) yield return null;
            // Tested again after the wait, during which this composition may have been destroyed
            // or the session reset.
            if (!IsLive) yield break;
            // A check that failed or was cancelled ends here too, with a warning and without an
            // exception.
            if (check is not { IsCompletedSuccessfully: true, Result: FirebaseDependencyStatus.Available })
                Log.Warning("[DM Analytics] Firebase dependencies unavailable; queued events cannot be sent.");
            else if (FirebaseSdk.App is { HasDefaultApp: true })
            {
                ready();
                StabilityDiagnostics.OnFirebaseReady();
            }
        }
    }
}
