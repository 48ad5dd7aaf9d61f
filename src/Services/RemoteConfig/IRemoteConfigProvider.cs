using System.Collections;
using vendrel.core;

namespace vendrel.remoteconfig;

/// <summary>The source of remote values behind a service.</summary>
public interface IRemoteConfigProvider : IVendrelProvider
{
    string Name { get; }
    RemoteConfigReadyState ReadyState { get; }
    RemoteConfigFetchResult LastFetchResult { get; }
    void Initialize(RemoteConfigDefaults defaults);
    RemoteConfigFetchResult Fetch();
    bool TryGetValue(string key, out string rawValue, out RemoteConfigValueSource source);
}

/// <summary>A provider whose fetch takes several frames. Its outcome is the provider's last fetch result.</summary>
public interface IRemoteConfigCoroutineProvider : IRemoteConfigProvider
{
    IEnumerator? FetchRoutine();
}

/// <summary>A provider whose running fetch can be abandoned.</summary>
public interface IRemoteConfigCancelableProvider : IRemoteConfigProvider
{
    void CancelFetch();
}
