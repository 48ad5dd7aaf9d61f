/*
 * Checks the remote config service: where a value comes from, how a fetch is run step by step, and
 * how settings rows are turned into tables. Values are sought at the provider first and then in
 * the defaults. Fetches are driven by hand with MoveNext, as a game loop would do it, against
 * StepwiseProvider, whose Routine each test sets. The test class also receives the diagnostics,
 * and Waiting is the usual routine, leaving a mark in Seen when it is cut short.
 */
using System.Collections;
using vendrel.core;
using vendrel.remoteconfig;

namespace Services.Tests;

public sealed class RemoteConfigServiceTests : EngineTest, IVendrelDiagnosticsSink
{
    private readonly List<string> _diagnostics = [];

    void IVendrelDiagnosticsSink.TrackDiagnostic(VendrelDiagnostic d) =>
        _diagnostics.Add($"{d.Severity} {d.Message} {d.Properties["detail"]}");

    [Fact]
    public void The_provider_answers_before_the_defaults()
    {
        // Keys are trimmed and lose their case on both sides, so " Speed " and " speed " meet as
        // "speed".
        var provider = new StaticRemoteConfigProvider(new Dictionary<string, string> { [" Speed "] = "2" });
        var service = new RemoteConfigService(provider);
        Assert.Equal((true, "speed", "2", RemoteConfigValueSource.Local), Look(service, " speed "));

        var defaults = new RemoteConfigDefaults();
        service = new(provider, defaults);
        // Set after the service was given the defaults, and still found once the provider is
        // switched off.
        defaults.Set("SPEED ", "1");
        defaults.Set("  ", "never");
        Assert.Equal("2", service.GetString("speed", "0"));
        provider.IsEnabled = false;
        Assert.Equal((true, "speed", "1", RemoteConfigValueSource.Default), Look(service, "speed"));
        // The default for a blank key was ignored, so nothing is found, and the key comes back as
        // it was asked.
        Assert.Equal((false, "  ", "", RemoteConfigValueSource.Missing), Look(service, "  "));
        Assert.Equal("0", service.GetString("other", "0"));
    }

    /// <summary>
    /// No provider is called "nobody". With the fallback the given table answers under the given
    /// source; without it only the defaults are left.
    /// </summary>
    [Theory]
    [InlineData(true, "a", RemoteConfigValueSource.Cached)]
    [InlineData(false, "b", RemoteConfigValueSource.Default)]
    public void An_unknown_provider_is_replaced(bool fallback, string value, RemoteConfigValueSource source)
    {
        var table = new Dictionary<string, string> { ["key"] = "a" };
        var service = RemoteConfigServiceFactory.Create(
            new("nobody", table, RemoteConfigValueSource.Cached, fallback), new([KeyValuePair.Create("key", (string?)"b")]));
        Assert.Equal((true, "key", value, source), Look(service, "key"));
        service.Initialize();
        Assert.True(service.IsInitialized);
    }

    [Fact]
    public void A_fetch_drives_nested_routines_depth_first_and_hands_their_waits_up()
    {
        var provider = new StepwiseProvider();
        // Set apart from the initializer, because Outer uses provider, which must be assigned
        // before Outer can become a delegate.
        provider.Routine = Outer;
        var service = new RemoteConfigService(provider, null, this);
        var states = new List<RemoteConfigReadyState>();
        var fetch = service.FetchRoutine();
        while (fetch.MoveNext())
        {
            Seen.Add($"{fetch.Current}");
            states.Add(service.ReadyState);
        }
        // The nested routine is run by the service and not handed to the caller. Only its "wait"
        // comes out, so the loop body runs once, and the second MoveNext finishes the inner
        // routine and then the outer one.
        Assert.Equal(["outer", "inner", "wait", "inner ends", "outer ends"], Seen);
        Assert.Equal([RemoteConfigReadyState.Fetching], states);
        Assert.Equal(RemoteConfigReadyState.ReadyWithRemote, service.ReadyState);
        Assert.Equal("fresh", service.LastFetchResult.Message);
        Assert.Empty(_diagnostics);

        IEnumerator Outer()
        {
            Seen.Add("outer");
            yield return Inner();
            Seen.Add("outer ends");
            // Set in the last step: the service takes over the provider's result when the routine
            // has ended.
            provider.LastFetchResult = RemoteConfigFetchResult.Success("fresh");
        }

        IEnumerator Inner()
        {
            Seen.Add("inner");
            yield return "wait";
            Seen.Add("inner ends");
        }
    }

    [Fact]
    public void A_second_fetch_waits_for_the_first_one()
    {
        var provider = new StepwiseProvider { Routine = () => Waiting(2) };
        var service = new RemoteConfigService(provider);
        var (first, second) = (service.FetchRoutine(), service.FetchRoutine());
        Assert.True(first.MoveNext());
        Assert.True(second.MoveNext());
        // The provider's Fetch would throw and give Failed. NotStarted shows that it isn't even
        // called while another fetch runs.
        Assert.Equal(RemoteConfigFetchStatus.NotStarted, service.Fetch().Status);
        while (first.MoveNext()) Assert.True(second.MoveNext());
        Assert.False(second.MoveNext());
        // The second routine yields as long as the first one does and ends after it, without
        // asking the provider again.
        Assert.Equal(1, provider.Fetches);
    }

