/*
 * Sends events through an analytics service to two providers, the Firebase one and a local
 * recorder, and compares what each received. The class itself stands in for the Firebase SDK, so
 * _logged holds the names and parameters after the provider has converted them. The recorder shows
 * the names as the service passed them on.
 */
using vendrel.analytics;
using vendrel.analytics.firebase;
using vendrel.firebase;

namespace Services.Tests;

public sealed class AnalyticsTests : EngineTest, IFirebaseAnalytics
{
    private readonly AnalyticsService _service = new();
    /// <summary>
    /// Room for two records is enough to show a doubled event, which would push out the name before
    /// it.
    /// </summary>
    private readonly LocalAnalyticsRecorder _recorder = new() { maxEntries = 2 };
    private readonly List<(string Name, IReadOnlyList<FirebaseParameter> Parameters)> _logged = [];

    public AnalyticsTests()
    {
        FirebaseSdk.Analytics = this;
        // The null and the repeated recorder are deliberate: the service must skip the one and
        // send each event to the other only once.
        _service.ConfigureRuntime([new FirebaseAnalyticsProvider(), null, _recorder, _recorder], verbose: false);
    }

    void IFirebaseAnalytics.SetConsent(IReadOnlyDictionary<FirebaseConsentType, bool> granted) { }

    /// <summary>
    /// The exception is thrown before Add runs, so a poisoned event never reaches _logged.
    /// </summary>
    void IFirebaseAnalytics.LogEvent(string name, IReadOnlyList<FirebaseParameter> parameters) =>
        _logged.Add(name == "poison" ? throw new InvalidOperationException("broken") : (name, parameters));

    [Fact]
    public void A_provider_that_fails_costs_the_others_nothing_and_a_disabled_one_hears_nothing()
    {
        _service.TrackProductEvent(new("poison"));
        _service.TrackRetention(new(7, hasPurchase: true));
        _recorder.enabledProvider = false;
        _service.TrackDiagnostic(new(AnalyticsDiagnosticSeverity.Error, "unheard"));
        // The recorder still gets the event on which Firebase failed, and misses the one sent
        // while it was disabled.
        Assert.Equal(["poison", "retention_d7_with_purchase"], _recorder.Records.Select(record => record.Name));
        Assert.Equal(["retention_d7_with_purchase", "diagnostic"], _logged.Select(sent => sent.Name));
        Assert.Equal("[Analytics] Provider FirebaseAnalyticsProvider failed during poison: broken", Assert.Single(Lines).Message);
    }

    [Fact]
    public void Only_a_provider_that_is_dropped_is_disposed()
    {
        FirebaseAnalyticsProvider kept = new(), dropped = new();
        _service.ConfigureRuntime([kept, dropped], verbose: false);
        _service.Initialize();
        // Only the second provider is missing from the new list. Both log to this class, so a
        // single entry proves that the dropped one has gone silent and the kept one has not.
        _service.ConfigureRuntime([kept], verbose: false);
        kept.TrackMarketingValue(new("kept", 1));
        dropped.TrackMarketingValue(new("dropped", 1));
        Assert.Equal("kept", Assert.Single(_logged).Name);
    }

    /// <summary>
    /// Letters become lower case and each character outside a-z, 0-9 and underscore becomes an
    /// underscore, so ö and ß give two. A leading digit gets "event_" in front, a name of
    /// underscores alone becomes "event", and 41 characters are cut to 40.
    /// </summary>
    [Theory]
    [InlineData("View_Promo", "view_promo")]
    [InlineData(" Größe-2 ", "gr__e_2")]
    [InlineData("___", "event")]
    [InlineData("3 stars", "event_3_stars")]
    [InlineData("a123456789b123456789c123456789d123456789e", "a123456789b123456789c123456789d123456789")]
    public void Any_name_is_made_one_that_the_vendor_takes(string name, string sent)
    {
        _service.TrackProductEvent(new(name));
        Assert.Equal(sent, _logged[0].Name);
    }

    [Fact]
    public void Parameters_are_typed_told_apart_and_kept_within_the_limits()
    {
        var key = new string('k', 40);
        // Both long keys are 41 characters and become equal when cut to 40. The second therefore
        // keeps 38 and gets "_1".
        var properties = new Dictionary<string, object>
        {
            [key + "a"] = 7, [key + "b"] = true, ["Big Text"] = new string('x', 150), ["f"] = 0.5f,
        };
        for (var i = 0; i < 30; i++) properties[$"n{i}"] = i;
        _service.TrackProductEvent(new("many", properties: properties));
        var parameters = _logged[0].Parameters;
        Assert.Equal([new(key, 7L), new(key[..38] + "_1", 1L), new("big_text", new string('x', 100)), new("f", 0.5)], parameters.Take(4));
        // Four named properties and n0 to n20 make 25 parameters; n21 to n29 are dropped.
        Assert.Equal(new("n20", 20L), parameters[^1]);
    }
}
