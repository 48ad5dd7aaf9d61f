/*
 * Carries the outcome of a fetch as a status with a message, and lists the ready states that
 * providers report and the service derives from such an outcome.
 */
namespace vendrel.remoteconfig;

public enum RemoteConfigFetchStatus { NotStarted = 0, Success = 1, Cached = 2, Failed = 3, Throttled = 4 }

public readonly struct RemoteConfigFetchResult
{
    /// <summary>
    /// Null in a default value, which runs no constructor; Message then reads as empty text.
    /// </summary>
    private readonly string? _message;

    private RemoteConfigFetchResult(RemoteConfigFetchStatus status, string? message) => (Status, _message) = (status, message);

    public RemoteConfigFetchStatus Status { get; }
    public string Message => _message ?? "";
    /// <summary>
    /// Failed, Throttled and NotStarted do not count, even though the service can still answer from
    /// its defaults.
    /// </summary>
    public bool HasUsableValues => Status is RemoteConfigFetchStatus.Success or RemoteConfigFetchStatus.Cached;

    /// <summary>
    /// Works because NotStarted is 0, the status of a default value.
    /// </summary>
    public static RemoteConfigFetchResult NotStarted => default;
    public static RemoteConfigFetchResult Success(string? message) => new(RemoteConfigFetchStatus.Success, message);
    public static RemoteConfigFetchResult Cached(string? message) => new(RemoteConfigFetchStatus.Cached, message);
    public static RemoteConfigFetchResult Failed(string? message) => new(RemoteConfigFetchStatus.Failed, message);
    public static RemoteConfigFetchResult Throttled(string? message) => new(RemoteConfigFetchStatus.Throttled, message);
}

public enum RemoteConfigReadyState
{
    NotInitialized = 0,
    Initializing = 1,
    ReadyWithDefaults = 2,
    Fetching = 3,
    ReadyWithRemote = 4,
    ReadyWithCached = 5,
    Failed = 6,
}
