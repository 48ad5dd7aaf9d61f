namespace vendrel.bytebrew;

/// <summary>The calls into the vendor's package that remote configuration needs.</summary>
public interface IByteBrewRemoteConfig
{
    /// <summary>The vendor's component is there to start.</summary>
    bool IsPresent { get; }
    bool IsInitialized { get; }

    /// <summary>Values have been loaded at least once, maybe from the package's own store.</summary>
    bool HasRemoteConfigs { get; }
    void Initialize();
    void RequestRemoteConfigs(Action updated);
    string? GetRemoteConfig(string key, string fallback);
}

/// <summary>The vendor's package as the host provides it.</summary>
public static class ByteBrewSdk
{
    public static IByteBrewRemoteConfig? RemoteConfig { get; set; }
    public static IByteBrewAnalytics? Analytics { get; set; }
}
