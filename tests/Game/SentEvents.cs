using vendrel.analytics;

namespace Dunmere.Tests;

/// <summary>What was sent through the facade. In the whole game it goes on to the real service.</summary>
public sealed class SentEvents : IAnalyticsService
{
    private IAnalyticsService? _next;

    public SentEvents()
    {
        StepIn();
        Scenes.SceneLoaded += (_, _) => StepIn();
        GameLoop.FrameBegins += StepIn;
    }

    /// <summary>Product events and retention days, in their order.</summary>
    public List<(string Name, string Payload)> All { get; } = [];

    public List<AnalyticsRevenueEvent> Revenue { get; } = [];

    public string[] Names => [.. All.Select(sent => sent.Name)];

    /// <summary>The payloads of the events of one name, as "key=value;key=value;".</summary>
    public string[] this[string name] => [.. All.Where(sent => sent.Name == name).Select(sent => sent.Payload)];

    public void Clear()
    {
        All.Clear();
        Revenue.Clear();
    }

    public void TrackProductEvent(AnalyticsEvent analyticsEvent)
    {
        var entries = analyticsEvent.Properties.Select(entry => FormattableString.Invariant($"{entry.Key}={entry.Value};"));
        All.Add((analyticsEvent.Name,
            (analyticsEvent.Properties as DunmereAnalyticsSchema.Payload)?.UnstructuredValue ?? string.Concat(entries)));
        _next?.TrackProductEvent(analyticsEvent);
    }

    public void TrackRevenue(AnalyticsRevenueEvent revenue)
    {
        Revenue.Add(revenue);
        _next?.TrackRevenue(revenue);
    }

    public void TrackRetention(AnalyticsRetentionEvent retention)
    {
        All.Add((retention.Name, ""));
        _next?.TrackRetention(retention);
    }

    /// <summary>A start binds its own service, and a reset none.</summary>
    private void StepIn()
    {
        if (DunmereAnalyticsEvents.Service == this) return;
        _next = DunmereAnalyticsEvents.Service;
        DunmereAnalyticsEvents.Bind(this);
    }
}
