/*
 * Holds the editable settings of the remote configuration and turns them into what the running
 * code uses. The public fields may contain nulls, blanks and negative numbers; the properties and
 * Build methods clean these up on each read. CreateService passes the resulting selection and
 * defaults to the service factory, while experiments are built separately from their own rows.
 */
using System.Diagnostics.CodeAnalysis;
using vendrel.core;

namespace vendrel.remoteconfig;

public sealed class RemoteConfigEntry
{
    public string key = "";
    public string value = "";
}

public sealed class RemoteConfigExperimentConfig
{
    public string experimentId = "";
    public string configKey = "";
    public string defaultVariant = "";
    /// <summary>
    /// Null is allowed and gives an empty set of variants in the definition.
    /// </summary>
    public List<string>? allowedVariants = [];
}

/// <summary>An experiment as it runs. Variant ids are trimmed and differ in more than letter case.</summary>
public sealed class RemoteExperimentDefinition(string? experimentId, string? configKey, string? defaultVariantId,
    IEnumerable<string?>? allowedVariantIds)
{
    public string ExperimentId { get; } = experimentId ?? "";
    public string ConfigKey { get; } = configKey ?? "";
    public string DefaultVariantId { get; } = defaultVariantId ?? "";

    /// <summary>
    /// Blank ids are dropped and doubles merge: "A", " a " and "" leave one variant, and a lookup
    /// for "a" finds it.
    /// </summary>
    public IReadOnlySet<string> AllowedVariantIds { get; } =
        (allowedVariantIds ?? []).Where(v => !string.IsNullOrWhiteSpace(v)).Select(v => v!.Trim())
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
}

/// <summary>Which provider the remote configuration uses, with which tables.</summary>
public sealed class RemoteConfigSettingsAsset
{
    /// <summary>
    /// In seconds: 12 × 60 × 60 = 43200.
    /// </summary>
    private const int HalfADay = 43200;

    public string? providerId = StaticRemoteConfigProvider.Id;
    public bool fallbackToStatic = true;
    public int minimumFetchIntervalSeconds = HalfADay;
    public RemoteConfigValueSource staticValueSource = RemoteConfigValueSource.Local;
    public List<RemoteConfigEntry>? defaults = [];
    public List<RemoteConfigEntry>? staticValues = [];
    public List<RemoteConfigExperimentConfig>? experiments = [];

    public string ProviderId => Normalize(providerId);
    public bool FallbackToStatic => fallbackToStatic;
    /// <summary>
    /// Clamped on reading as well, because the field can be set directly. Zero stands for any
    /// negative number.
    /// </summary>
    public int MinimumFetchIntervalSeconds => Math.Max(minimumFetchIntervalSeconds, 0);
    public RemoteConfigValueSource StaticValueSource => staticValueSource;
    /// <summary>
    /// A list set to null reads as empty, so the code below needs no check for it.
    /// </summary>
    public IReadOnlyList<RemoteConfigEntry> Defaults => defaults ?? [];
    public IReadOnlyList<RemoteConfigEntry> StaticValues => staticValues ?? [];
    public IReadOnlyList<RemoteConfigExperimentConfig> Experiments => experiments ?? [];

    /// <summary>
    /// The table drops rows with a blank key, and a later row wins over an earlier one: "Speed" =
    /// "1" followed by " speed " = "2" leaves one entry with "2".
    /// </summary>
    public RemoteConfigDefaults BuildDefaults() => new(Pairs(Defaults));
    /// <summary>
    /// Goes through a table so that static values follow the same rules for keys as the defaults.
    /// </summary>
    public IReadOnlyDictionary<string, string> BuildStaticValues() => new RemoteConfigTable(Pairs(StaticValues)).Values;

    public RemoteConfigProviderSelection BuildProviderSelection() => new(
        ProviderId, BuildStaticValues(), StaticValueSource, FallbackToStatic, TimeSpan.FromSeconds(MinimumFetchIntervalSeconds));

