/*
 * Runs the Firebase provider against scripted app and remote config interfaces, both played by the
 * test class. A fetch checks the dependencies, calls the _fetch delegate and judges the outcome by
 * Info and by the values in _active, which GetValue reports as remote. Tests change these three to
 * play a course, then compare the result, the ready state and the values read.
 */
using vendrel.firebase;
using vendrel.remoteconfig;
using vendrel.remoteconfig.firebase;

namespace Services.Tests;

public sealed class FirebaseRemoteConfigProviderTests : EngineTest, IFirebaseApp, IFirebaseRemoteConfig
{
    private static readonly DateTime Earlier = new(2025, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Field initializers run before the constructor body, so the provider exists before the SDK's
    /// static properties are set; tests start it later with Initialize.
    /// </summary>
    private readonly FirebaseRemoteConfigProvider _provider = new(Defaults(), TimeSpan.FromHours(1));
    private readonly Dictionary<string, string> _active = [];
    private FirebaseDependencyStatus _dependencies;
    private Func<Task> _fetch = () => Task.CompletedTask;

    public FirebaseRemoteConfigProviderTests()
    {
        FirebaseSdk.App = this;
        FirebaseSdk.RemoteConfig = this;
        // Info already shows a past success, so a status of Success alone does not prove that this
        // run fetched anything.
        Info = new(Earlier, FirebaseFetchStatus.Success, FirebaseFetchFailure.Invalid);
    }

    public FirebaseFetchInfo Info { get; set; }

    /// <summary>
    /// The same course ends differently with and without values activated before: "no success" and
    /// "error" give Cached when there are some and Failed when there are none. Only "fetched" ends
    /// in Success.
    /// </summary>
    [Theory]
    [InlineData("fetched", false, RemoteConfigFetchStatus.Success, "Firebase remote values fetched.",
        RemoteConfigReadyState.ReadyWithRemote)]
    [InlineData("too early", true, RemoteConfigFetchStatus.Cached, "Firebase activated values reused.",
        RemoteConfigReadyState.ReadyWithCached)]
    [InlineData("nothing remote", false, RemoteConfigFetchStatus.Failed, "Firebase has no activated remote values.",
        RemoteConfigReadyState.ReadyWithDefaults)]
    [InlineData("no success", false, RemoteConfigFetchStatus.Failed, "Firebase fresh fetch did not succeed.",
        RemoteConfigReadyState.ReadyWithDefaults)]
    [InlineData("no success", true, RemoteConfigFetchStatus.Cached, "Firebase fresh fetch did not succeed. Retaining activated values.",
        RemoteConfigReadyState.ReadyWithCached)]
    [InlineData("throttled", false, RemoteConfigFetchStatus.Throttled, "Firebase fresh fetch did not succeed.",
        RemoteConfigReadyState.ReadyWithDefaults)]
    [InlineData("error", false, RemoteConfigFetchStatus.Failed, "Firebase fresh fetch failed: TimeoutException",
        RemoteConfigReadyState.ReadyWithDefaults)]
    [InlineData("error", true, RemoteConfigFetchStatus.Cached, "Firebase fresh fetch failed: TimeoutException Retaining activated values.",
        RemoteConfigReadyState.ReadyWithCached)]
    [InlineData("no dependencies", false, RemoteConfigFetchStatus.Failed, "Firebase dependencies unavailable.",
        RemoteConfigReadyState.ReadyWithDefaults)]
    public async Task A_run_ends_in_a_result(string course, bool activatedBefore, RemoteConfigFetchStatus status,
        string message, RemoteConfigReadyState state)
    {
        if (activatedBefore) _active["speed"] = "1";
        if (course == "no dependencies") _dependencies = FirebaseDependencyStatus.Unavailable;
        _fetch = () =>
        {
            // The exception leaves the call itself rather than a returned task, and must still
            // become a result.
            if (course == "error") throw new TimeoutException();
            if (course == "fetched")
            {
                _active["speed"] = "2";
                // A later fetch time marks the values as fresh. In "too early" it stays the same,
                // and the result is Cached although the status says Success.
                Info = Info with { FetchTime = Earlier.AddDays(1) };
            }
            // Both courses report a failed status; only the failure reason separates Throttled
            // from Failed.
            if (course is "no success" or "throttled")
                Info = new(Earlier, FirebaseFetchStatus.Failure,
                    course == "throttled" ? FirebaseFetchFailure.Throttled : FirebaseFetchFailure.Error);
            return Task.CompletedTask;
        };
        _provider.Initialize(Defaults());
        var result = await _provider.FetchAsync();
        Assert.Equal((status, message, state), (result.Status, result.Message, _provider.ReadyState));
        Assert.Equal(result, _provider.LastFetchResult);
        // The key is given with spaces and capitals, so the lookup must trim it and ignore case.
        // It may name a remote source only if the SDK holds an activated value.
        Assert.Equal(_active.ContainsKey("speed"),
            _provider.TryGetValue(" SPEED ", out _, out var source) && source == RemoteConfigValueSource.Remote);
    }

    [Fact]
    public async Task A_cancelled_run_changes_nothing_when_it_ends()
    {
        // This task stays open until SetResult, which keeps the fetch in flight while it is
        // cancelled.
        var network = new TaskCompletionSource();
        _fetch = () => network.Task;
        _provider.Initialize(Defaults());
        var run = _provider.FetchAsync();
        // A second call during a run joins it and returns the same task.
        Assert.Same(run, _provider.FetchAsync());
        _provider.CancelFetch();
        Assert.Equal("Firebase fetch cancelled.", _provider.LastFetchResult.Message);

        // The value appears and the network ends only after the cancellation. The old run must
        // then report itself superseded, leave the last result alone and not take the value in.
        _active["speed"] = "2";
        network.SetResult();
        Assert.Equal("Fetch superseded.", (await run).Message);
        Assert.Equal("Firebase fetch cancelled.", _provider.LastFetchResult.Message);
        Assert.False(_provider.HasRemoteValues);

        // A new run takes in the value that the cancelled one had to ignore.
        await _provider.FetchAsync();
        Assert.True(_provider.HasRemoteValues);
        _provider.Dispose();
        // After disposal even a key with a default yields nothing, and a fetch ends with a message
        // instead of an exception.
        Assert.False(_provider.TryGetValue("speed", out _, out _));
        Assert.Equal("Provider disposed.", (await _provider.FetchAsync()).Message);
    }

    bool IFirebaseApp.HasDefaultApp => true;
    void IFirebaseApp.SetLogLevel(LogLevel level) { }
    public Task<FirebaseDependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(_dependencies);
    Task IFirebaseRemoteConfig.SetDefaultsAsync(IReadOnlyDictionary<string, string> defaults) => Task.CompletedTask;
    Task IFirebaseRemoteConfig.FetchAsync(TimeSpan minimumInterval) => _fetch();
    public Task<bool> ActivateAsync() => Task.FromResult(true);

    /// <summary>
    /// An unknown key comes back as Static without text, which the provider must not count as
    /// remote.
    /// </summary>
    public (string? Text, FirebaseValueSource Source) GetValue(string key) =>
        _active.TryGetValue(key, out var text) ? (text, FirebaseValueSource.Remote) : (null, FirebaseValueSource.Static);

    /// <summary>
    /// Only "speed" ever gets an activated value, so one remote key out of two is enough for the
    /// provider to have remote values.
    /// </summary>
    private static RemoteConfigDefaults Defaults() =>
        new([KeyValuePair.Create("speed", (string?)"0"), KeyValuePair.Create("size", (string?)"0")]);
}
