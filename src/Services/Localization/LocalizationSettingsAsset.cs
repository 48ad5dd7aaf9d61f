/*
 * Holds a table and a configuration as a pair, which LocalizationService.ApplySettings takes over
 * when both halves are present.
 */
namespace vendrel.localization;

/// <summary>A table with the configuration that goes with it.</summary>
public sealed class LocalizationSettingsAsset(LocalizationTable? table = null, LocalizationConfig? config = null)
{
    public LocalizationTable? Table { get; private set; } = table;
    public LocalizationConfig? Config { get; private set; } = config;
    public bool HasRuntimeSetup => Table is not null && Config is not null;

    public void ConfigureRuntime(LocalizationTable? table, LocalizationConfig? config) => (Table, Config) = (table, config);

    /// <summary>
    /// Hands over both halves without asking HasRuntimeSetup, so a missing one reaches the service
    /// as null.
    /// </summary>
    public void ConfigureService(LocalizationService? service, string? language = null) => service?.Configure(Table, Config, language);
}
