using vendrel.remoteconfig;

namespace vendrel.appupdate.remoteconfig;

/// <summary>Reads the update configuration from a remote document, else from the fallback.</summary>
public sealed class RemoteConfigUpdateConfigProvider(
    IRemoteConfigValueReader? remoteConfig, string? configKey = null, UpdateGateConfig? fallbackConfig = null) : IUpdateConfigProvider
{
    public const string DefaultKey = "version_update_config_json";

    private readonly string _configKey = string.IsNullOrWhiteSpace(configKey) ? DefaultKey : configKey.Trim();
    private readonly UpdateGateConfig? _fallbackConfig = fallbackConfig?.Clone();

    public bool TryGetConfig(out UpdateGateConfig? config)
    {
        if (remoteConfig is not null && remoteConfig.TryGetValue(_configKey, out var value)
            && RemoteConfigUpdateJson.TryParse(value.RawValue, out config, _fallbackConfig))
            return true;
        config = _fallbackConfig?.Clone();
        return config is not null;
    }
}
