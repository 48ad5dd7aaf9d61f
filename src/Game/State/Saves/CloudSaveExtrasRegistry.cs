/*
 * Collects the entries that a cloud save carries beside the hero progress. Fixed values lie in a
 * list keyed by name, while providers, either delegates or objects, are asked anew at each
 * collection. CollectEntries joins them: fixed values first, then delegates, then objects, each in
 * order of registration. The lists are static and take no lock. ResetStatics empties all three, so
 * whatever was registered before it must be registered again.
 */
namespace Dunmere;

/// <summary>Adds entries to each cloud save.</summary>
public interface ICloudSaveExtrasProvider
{
    void CollectEntries(List<CloudSaveEntry> entries);
}

/// <summary>Gathers what travels beside the progress: entries that are set once, and providers that are asked each time.</summary>
public static class CloudSaveExtrasRegistry
{
    private static readonly List<CloudSaveEntry> RuntimeEntries = [];
    private static readonly List<Func<IEnumerable<CloudSaveEntry>?>> DelegateProviders = [];
    private static readonly List<ICloudSaveExtrasProvider> ProviderInstances = [];

    static CloudSaveExtrasRegistry() => ResetStatics();

    /// <summary>Back to what every save carries. Runs before the first scene.</summary>
    public static void ResetStatics()
    {
        RuntimeEntries.Clear();
        DelegateProviders.Clear();
        ProviderInstances.Clear();
        SetRuntimeInt("cloud.saveSchemaVersion", 1);
        RegisterProvider(DefaultMetadata);
        RegisterProvider(MonetizationMarkers);
    }

    public static void RegisterProvider(Func<IEnumerable<CloudSaveEntry>?>? provider)
    {
        // Delegates are equal when method and target are, so registering the same method twice
        // doesn't double its entries.
        if (provider is not null && !DelegateProviders.Contains(provider)) DelegateProviders.Add(provider);
    }

    public static void RegisterProvider(ICloudSaveExtrasProvider? provider)
    {
        if (provider is not null && !ProviderInstances.Contains(provider)) ProviderInstances.Add(provider);
    }

    public static void SetRuntimeInt(string? key, int value) => SetRuntimeEntry(CloudSaveSerializer.CreateIntEntry(key, value));
    public static void SetRuntimeString(string? key, string? value) => SetRuntimeEntry(CloudSaveSerializer.CreateStringEntry(key, value));

    /// <summary>All entries in a fixed order. A provider that fails is skipped with a warning.</summary>
    public static List<CloudSaveEntry> CollectEntries(bool verbose)
    {
        // A copy, because providers add to this list and RuntimeEntries must not grow with each
        // collection.
        var entries = new List<CloudSaveEntry>(RuntimeEntries);
        foreach (var provider in DelegateProviders)
            Try("provider delegate", () =>
            {
                // A lazy sequence runs here, inside Try. What it yielded before failing stays in
                // the list; null counts as empty.
                foreach (var entry in provider() ?? []) entries.Add(entry);
            });
        foreach (var provider in ProviderInstances)
            Try("provider instance", () => provider.CollectEntries(entries));
        if (verbose) Log.Info($"CloudSaveExtrasRegistry: collected {entries.Count} entries.");
        return entries;
    }

    private static void SetRuntimeEntry(CloudSaveEntry entry)
    {
        // The Create methods turn a null key into an empty one, so both end here.
        if (entry.key.Length == 0) return;
        var at = RuntimeEntries.FindIndex(e => e.key == entry.key);
        // A known key keeps its place and gets the new value. Keys that providers add are not
        // compared.
        if (at < 0) RuntimeEntries.Add(entry);
        else RuntimeEntries[at] = entry;
    }

    private static void Try(string what, Action collect)
    {
        try
        {
            collect();
        }
        catch (Exception error)
        {
            Log.Warning($"CloudSaveExtrasRegistry: {what} failed: {error}");
        }
    }

    private static IEnumerable<CloudSaveEntry> DefaultMetadata()
    {
        // The body runs only when enumerated, so the time is that of the collection, not of the
        // registration.
        yield return CloudSaveSerializer.CreateStringEntry("cloud.appVersion", Platform.Version);
        yield return CloudSaveSerializer.CreateStringEntry("cloud.lastSaveUtc", Clock.UtcNow.ToString("o", CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// A 0 does no harm on arrival: ApplyInt takes over only a 1 for this key.
    /// </summary>
    private static IEnumerable<CloudSaveEntry> MonetizationMarkers() =>
        [CloudSaveSerializer.CreateIntEntry("NoAds2BonusGranted", Logic.NoAds2BonusGranted ? 1 : 0)];
}
