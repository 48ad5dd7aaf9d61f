/*
 * Gives the game its remote settings in two stages. Init applies the snapshot that an earlier run
 * left in Prefs, then builds the provider and the service and starts FetchAndApply. That routine
 * waits, checks Firebase where it is the provider, fetches within a time window and hands the
 * outcome to Complete, which applies and stores new values or leaves the present ones in force.
 * DunmereRemoteTuning must exist before Init runs. In Complete, MarkReady comes after Apply, so
 * that those released by it find the new values.
 */
using System.Collections;
using System.Text.Json;
using vendrel.firebase;
using vendrel.remoteconfig;
using vendrel.remoteconfig.firebase;

namespace Dunmere;

/// <summary>
/// Decides what the game runs with: at once the values of the last run, then, within a short window, what a fetch brings.
/// Whatever happens, it ends by calling the configuration ready, so that nobody waits for it for ever.
/// </summary>
public sealed class DunmereRemoteConfigComposition : Component
{
    public const string CachedPayloadKey = "remote_config.cached_payload.v1";
    public const string AppliedSourceKey = "remote_config.applied_source.v1";
    public const string AppliedRevisionKey = "remote_config.applied_revision.v1";
    private const float DependencyLimit = 5;

    private static DunmereRemoteConfigComposition? _instance;
    private bool _initialized;
    private IRemoteConfigProvider? _runtimeProvider;
    private RemoteConfigPayload _kept = new();

    public RemoteConfigSettingsAsset? settings;

    /// <summary>Real seconds before anything is fetched.</summary>
    public float initDelaySeconds = 2;

    /// <summary>Real seconds that a fetch may take.</summary>
    public float startupDeadlineSeconds = 3;

    public static DunmereRemoteConfigComposition? instance => _instance.Alive();

    /// <summary>For those who want a value as text.</summary>
    public RemoteConfigService? Service { get; private set; }

    protected override void OnCreated()
    {
        // A second component destroys its own object and returns before Init, so it creates no
        // provider and starts no fetch of its own.
        if (instance is not null)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        Scenes.Keep(Object);
        Init();
    }

    protected override void OnDestroyed() => _runtimeProvider?.Dispose();

    public void Init()
    {
        if (_initialized) return;
        // Set before the work, so a second call does nothing even when the first ended in an
        // exception.
        _initialized = true;
        if (DunmereRemoteTuning.instance is null)
            throw new InvalidOperationException("DM remote tuning must exist before remote config composition.");
        if (settings is not null) _kept = DunmereRemoteConfigSchema.Read(settings.BuildDefaults());
        if (TryReadCache(out var snapshot))
        {
            // A snapshot stored without a source counts as "legacy" and is kept. Only one from the
            // static provider gives way, and only when there are settings: then Apply gets their
            // present defaults and not the snapshot.
            var source = Prefs.GetString(AppliedSourceKey, "legacy");
            // What lay with the game then may lie there with other values now.
            if (settings is null || source != StaticRemoteConfigProvider.Id) _kept = snapshot;
            Apply(_kept);
            Trace($"applied persisted snapshot source={source} revision={Prefs.GetString(AppliedRevisionKey, "legacy")}");
        }
        if (settings is null) throw new InvalidOperationException("DM Remote Config settings are missing.");

        var defaults = DunmereRemoteConfigSchema.BuildDefaults();
        defaults.Set(DunmereRemoteConfigCandidateValidator.RevisionKey, "");
        foreach (var entry in settings.Defaults) defaults.Set(entry.key, entry.value);

        var selection = settings.BuildProviderSelection();
        var registry = RemoteConfigProviderRegistry.Global;
        // Registered before TryCreate, which looks the provider up by its id. The lambda is
        // static, so the global registry holds no reference to this component through it. Without
        // a minimum interval in the selection, one hour applies.
        registry.Register(FirebaseRemoteConfigProvider.Id, static (selection, defaults) => new FirebaseRemoteConfigProvider(
            defaults, selection?.MinimumFetchInterval ?? TimeSpan.FromHours(1), DunmereFirebaseStartup.EnsureAvailableAsync));
        if (!registry.TryCreate(selection.ProviderId, selection, defaults, out _runtimeProvider))
            throw new InvalidOperationException($"Required Remote Config adapter is missing: {selection.ProviderId}");

        Service = new(_runtimeProvider, defaults);
        Service.Initialize();
        StartRoutine(FetchAndApply());
    }

