/*
 * Serves values from a table in memory, without any network, and stands in where no other provider
 * can be created. The source given at construction labels each value found and decides whether the
 * provider reports itself as cached or as remote.
 */
namespace vendrel.remoteconfig;

/// <summary>Serves a fixed table, which counts as complete.</summary>
public sealed class StaticRemoteConfigProvider(
    IReadOnlyDictionary<string, string>? values = null, RemoteConfigValueSource valueSource = RemoteConfigValueSource.Local)
        : IRemoteConfigProvider
{
    public const string Id = "static";

    /// <summary>
    /// Copies the given entries, so later changes to that dictionary do not show. Null gives an
    /// empty table.
    /// </summary>
    private readonly RemoteConfigTable _values = new(values!);

    public string Name => Id;
    public bool IsEnabled { get; set; } = true;
    public RemoteConfigReadyState ReadyState { get; private set; }
    public RemoteConfigFetchResult LastFetchResult { get; private set; }

    private bool IsCached => valueSource == RemoteConfigValueSource.Cached;

    /// <summary>
    /// The defaults are not needed here, since the service consults them itself when a key is
    /// missing.
    /// </summary>
    public void Initialize(RemoteConfigDefaults defaults) =>
        ReadyState = IsCached ? RemoteConfigReadyState.ReadyWithCached : RemoteConfigReadyState.ReadyWithRemote;

    public RemoteConfigFetchResult Fetch() => LastFetchResult = IsCached
        ? RemoteConfigFetchResult.Cached("Static cached config is ready.")
        : RemoteConfigFetchResult.Success("Static config is ready.");

    public bool TryGetValue(string key, out string rawValue, out RemoteConfigValueSource source)
    {
        var found = _values.TryGet(key, out rawValue);
        source = found ? valueSource : RemoteConfigValueSource.Missing;
        return found;
    }

    /// <summary>
    /// Takes effect with the next lookup; no fetch is needed.
    /// </summary>
    public void Set(string? key, string? value) => _values.Set(key, value);

    public void Dispose()
    {
        // The table stays filled, but the service skips a disabled provider and answers from its
        // defaults.
        IsEnabled = false;
        ReadyState = RemoteConfigReadyState.Failed;
    }
}
