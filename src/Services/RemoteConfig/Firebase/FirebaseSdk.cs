namespace vendrel.firebase;

public enum FirebaseDependencyStatus { Available = 0, Unavailable = 1 }

/// <summary>The app that all services of the vendor share.</summary>
public interface IFirebaseApp
{
    bool HasDefaultApp { get; }
    void SetLogLevel(LogLevel level);
    Task<FirebaseDependencyStatus> CheckAndFixDependenciesAsync();
}

public enum FirebaseFetchStatus { Success = 0, Failure = 1, Pending = 2 }

public enum FirebaseFetchFailure { Invalid = 0, Throttled = 1, Error = 2 }

public enum FirebaseValueSource { Static = 0, Remote = 1, Default = 2 }

/// <summary>When values last arrived, and how the last fetch went.</summary>
public readonly record struct FirebaseFetchInfo(DateTime FetchTime, FirebaseFetchStatus LastFetchStatus,
    FirebaseFetchFailure LastFetchFailureReason);

/// <summary>The vendor's remote configuration: what was fetched counts once it is activated, and then outlives the run.</summary>
public interface IFirebaseRemoteConfig
{
    FirebaseFetchInfo Info { get; }
    Task SetDefaultsAsync(IReadOnlyDictionary<string, string> defaults);

    /// <summary>Goes to the network only when what was fetched last is older than the interval.</summary>
    Task FetchAsync(TimeSpan minimumInterval);

    /// <summary>True when the active values have changed.</summary>
    Task<bool> ActivateAsync();

    (string? Text, FirebaseValueSource Source) GetValue(string key);
}

/// <summary>The vendor's packages as the host provides them.</summary>
public static class FirebaseSdk
{
    public static IFirebaseApp? App { get; set; }
    public static IFirebaseRemoteConfig? RemoteConfig { get; set; }
    public static IFirebaseAnalytics? Analytics { get; set; }
    public static IFirebaseCrashlytics? Crashlytics { get; set; }
}
