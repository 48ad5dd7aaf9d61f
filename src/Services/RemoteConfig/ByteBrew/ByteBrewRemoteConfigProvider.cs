/*
 * Copies the vendor's values into a local table, from which TryGetValue answers without calling
 * the vendor. FetchRoutine starts the vendor's component, waits for it, requests the configs and
 * waits again, each time with a limit; Fetch takes only what is already loaded. Both end in
 * Succeed, which rebuilds the table, or in Fail, which leaves it alone, and both report through
 * LastFetchResult and ReadyState.
 */
using System.Collections;
using Engine;
using vendrel.bytebrew;

namespace vendrel.remoteconfig.bytebrew;

/// <summary>Serves the vendor's remote configs for the keys of the defaults. A failed fetch keeps what there was.</summary>
public sealed class ByteBrewRemoteConfigProvider(RemoteConfigDefaults? defaults = null) : IRemoteConfigCoroutineProvider
{
    public const string Id = "bytebrew";
    private const double InitializationLimit = 15;
    /// <summary>
    /// Counted from the request and not from the start of the routine, so the two waits together
    /// may last up to 15 + 25 = 40.
    /// </summary>
    private const double FetchLimit = 25;

    private readonly RemoteConfigTable _values = new();
    private RemoteConfigDefaults _defaults = defaults ?? RemoteConfigDefaults.Empty;

    public string Name => Id;
    public bool IsEnabled => true;
    public RemoteConfigReadyState ReadyState { get; private set; }
    public RemoteConfigFetchResult LastFetchResult { get; private set; }

    /// <summary>Makes the provider known to the service. Runs before the first scene.</summary>
    public static void Register() =>
        RemoteConfigProviderRegistry.Global.Register(Id, static (_, defaults) => new ByteBrewRemoteConfigProvider(defaults));

    /// <summary>
    /// The table isn't rebuilt here; the keys of the new defaults take effect with the next
    /// successful fetch.
    /// </summary>
    public void Initialize(RemoteConfigDefaults defaults)
    {
        _defaults = defaults ?? RemoteConfigDefaults.Empty;
        ReadyState = RemoteConfigReadyState.ReadyWithDefaults;
    }

    public RemoteConfigFetchResult Fetch()
    {
        if (ByteBrewSdk.RemoteConfig is { HasRemoteConfigs: true } sdk)
            Succeed(sdk, RemoteConfigFetchResult.Cached("ByteBrew remote configs were already available."));
        else
            Fail("ByteBrew remote configs are not ready. Use FetchRoutine for asynchronous fetch.");
        return LastFetchResult;
    }

    /// <summary>
    /// As an iterator it does nothing until it is stepped, and its outcome has to be read from
    /// LastFetchResult.
    /// </summary>
    public IEnumerator FetchRoutine()
    {
        ReadyState = RemoteConfigReadyState.Fetching;
        if (ByteBrewSdk.RemoteConfig is not { IsPresent: true } sdk)
        {
            Fail("ByteBrew component is not present in the scene. Add the ByteBrew prefab or component explicitly before fetching "
                + "remote config.");
            yield break;
        }
        sdk.Initialize();
        var start = Clock.RealTime;
        while (!sdk.IsInitialized && Clock.RealTime - start < InitializationLimit) yield return null;
        if (!sdk.IsInitialized)
        {
            Fail("ByteBrew initialization timed out.");
            yield break;
        }

        var updated = false;
        // A callback that comes after the wait has ended sets only this local variable and doesn't
        // change the table.
        sdk.RequestRemoteConfigs(() => updated = true);
        start = Clock.RealTime;
        // If configs are loaded already, the wait is skipped, and the result is Cached unless the
        // callback came during the request itself.
        var available = sdk.HasRemoteConfigs;
        while (!updated && !available && Clock.RealTime - start < FetchLimit)
        {
            // Read before the yield, so the callback gets one more step after configs appear. If
            // it comes in that step, the result is Success and not Cached.
            available = sdk.HasRemoteConfigs;
            yield return null;
        }
        if (updated) Succeed(sdk, RemoteConfigFetchResult.Success("ByteBrew remote configs updated."));
        else if (available) Succeed(sdk, RemoteConfigFetchResult.Cached("ByteBrew cached remote configs available."));
        else Fail("ByteBrew remote config fetch timed out.");
    }

    public bool TryGetValue(string key, out string rawValue, out RemoteConfigValueSource source)
    {
        var found = _values.TryGet(key, out rawValue);
        source = found ? RemoteConfigValueSource.Remote : RemoteConfigValueSource.Missing;
        return found;
    }

    public void Dispose() => _values.Clear();

    private void Succeed(IByteBrewRemoteConfig sdk, RemoteConfigFetchResult result)
    {
        // Cleared first, so that keys no longer among the defaults disappear.
        _values.Clear();
        foreach (var (key, fallback) in _defaults.Values) _values.Set(key, sdk.GetRemoteConfig(key, fallback));
        LastFetchResult = result;
        ReadyState = result.Status == RemoteConfigFetchStatus.Success
            ? RemoteConfigReadyState.ReadyWithRemote
            : RemoteConfigReadyState.ReadyWithCached;
    }

    /// <summary>
    /// The state becomes ReadyWithDefaults even if the table still holds values from an earlier
    /// fetch.
    /// </summary>
    private void Fail(string message)
    {
        LastFetchResult = RemoteConfigFetchResult.Failed(message);
        ReadyState = RemoteConfigReadyState.ReadyWithDefaults;
    }
}
