namespace vendrel.remoteconfig;

/// <summary>Where a value came from.</summary>
public enum RemoteConfigValueSource
{
    Missing = 0,
    Default = 1,

    /// <summary>From a table built into the app.</summary>
    Local = 2,

    /// <summary>From a stored earlier result.</summary>
    Cached = 3,
    Remote = 4,
}

public readonly struct RemoteConfigValue(string? key, string? rawValue, RemoteConfigValueSource source)
{
    public string Key { get; } = key ?? "";
    public string RawValue { get; } = rawValue ?? "";
    public RemoteConfigValueSource Source { get; } = source;
    public bool Exists => Source != RemoteConfigValueSource.Missing;

    public static RemoteConfigValue Missing(string? key) => new(key, "", RemoteConfigValueSource.Missing);
}

/// <summary>Reads remote values as text.</summary>
public interface IRemoteConfigValueReader
{
    bool TryGetValue(string? key, out RemoteConfigValue value);
    string GetString(string? key, string defaultValue);
}

public interface IRemoteConfigService : IRemoteConfigValueReader;
