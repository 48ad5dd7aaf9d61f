/*
 * Puts one provider and a table of defaults behind a single reader of values. Initialize sets the
 * provider up, Fetch asks it for newer values, and TryGetValue can be called at any time between.
 * Both kinds of fetch store their outcome through Finish, which derives the ready state from it,
 * and share one flag so that they never overlap.
 */
using vendrel.core;

namespace vendrel.remoteconfig;

/// <summary>
/// Answers what the text of a key is right now and where it came from: the provider's value, else the default. An error
/// of the provider never leaves the service; it becomes a result, a state and a diagnostic.
/// </summary>
public sealed partial class RemoteConfigService(
    IRemoteConfigProvider? provider = null, RemoteConfigDefaults? defaults = null, IVendrelDiagnosticsSink? diagnosticsSink = null)
    : VendrelService, IRemoteConfigService
{
    private readonly IRemoteConfigProvider _provider = provider ?? new StaticRemoteConfigProvider();
    private readonly RemoteConfigDefaults _defaults = defaults ?? RemoteConfigDefaults.Empty;
    private bool _fetchInProgress;

    public RemoteConfigReadyState ReadyState { get; private set; }
    public RemoteConfigFetchResult LastFetchResult { get; private set; }

    public bool TryGetValue(string? key, out RemoteConfigValue value)
    {
        var name = key?.Trim() ?? "";
        // A disabled provider is passed over, so the defaults answer for it. An empty name fails
        // here and in the defaults, which hold no blank key.
        if (name != "" && _provider.IsEnabled && _provider.TryGetValue(name, out var text, out var source))
            value = new(name, text, source);
        else if (_defaults.TryGet(name, out text))
            value = new(name, text, RemoteConfigValueSource.Default);
        else
        {
            // A blank key is given back as it came, any other one trimmed.
            value = RemoteConfigValue.Missing(name == "" ? key : name);
            return false;
        }
        return true;
    }

    public string GetString(string? key, string defaultValue) => TryGetValue(key, out var value) ? value.RawValue : defaultValue;

    /// <summary>Sets the provider up, also when it was before.</summary>
    public void Initialize()
    {
        State = VendrelServiceState.Initializing;
        ReadyState = RemoteConfigReadyState.Initializing;
        try
        {
            _provider.Initialize(_defaults);
            // A provider that still reports NotInitialized after its setup counts as ready with
            // defaults, so callers do not wait for it.
            ReadyState = _provider.ReadyState is var state and not RemoteConfigReadyState.NotInitialized
                ? state
                : RemoteConfigReadyState.ReadyWithDefaults;
        }
        catch (Exception error)
        {
            State = VendrelServiceState.Failed;
            ReadyState = RemoteConfigReadyState.Failed;
            Report(VendrelDiagnosticSeverity.Error, "Remote config provider initialization failed.", Describe(error));
            return;
        }
        State = VendrelServiceState.Initialized;
    }

    /// <summary>Fetches at once. During another fetch it only gives back the last result.</summary>
    public RemoteConfigFetchResult Fetch()
    {
        // Also catches a provider that calls back into the service during its own fetch.
        if (_fetchInProgress) return LastFetchResult;
        if (!IsInitialized) Initialize();
        _fetchInProgress = true;
        ReadyState = RemoteConfigReadyState.Fetching;
        try
        {
            Finish(_provider.Fetch());
        }
        catch (Exception error)
        {
            // The result keeps the exception's message, whereas the diagnostic names only its
            // type.
            LastFetchResult = RemoteConfigFetchResult.Failed(error.Message);
            ReadyState = RemoteConfigReadyState.Failed;
            Report(VendrelDiagnosticSeverity.Error, "Remote config fetch failed.", Describe(error));
        }
        finally
        {
            // Must run on failure too, or later fetches would only return the last result and a
            // waiting FetchRoutine would never end.
            _fetchInProgress = false;
        }
        return LastFetchResult;
    }

    private void Finish(RemoteConfigFetchResult result)
    {
        // Every status but Success and Cached leads to ReadyWithDefaults: a Throttled result is
        // stored as it is, yet the state only promises defaults.
        LastFetchResult = result;
        ReadyState = result.Status switch
        {
            RemoteConfigFetchStatus.Success => RemoteConfigReadyState.ReadyWithRemote,
            RemoteConfigFetchStatus.Cached => RemoteConfigReadyState.ReadyWithCached,
            _ => RemoteConfigReadyState.ReadyWithDefaults,
        };
    }

    /// <summary>
    /// Without a sink nothing is reported, and the result and the states alone show what happened.
    /// </summary>
    private void Report(VendrelDiagnosticSeverity severity, string message, string detail) =>
        diagnosticsSink?.TrackDiagnostic(new(severity, message, "remote-config", new Dictionary<string, object> { ["detail"] = detail }));

    /// <summary>
    /// A TimeoutException gives "exception=TimeoutException".
    /// </summary>
    private static string Describe(Exception error) => $"exception={error.GetType().Name}";
}