    /// <summary>The snapshot of an earlier run. One that can't be read is deleted.</summary>
    public static bool TryReadCache([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out RemoteConfigPayload? payload)
    {
        // Set first, so that after a JsonException the out value is null and the method answers
        // false.
        payload = null;
        try
        {
            payload = Json.Read<RemoteConfigPayload>(Prefs.GetString(CachedPayloadKey));
        }
        catch (JsonException error)
        {
            Log.Warning($"[DM Remote Config] '{CachedPayloadKey}' is damaged and thrown away: {error.Message}");
            Prefs.Delete(CachedPayloadKey);
        }
        return payload is not null;
    }

    public static void Apply(RemoteConfigPayload payload)
    {
        // Tuning takes the payload first; menus and prices are refreshed afterwards, so that they
        // work from the new numbers.
        DunmereRemoteTuning.instance?.ApplyConfig(payload);
        if (UpgraderMenu.instance.Alive() is { } hub)
        {
            hub.UpdateSlots();
            hub.ManualUpdate();
        }
        MenuManager.instance.Alive()?.RefreshPrestigeButtonAvailability();
        Payout.RefreshPrices();
    }

    public static void Trace(string message) => Log.Info("[DM Remote Config] " + message);

    public IEnumerator FetchAndApply()
    {
        yield return Wait.RealSeconds(Math.Max(initDelaySeconds, 0));
        if (_runtimeProvider!.Name == FirebaseRemoteConfigProvider.Id)
        {
            var check = DunmereFirebaseStartup.CheckDependenciesAsync();
            // The limit doesn't end the wait. If the check takes 8 seconds, MarkReady runs after
            // about 5, and the fetch still starts after 8, so its values can arrive when readiness
            // has long been announced.
            yield return WaitForReadinessWithFallback(() => check.IsCompleted, RealTime, DependencyLimit, MarkReady);
            if (check is not { IsCompletedSuccessfully: true, Result: FirebaseDependencyStatus.Available })
            {
                MarkReady();
                yield break;
            }
        }
        yield return FetchWithinStartupWindow(Service!, RealTime, startupDeadlineSeconds, Complete);
    }

    /// <summary>Waits for the condition however long it takes; once the time is over, the fallback runs meanwhile.</summary>
    public static IEnumerator WaitForReadinessWithFallback(Func<bool> condition, Func<double> clock, float seconds, Action fallback)
    {
        var deadline = clock() + Math.Max(seconds, 0);
        var fellBack = false;
        // The condition is tested before the clock, so one that already holds ends the routine
        // without a frame's wait and without the fallback. With the clock at 10 and 5 seconds
        // allowed, the fallback runs once, in the first pass at 15 or later.
        while (!condition())
        {
            if (!fellBack && clock() >= deadline)
            {
                fellBack = true;
                fallback();
            }
            yield return null;
        }
    }

    /// <summary>Fetches until the time is over, and tells whether there are usable values.</summary>
    public static IEnumerator FetchWithinStartupWindow(RemoteConfigService service, Func<double> clock,
        float seconds, Action<bool> completed)
    {
        var deadline = clock() + Math.Max(seconds, 0);
        var fetch = service.FetchRoutine();
        try
        {
            // Steps the fetch by hand, which allows it to be dropped between two steps. With the
            // clock at 10 and 3 seconds allowed, steps are taken until just before 13; then
            // completed gets false, even if an answer would come a moment later. Zero or negative
            // seconds mean no step at all.
            while (clock() < deadline)
            {
                if (!fetch.MoveNext())
                {
                    completed(service.LastFetchResult.HasUsableValues);
                    yield break;
                }
                yield return fetch.Current;
            }
            completed(false);
        }
        finally
        {
            (fetch as IDisposable)?.Dispose();
        }
    }

    private void Complete(bool usable)
    {
        var (provider, status, revision) = (_runtimeProvider!.Name, Service!.LastFetchResult.Status, "");
        RemoteConfigPayload? payload = null;
        // Firebase values are accepted or rejected as a whole by TryRead. Those of another
        // provider go through ReadPartial, which gets _kept and reports single mistakes to the
        // log; their revision stays empty.
        if (usable && provider != FirebaseRemoteConfigProvider.Id)
            payload = DunmereRemoteConfigCandidateValidator.ReadPartial(
                Service, _kept, static mistake => Log.Warning($"[DM Remote Config] Left out: {mistake}"));
        else if (usable && !DunmereRemoteConfigCandidateValidator.TryRead(Service, out payload, out revision, out var error))
            Log.Warning($"[DM Remote Config] Candidate rejected: {error}");
        if (payload is null)
        {
            MarkReady();
            Trace($"fallback ready provider={provider} fetch_status={status}");
            return;
        }

        Apply(payload);
        Trace($"applied provider={provider} status={status} revision={revision} "
            + $"mapped_keys={DunmereRemoteConfigSchema.BuildValueTypes().Count}");
        Keep(payload, provider, revision);
        MarkReady();
    }

    private static void Keep(RemoteConfigPayload payload, string provider, string revision)
    {
        try
        {
            // The payload is written before its source and revision. If it has no JSON form, all
            // three entries keep their old content and still belong together.
            Prefs.SetString(CachedPayloadKey, Json.Write(payload));
        }
        catch (ArgumentException error)
        {
            // An unchecked provider may send an endless number, which has no JSON form.
            Log.Warning($"[DM Remote Config] The values are not kept for the next start: {error.Message}");
            return;
        }
        Prefs.SetString(AppliedSourceKey, provider);
        Prefs.SetString(AppliedRevisionKey, revision);
        Prefs.Save();
    }

    private static void MarkReady()
    {
        if (DunmereRemoteTuning.instance is { } tuning) tuning.RemoteConfigReady = true;
        TimerWaits.Check();
    }

    private static double RealTime() => Clock.RealTime;
}
