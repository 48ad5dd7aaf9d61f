/*
 * Steps the provider's fetch routine by hand against a scripted ByteBrew SDK, which is the test
 * class itself. Three times on the real clock decide when the SDK is initialized, when it calls
 * back with an update and when cached configs exist. Fetch runs the routine to its end, and the
 * tests read the result and the time it took.
 */
using vendrel.bytebrew;
using vendrel.remoteconfig;
using vendrel.remoteconfig.bytebrew;

namespace Services.Tests;

public sealed class ByteBrewRemoteConfigProviderTests : EngineTest, IByteBrewRemoteConfig
{
    private double _initializedAfter;
    /// <summary>
    /// The largest double means that the event does not come unless a test sets a time.
    /// </summary>
    private double _updatedAfter = double.MaxValue;
    private double _loadedAfter = double.MaxValue;
    private Action? _updated;

    public bool IsPresent { get; private set; } = true;
    public bool IsInitialized => Clock.RealTime >= _initializedAfter;
    public bool HasRemoteConfigs => Clock.RealTime >= _loadedAfter;
    void IByteBrewRemoteConfig.Initialize() => Seen.Add("initialize");
    void IByteBrewRemoteConfig.RequestRemoteConfigs(Action updated) => _updated = updated;
    /// <summary>
    /// The SDK answers "2" where Fetch sets a default of "1", so the text read back tells which
    /// source was used.
    /// </summary>
    public string? GetRemoteConfig(string key, string fallback) => key == "speed" ? "2" : fallback;

    /// <summary>
    /// An update at 3 seconds succeeds, while cached configs at 8 serve without one. Initialization
    /// may take 15 seconds and the whole fetch 30, counted from its start and not from the
    /// initialization at 5.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 99, RemoteConfigFetchStatus.Success, "ByteBrew remote configs updated.", 3)]
    [InlineData(5, 99, 8, RemoteConfigFetchStatus.Cached, "ByteBrew cached remote configs available.", 8)]
    [InlineData(16, 99, 99, RemoteConfigFetchStatus.Failed, "ByteBrew initialization timed out.", 15)]
    [InlineData(5, 99, 99, RemoteConfigFetchStatus.Failed, "ByteBrew remote config fetch timed out.", 30)]
    public void A_fetch_waits_within_its_limits(double initialized, double updated, double loaded,
        RemoteConfigFetchStatus status, string message, double seconds)
    {
        (_initializedAfter, _updatedAfter, _loadedAfter) = (initialized, updated, loaded);
        var provider = Fetch();
        Assert.Equal((status, message), (provider.LastFetchResult.Status, provider.LastFetchResult.Message));
        // The extra second leaves room for the quarter-second frames in which the routine notices
        // a change.
        Assert.InRange(Clock.RealTime, seconds, seconds + 1);
        Assert.Equal(status != RemoteConfigFetchStatus.Failed, provider.TryGetValue("speed", out var text, out var source));
        if (text != "") Assert.Equal(("2", RemoteConfigValueSource.Remote), (text, source));
    }

    [Fact]
    public void Without_the_component_nothing_is_started()
    {
        IsPresent = false;
        Assert.StartsWith("ByteBrew component is not present", Fetch().LastFetchResult.Message);
        Assert.Empty(Seen);
    }

    private ByteBrewRemoteConfigProvider Fetch()
    {
        ByteBrewSdk.RemoteConfig = this;
        var provider = new ByteBrewRemoteConfigProvider(new([KeyValuePair.Create("speed", (string?)"1")]));
        // Each step of the routine is followed by one frame, so its waits advance only with this
        // clock.
        for (var fetch = provider.FetchRoutine(); fetch.MoveNext();)
        {
            Frames(1, 0.25);
            // The callback repeats in each frame once its time has come, and is skipped while the
            // provider has not asked for it.
            if (Clock.RealTime >= _updatedAfter) _updated?.Invoke();
        }
        return provider;
    }
}
