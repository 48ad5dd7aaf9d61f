using vendrel.remoteconfig;

namespace vendrel.appupdate.remoteconfig;

/// <summary>Reads the update configuration from a remote document, else from the fallback.</summary>
public sealed class RemoteConfigUpdateConfigProvider(
    IRemoteConfigValueReader? remoteConfig, string? configKey = null, UpdateGateConfig? fallbackConfig = null) : IUpdateConfigProvider
{
    public const string DefaultKey = "version_update_config_json";

    private readonly string _configKey = string.IsNullOrWhiteSpace(configKey) ? DefaultKey : configKey.Trim();
    private readonly UpdateGateConfig? _fallbackConfig = fallbackConfig?.Clone();
    private string? _text;
    private UpdateGateConfig? _parsed;

    public bool TryGetConfig(out UpdateGateConfig? config)
    {
        var text = remoteConfig is not null && remoteConfig.TryGetValue(_configKey, out var value) ? value.RawValue : "";
        if (text != _text)
        {
            // The gate asks every frame while a prompt may show.
            _text = text;
            _parsed = RemoteConfigUpdateJson.TryParse(text, out var parsed, _fallbackConfig) ? parsed : _fallbackConfig;
        }
        config = _parsed?.Clone();
        return config is not null;
    }
}