    [Fact]
    public void An_abandoned_fetch_is_cancelled_and_cleaned_up()
    {
        var provider = new StepwiseProvider { Routine = () => Waiting(100) };
        var service = new RemoteConfigService(provider, null, this);
        var fetch = service.FetchRoutine();
        fetch.MoveNext();
        ((IDisposable)fetch).Dispose();
        // Leaving a fetch early has to reach both the provider, through CancelFetch, and its
        // routine, whose finally block runs when it is disposed.
        Assert.Equal(["cancelled", "cleaned up"], [.. provider.Seen, .. Seen]);
        Assert.Equal("Coroutine provider fetch cancelled.", service.LastFetchResult.Message);
        Assert.Equal(RemoteConfigReadyState.ReadyWithDefaults, service.ReadyState);
        Assert.Equal(["Warning Remote config coroutine fetch cancelled. status=cancelled"], _diagnostics);

        provider.Routine = () => Waiting(0);
        // The abandoned fetch must not block the next one. With no steps to wait for, it ends at
        // its first MoveNext.
        Assert.False(service.FetchRoutine().MoveNext());
        Assert.Equal(2, provider.Fetches);
    }

    [Fact]
    public void An_error_of_the_provider_becomes_a_result_and_one_diagnostic()
    {
        var provider = new StepwiseProvider { Routine = () => Waiting(2, new TimeoutException("late")) };
        var service = new RemoteConfigService(provider, null, this);
        // The exception doesn't leave MoveNext: the loop simply ends, and the error is found in
        // the result.
        for (var fetch = service.FetchRoutine(); fetch.MoveNext();) { }
        Assert.Equal("Coroutine provider fetch failed.", service.LastFetchResult.Message);
        Assert.Equal(["cancelled"], provider.Seen);
        // The diagnostic names the type of the exception and not its message, "late".
        Assert.Equal(["Error Remote config coroutine fetch failed. exception=TimeoutException"], _diagnostics);

        // The tuple is filled from left to right, so the message is read after Fetch has run. Here
        // the result carries the message of the exception.
        Assert.Equal((RemoteConfigFetchStatus.Failed, "no"), (service.Fetch().Status, service.LastFetchResult.Message));
        Assert.Equal(RemoteConfigReadyState.Failed, service.ReadyState);

        provider.FailsToInitialize = true;
        service.Initialize();
        Assert.Equal(VendrelServiceState.Failed, service.State);
        // After a failed start a fetch ends at once and the provider isn't asked, so its count
        // stays at 1.
        Assert.False(service.FetchRoutine().MoveNext());
        Assert.Equal(1, provider.Fetches);
    }

    [Fact]
    public void Settings_rows_become_tables_and_experiments()
    {
        var settings = new RemoteConfigSettingsAsset
        {
            providerId = "  ", minimumFetchIntervalSeconds = -5,
            defaults = [new() { key = "Key ", value = "1" }, new() { key = " ", value = "x" }, new() { key = "key", value = "2" }],
            experiments = [new(), new() { experimentId = "Intro", allowedVariants = ["a", " A ", ""] }],
        };
        // A blank provider id becomes "static" and a negative interval becomes zero.
        var selection = settings.BuildProviderSelection();
        Assert.Equal(("static", TimeSpan.Zero), (selection.ProviderId, selection.MinimumFetchInterval));
        // "Key " and "key" are one key, for which the later row wins; the row with the blank key
        // is dropped.
        Assert.Equal("2", Assert.Single(settings.BuildDefaults().Values).Value);
        Assert.Single(settings.BuildExperimentDefinitions());
        Assert.True(settings.TryGetExperimentDefinition(" INTRO ", out var experiment));
        // "a" and " A " are the same variant and the empty one doesn't count, so one of three is
        // left.
        Assert.Single(experiment.AllowedVariantIds);
    }

    private IEnumerator Waiting(int steps, Exception? error = null)
    {
        try
        {
            for (; steps > 0; steps--) yield return null;
            if (error is not null) throw error;
        }
        finally
        {
            // Steps are left only when the routine was disposed while waiting. Waiting(2) with an
            // error yields twice, reaches 0 and throws, so it leaves no mark.
            if (steps > 0) Seen.Add("cleaned up");
        }
    }

    private static (bool, string, string, RemoteConfigValueSource) Look(RemoteConfigService service, string key) =>
        (service.TryGetValue(key, out var value), value.Key, value.RawValue, value.Source);

    /// <summary>
    /// A provider that finds no values and stays NotInitialized, so the states that the tests see
    /// are the service's own. It counts the routines it was asked for and notes each cancelling.
    /// </summary>
    private sealed class StepwiseProvider : IRemoteConfigCoroutineProvider, IRemoteConfigCancelableProvider
    {
        public Func<IEnumerator>? Routine;
        public bool FailsToInitialize;
        public int Fetches;
        public readonly List<string> Seen = [];

        public string Name => "stepwise";
        public bool IsEnabled => true;
        public RemoteConfigReadyState ReadyState => RemoteConfigReadyState.NotInitialized;
        public RemoteConfigFetchResult LastFetchResult { get; set; }

        public void Initialize(RemoteConfigDefaults defaults)
        {
            if (FailsToInitialize) throw new InvalidOperationException();
        }

        public RemoteConfigFetchResult Fetch() => throw new InvalidOperationException("no");

        public IEnumerator? FetchRoutine()
        {
            Fetches++;
            return Routine?.Invoke();
        }

        public void CancelFetch() => Seen.Add("cancelled");

        public bool TryGetValue(string key, out string rawValue, out RemoteConfigValueSource source)
        {
            (rawValue, source) = ("", RemoteConfigValueSource.Missing);
            return false;
        }

        public void Dispose() { }
    }
}
