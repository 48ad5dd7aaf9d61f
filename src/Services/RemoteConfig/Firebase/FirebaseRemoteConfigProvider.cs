/*
 * Fetches and activates Firebase values and keeps a local copy of them, from which TryGetValue
 * answers. FetchAsync starts RunAsync, which checks the dependencies, sets the defaults, reads
 * what is already active, fetches, activates and reads again; FetchRoutine wraps the same task for
 * coroutines. Initialize, CancelFetch and Dispose raise _lifetimeGeneration, and a run compares
 * its own number after each await before it touches shared state. Outcomes that still count go
 * through Settle, which sets the state and the last result together.
 */
using System.Collections;
using vendrel.firebase;

namespace vendrel.remoteconfig.firebase;

/// <summary>
/// Serves what the vendor's service has activated for the keys of the defaults. Every failure keeps the values that were
/// activated before. A run that is overtaken by a later initialisation, cancellation or disposal changes nothing any more.
/// </summary>
public sealed class FirebaseRemoteConfigProvider(
    RemoteConfigDefaults? defaults, TimeSpan minimumFetchInterval, Func<Task<bool>>? dependenciesReady = null)
    : IRemoteConfigCoroutineProvider, IRemoteConfigCancelableProvider
{
    public const string Id = "firebase";

    /// <summary>
    /// Goes to the caller of an overtaken run but is never stored in LastFetchResult, which by then
    /// belongs to whoever overtook it.
    /// </summary>
    private static readonly RemoteConfigFetchResult Superseded = RemoteConfigFetchResult.Failed("Fetch superseded.");

    /// <summary>
    /// Holds defaults as well as remote values, each with its source; the key's letter case doesn't
    /// matter.
    /// </summary>
    private readonly Dictionary<string, (string Text, RemoteConfigValueSource Source)> _values = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// A negative interval counts as zero.
    /// </summary>
    private readonly TimeSpan _minimumFetchInterval = minimumFetchInterval < TimeSpan.Zero ? TimeSpan.Zero : minimumFetchInterval;
    private RemoteConfigDefaults _defaults = defaults ?? RemoteConfigDefaults.Empty;
    private int _lifetimeGeneration;
    private Task<RemoteConfigFetchResult>? _activeFetch;

    public string Name => Id;
    public bool IsEnabled { get; set; } = true;
    public RemoteConfigReadyState ReadyState { get; private set; }
    public RemoteConfigFetchResult LastFetchResult { get; private set; }
    public bool HasRemoteValues => _values.Values.Any(v => v.Source == RemoteConfigValueSource.Remote);

    /// <summary>
    /// The state to fall back on when no fresh fetch succeeded, judged by the values still held.
    /// </summary>
    private RemoteConfigReadyState Settled =>
        HasRemoteValues ? RemoteConfigReadyState.ReadyWithCached : RemoteConfigReadyState.ReadyWithDefaults;

    /// <summary>Makes the provider known to the service. Runs before the first scene.</summary>
    public static void Register() => RemoteConfigProviderRegistry.Global.Register(Id, static (selection, defaults) =>
        new FirebaseRemoteConfigProvider(defaults, selection?.MinimumFetchInterval ?? TimeSpan.FromHours(12)));

    public void Initialize(RemoteConfigDefaults defaults)
    {
        // Makes a disposed provider usable again.
        IsEnabled = true;
        _lifetimeGeneration++;
        _defaults = defaults ?? RemoteConfigDefaults.Empty;
        // Values read earlier survive a new initialization, so the state can be ReadyWithCached
        // straight away.
        ReadyState = Settled;
    }

    /// <summary>
    /// Starts nothing and leaves the values and a run in progress alone.
    /// </summary>
    public RemoteConfigFetchResult Fetch()
    {
        ReadyState = RemoteConfigReadyState.ReadyWithDefaults;
        return LastFetchResult =
            RemoteConfigFetchResult.Failed("Firebase Remote Config fetch is asynchronous. Use FetchRoutine or FetchAsync.");
    }

    /// <summary>
    /// Leaving the routine early doesn't stop the run; CancelFetch takes away its effect.
    /// </summary>
    public IEnumerator FetchRoutine()
    {
        var fetch = FetchAsync();
        while (!fetch.IsCompleted) yield return null;
    }

    /// <summary>Starts a run, or joins the one in progress.</summary>
    public Task<RemoteConfigFetchResult> FetchAsync()
    {
        if (!IsEnabled) return Task.FromResult(RemoteConfigFetchResult.Failed("Provider disposed."));
        return _activeFetch is { IsCompleted: false } ? _activeFetch : _activeFetch = RunAsync(_lifetimeGeneration);
    }

    public bool TryGetValue(string key, out string rawValue, out RemoteConfigValueSource source)
    {
        // A null key is looked up as a blank one, and " Speed " finds "speed". A key can be found
        // and still have the source Missing, when Firebase had neither a remote nor a default
        // value for it.
        var found = _values.TryGetValue(key?.Trim() ?? "", out var value);
        (rawValue, source) = found ? value : ("", RemoteConfigValueSource.Missing);
        return found;
    }

    /// <summary>
    /// The call to Firebase itself goes on; raising the number makes its run end as superseded.
    /// </summary>
    public void CancelFetch()
    {
        _lifetimeGeneration++;
        LastFetchResult = RemoteConfigFetchResult.Failed("Firebase fetch cancelled.");
        ReadyState = Settled;
    }

    public void Dispose()
    {
        IsEnabled = false;
        ReadyState = RemoteConfigReadyState.NotInitialized;
        // A run still waiting sees the new number and can't refill the values cleared below.
        _lifetimeGeneration++;
        _values.Clear();
    }

    private async Task<RemoteConfigFetchResult> RunAsync(int generation)
    {
        // Declared outside the try block so that the catch block can ask it whether the fetch was
        // throttled.
        IFirebaseRemoteConfig? sdk = null;
        try
        {
            ReadyState = RemoteConfigReadyState.Fetching;
            var ready = await (dependenciesReady ?? CheckDependencies)();
            if (IsOvertaken()) return Superseded;
            if (!ready) return KeepOrFail(false, "Firebase dependencies unavailable.");

            // The exception is caught below and ends as an ordinary failed result.
            sdk = FirebaseSdk.RemoteConfig ?? throw new InvalidOperationException("The host provides no remote configuration.");
            await sdk.SetDefaultsAsync(_defaults.Values);
            if (IsOvertaken()) return Superseded;
            // Read before fetching, so that values activated in an earlier session are held
            // already if the fetch fails; KeepOrFail then reports Cached.
            ReadKnownKeys(sdk);
            var before = sdk.Info.FetchTime;

            await sdk.FetchAsync(_minimumFetchInterval);
            if (IsOvertaken()) return Superseded;
            // A fetch can end without an exception and still not have succeeded.
            if (sdk.Info.LastFetchStatus != FirebaseFetchStatus.Success)
                return KeepOrFail(sdk.Info.LastFetchFailureReason == FirebaseFetchFailure.Throttled,
                    "Firebase fresh fetch did not succeed.");

            await sdk.ActivateAsync();
            if (IsOvertaken()) return Superseded;
            // Fetched values show only after activation, so the copy made before the fetch is out
            // of date.
            ReadKnownKeys(sdk);
            if (!HasRemoteValues) return KeepOrFail(false, "Firebase has no activated remote values.");
            // Within the minimum interval Firebase answers from its own cache and the fetch time
            // stays the same. With 12 hours set and the last fetch 2 hours ago, the result is
            // Cached; once a new fetch has moved the time, it is Success.
            return sdk.Info.FetchTime != before
                ? Settle(RemoteConfigFetchResult.Success("Firebase remote values fetched."), RemoteConfigReadyState.ReadyWithRemote)
                : Settle(RemoteConfigFetchResult.Cached("Firebase activated values reused."), RemoteConfigReadyState.ReadyWithCached);
        }
        catch (Exception error)
        {
            // Names only the type of the innermost exception, not its message.
            return IsOvertaken()
                ? Superseded
                : KeepOrFail(WasThrottled(sdk), $"Firebase fresh fetch failed: {error.GetBaseException().GetType().Name}");
        }

        bool IsOvertaken() => generation != _lifetimeGeneration;
    }

    /// <summary>
    /// Without an app from the host the answer is false, which RunAsync treats like unavailable
    /// dependencies.
    /// </summary>
    private static async Task<bool> CheckDependencies() =>
        FirebaseSdk.App is { } app && await app.CheckAndFixDependenciesAsync() == FirebaseDependencyStatus.Available;

    /// <summary>Only the keys of the defaults are known; a remote key without a default stays invisible.</summary>
    private void ReadKnownKeys(IFirebaseRemoteConfig sdk)
    {
        _values.Clear();
        foreach (var key in _defaults.Values.Keys)
        {
            var (text, source) = sdk.GetValue(key);
            // A null text is stored as an empty one, so TryGetValue never hands out null.
            _values[key] = (text ?? "", source switch
            {
                FirebaseValueSource.Remote => RemoteConfigValueSource.Remote,
                FirebaseValueSource.Default => RemoteConfigValueSource.Default,
                _ => RemoteConfigValueSource.Missing,
            });
        }
    }

    /// <summary>
    /// Remote values at hand outweigh the reason for the failure: a throttled fetch gives Cached
    /// when there are some, and Throttled only when there are none.
    /// </summary>
    private RemoteConfigFetchResult KeepOrFail(bool throttled, string message) => Settle(
        HasRemoteValues ? RemoteConfigFetchResult.Cached(message + " Retaining activated values.")
        : throttled ? RemoteConfigFetchResult.Throttled(message)
        : RemoteConfigFetchResult.Failed(message),
        Settled);

    private RemoteConfigFetchResult Settle(RemoteConfigFetchResult result, RemoteConfigReadyState state)
    {
        ReadyState = state;
        return LastFetchResult = result;
    }

    /// <summary>
    /// Called from the catch block of RunAsync, where another exception would escape and fault the
    /// task, so an error while reading the info counts as not throttled.
    /// </summary>
    private static bool WasThrottled(IFirebaseRemoteConfig? sdk)
    {
        try
        {
            return sdk?.Info is { LastFetchStatus: FirebaseFetchStatus.Failure, LastFetchFailureReason: FirebaseFetchFailure.Throttled };
        }
        catch (Exception)
        {
            return false;
        }
    }
}