    /// <summary>
    /// Both tables are built anew for each service, so later edits of the settings do not reach one
    /// already created. Without a registry the global one is used.
    /// </summary>
    public RemoteConfigService CreateService(RemoteConfigProviderRegistry? registry = null,
        IVendrelDiagnosticsSink? diagnosticsSink = null) =>
        RemoteConfigServiceFactory.Create(BuildProviderSelection(), BuildDefaults(), registry, diagnosticsSink);

    /// <summary>
    /// Null rows and rows without an id are skipped. Rows sharing an id all stay in the list.
    /// </summary>
    public IReadOnlyList<RemoteExperimentDefinition> BuildExperimentDefinitions() =>
        [.. Experiments.Where(e => !string.IsNullOrWhiteSpace(e?.experimentId)).Select(Define)];

    public bool TryGetExperimentDefinition(string? experimentId, [NotNullWhen(true)] out RemoteExperimentDefinition? definition)
    {
        // The id asked for is trimmed, letter case is ignored and the first matching row wins. A
        // null row never matches, because the id compared with it is not null.
        var row = string.IsNullOrWhiteSpace(experimentId)
            ? null
            : Experiments.FirstOrDefault(e => string.Equals(e?.experimentId, experimentId.Trim(), StringComparison.OrdinalIgnoreCase));
        definition = row is null ? null : Define(row);
        return definition is not null;
    }

    /// <summary>Replaces all settings at run time; the lists are copied.</summary>
    public void ConfigureRuntime(
        string? providerId, bool fallbackToStatic, RemoteConfigValueSource staticValueSource,
        IEnumerable<RemoteConfigEntry?>? defaults, IEnumerable<RemoteConfigEntry?>? staticValues,
        IEnumerable<RemoteConfigExperimentConfig?>? experiments, int minimumFetchIntervalSeconds = HalfADay)
    {
        // The parameters hide the fields of the same name, so each assignment needs "this".
        this.providerId = Normalize(providerId);
        this.fallbackToStatic = fallbackToStatic;
        this.staticValueSource = staticValueSource;
        this.minimumFetchIntervalSeconds = Math.Max(minimumFetchIntervalSeconds, 0);
        this.defaults = Copy(defaults);
        this.staticValues = Copy(staticValues);
        // A null row becomes an empty one, which BuildExperimentDefinitions later skips for its
        // blank id.
        this.experiments =
        [
            .. (experiments ?? []).Select(e => e is null ? new() : new RemoteConfigExperimentConfig
            {
                experimentId = e.experimentId, configKey = e.configKey, defaultVariant = e.defaultVariant,
                allowedVariants = e.allowedVariants,
            }),
        ];
    }

    /// <summary>
    /// Null and blank both mean the static provider, and " abc " becomes "abc".
    /// </summary>
    private static string Normalize(string? id) => string.IsNullOrWhiteSpace(id) ? StaticRemoteConfigProvider.Id : id.Trim();

    /// <summary>
    /// OfType drops null rows, which a list filled from outside may contain despite its declared
    /// type.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, string?>> Pairs(IEnumerable<RemoteConfigEntry?> rows) =>
        rows.OfType<RemoteConfigEntry>().Select(r => KeyValuePair.Create(r.key, (string?)r.value));

    /// <summary>
    /// Makes new rows, so later changes to the caller's rows have no effect here. A null row turns
    /// into one with a blank key, which is left out when a table is built.
    /// </summary>
    private static List<RemoteConfigEntry> Copy(IEnumerable<RemoteConfigEntry?>? rows) =>
        [.. (rows ?? []).Select(r => new RemoteConfigEntry { key = r?.key ?? "", value = r?.value ?? "" })];

    private static RemoteExperimentDefinition Define(RemoteConfigExperimentConfig row) =>
        new(row.experimentId, row.configKey, row.defaultVariant, row.allowedVariants);
}
