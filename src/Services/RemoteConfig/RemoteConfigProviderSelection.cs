/*
 * Holds the cleaned-up choice of a provider on its way from the settings through the registry to a
 * provider factory.
 */
namespace vendrel.remoteconfig;

/// <summary>Which provider to create, and with what.</summary>
public sealed class RemoteConfigProviderSelection(
    string? providerId,
    IReadOnlyDictionary<string, string>? staticValues,
    RemoteConfigValueSource staticValueSource,
    bool fallbackToStatic,
    TimeSpan? minimumFetchInterval = null)
{
    /// <summary>
    /// A blank id selects the static provider, so this is never null or blank.
    /// </summary>
    public string ProviderId { get; } = string.IsNullOrWhiteSpace(providerId) ? StaticRemoteConfigProvider.Id : providerId.Trim();
    public IReadOnlyDictionary<string, string>? StaticValues { get; } = staticValues;
    public RemoteConfigValueSource StaticValueSource { get; } = staticValueSource;
    public bool FallbackToStatic { get; } = fallbackToStatic;
    /// <summary>
    /// Minus five seconds becomes zero. Null compares as false here and stays null, meaning no
    /// interval was given.
    /// </summary>
    public TimeSpan? MinimumFetchInterval { get; } = minimumFetchInterval < TimeSpan.Zero ? TimeSpan.Zero : minimumFetchInterval;

    public static RemoteConfigProviderSelection Static(IReadOnlyDictionary<string, string>? values, RemoteConfigValueSource source) =>
        new(StaticRemoteConfigProvider.Id, values, source, fallbackToStatic: true);
}
