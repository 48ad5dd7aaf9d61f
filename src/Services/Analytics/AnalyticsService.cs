/*
 * Spreads analytics records over a set of providers, which come from ConfigureRuntime or, failing
 * that, from the components in providerBehaviours. The Track methods, Flush and Initialize itself
 * run through Send, which starts the service if needed and calls each enabled provider through
 * Isolate. Isolate turns an exception into a warning, so the next provider still gets its turn.
 * Replace disposes dropped providers and resets the start, after which the next record initializes
 * the new set.
 */
using vendrel.core;

namespace vendrel.analytics;

/// <summary>Hands each record to every provider, within the sender's call. A provider that fails disturbs nobody.</summary>
public sealed class AnalyticsService : VendrelComponent, IAnalyticsService, IAnalyticsDiagnosticsSink
{
    /// <summary>
    /// The first match wins, so the longer suffix has to stand before "Provider". Otherwise
    /// FirebaseAnalyticsProvider would be shortened to "FirebaseAnalytics" instead of "Firebase".
    /// </summary>
    private static readonly string[] AdapterSuffixes = ["AnalyticsProvider", "AnalyticsRecorder", "Provider"];

    public bool initializeOnCreate = true, verboseLogging;

    /// <summary>The providers while none was configured.</summary>
    public Component?[] providerBehaviours = [];

    private readonly Dictionary<IAnalyticsProvider, bool> _providerVerboseLogging = [];
    /// <summary>
    /// Exchanged as a whole and never changed in place, so a Send that is under way finishes its
    /// loop over the old array even if a provider causes a reconfiguration.
    /// </summary>
    private IAnalyticsProvider[] _runtimeProviders = [];

    public bool IsInitialized { get; private set; }
    public int ProviderCount => _runtimeProviders.Length;

    protected override void OnCreated()
    {
        CollectProviders();
        if (initializeOnCreate) Initialize();
    }

    protected override void OnDestroyed()
    {
        Replace([]);
        State = VendrelServiceState.Disposed;
    }

    /// <summary>The new providers start with the next <see cref="Initialize"/> or record, also those that stay.</summary>
    public void ConfigureRuntime(IEnumerable<IAnalyticsProvider?>? providers, bool verbose)
    {
        // Nulls are dropped and a provider listed twice is kept once, so it gets each record a
        // single time.
        Replace([.. (providers ?? []).OfType<IAnalyticsProvider>().Distinct()]);
        verboseLogging = verbose;
        State = VendrelServiceState.NotInitialized;
    }

    public void SetProviderVerboseLogging(IAnalyticsProvider? provider, bool verbose)
    {
        // Call this after ConfigureRuntime, which clears these settings, and before Initialize,
        // which reads them into the provider's context. A later change reaches the provider at its
        // next initialization.
        if (provider is not null) _providerVerboseLogging[provider] = verbose;
    }

    public void Initialize()
    {
        if (IsInitialized) return;
        State = VendrelServiceState.Initializing;
        // Set before Send, which calls Initialize while this is false; the two would otherwise
        // call each other without end.
        IsInitialized = true;
        try
        {
            Send("initialize", this, static (provider, service) => provider.Initialize(service.ContextOf(provider)));
            State = VendrelServiceState.Initialized;
        }
        catch
        {
            // A provider whose Initialize throws does not lead here, because Isolate catches that
            // and the state still becomes Initialized. An exception from outside that guard does,
            // such as one from an IsEnabled getter.
            State = VendrelServiceState.Failed;
            throw;
        }
    }

    public void TrackProductEvent(AnalyticsEvent analyticsEvent) =>
        Send(analyticsEvent.Name, analyticsEvent, static (provider, record) => provider.TrackProductEvent(record));

    public void TrackRevenue(AnalyticsRevenueEvent revenue) =>
        Send("revenue", revenue, static (provider, record) => provider.TrackRevenue(record));

    public void TrackMarketingValue(AnalyticsMarketingValueEvent marketing) =>
        Send(marketing.Name, marketing, static (provider, record) => provider.TrackMarketingValue(record));

    public void TrackRetention(AnalyticsRetentionEvent retention) =>
        Send(retention.Name, retention, static (provider, record) => provider.TrackRetention(record));

    public void TrackDiagnostic(AnalyticsDiagnosticEvent diagnostic) =>
        Send("diagnostic", diagnostic, static (provider, record) => provider.TrackDiagnostic(record));

    public void Flush() => Send("flush", this, static (provider, _) => provider.Flush());

    /// <summary>
    /// The label serves the warning text. The record travels as an argument so that the lambdas can
    /// be static and capture nothing.
    /// </summary>
    private void Send<T>(string label, T record, Action<IAnalyticsProvider, T> send)
    {
        if (!IsInitialized)
        {
            CollectProviders();
            Initialize();
        }
        // IsEnabled is asked anew for each record, so a provider can drop out and come back
        // between two calls.
        foreach (var provider in _runtimeProviders)
            if (provider.IsEnabled) Isolate(provider, label, record, send);
    }

    private static void Isolate<T>(IAnalyticsProvider provider, string label, T record, Action<IAnalyticsProvider, T> call)
    {
        try
        {
            call(provider, record);
        }
        catch (Exception error)
        {
            Log.Warning($"[Analytics] Provider {provider.GetType().Name} failed during {label}: {error.Message}");
        }
    }

    private void Replace(IAnalyticsProvider[] providers)
    {
        // Providers found in both sets are not disposed. Each disposal is isolated, so one that
        // fails does not keep the others from theirs.
        foreach (var dropped in _runtimeProviders.Except(providers))
            Isolate(dropped, "dispose", this, static (provider, _) => provider.Dispose());
        _runtimeProviders = providers;
        _providerVerboseLogging.Clear();
        IsInitialized = false;
    }

    private void CollectProviders()
    {
        // Configured providers take precedence; the components count just while there are none.
        if (ProviderCount > 0) return;
        // Empty slots are skipped silently, whereas a component of the wrong type is named in the
        // log and left out.
        foreach (var behaviour in providerBehaviours.Where(behaviour => behaviour is not (null or IAnalyticsProvider)))
            Log.Warning($"[Analytics] Provider behaviour does not implement IAnalyticsProvider: {behaviour!.GetType().Name}");
        _runtimeProviders = [.. providerBehaviours.OfType<IAnalyticsProvider>()];
    }

    private AnalyticsProviderContext ContextOf(IAnalyticsProvider provider)
    {
        var type = provider.GetType().Name;
        var suffix = AdapterSuffixes.FirstOrDefault(suffix => type.EndsWith(suffix, StringComparison.Ordinal)) ?? "";
        // ByteBrewAnalyticsProvider becomes "ByteBrew". Without a matching suffix the empty one
        // cuts nothing and the full type name stays. Either verbose switch is enough to turn
        // logging on.
        return new(this, this, verboseLogging || _providerVerboseLogging.GetValueOrDefault(provider), type[..^suffix.Length]);
    }
}
