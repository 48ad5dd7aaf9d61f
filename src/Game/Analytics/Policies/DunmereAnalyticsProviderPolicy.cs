/*
 * Stands between the analytics service and one provider. Derived policies choose what to pass on
 * and wrap each send in WhenReady, which runs it at once or queues it until BecomeReady. Dispose
 * ends both ways: the queue is cleared unsent, and later sends are ignored.
 */
using vendrel.analytics;

namespace Dunmere;

/// <summary>Decides what one provider receives, and holds it back until the provider is ready.</summary>
public abstract class DunmereAnalyticsProviderPolicy(IAnalyticsProvider? transport) : IAnalyticsProvider
{
    private const int LongestQueue = 200;

    private readonly Queue<Action> _pending = new();

    public IAnalyticsProvider Transport { get; } = transport ?? throw new ArgumentNullException(nameof(transport));
    public bool IsEnabled => Transport.IsEnabled;
    public bool IsReady { get; private set; }

    protected bool IsDisposed { get; private set; }

    public abstract void Initialize(AnalyticsProviderContext context);
    public abstract void TrackProductEvent(AnalyticsEvent analyticsEvent);
    public abstract void TrackRevenue(AnalyticsRevenueEvent revenue);
    public virtual void TrackRetention(AnalyticsRetentionEvent retention) => WhenReady(() => Transport.TrackRetention(retention));
    public void TrackMarketingValue(AnalyticsMarketingValueEvent marketing) => WhenReady(() => Transport.TrackMarketingValue(marketing));
    public void TrackDiagnostic(AnalyticsDiagnosticEvent diagnostic) => WhenReady(() => Transport.TrackDiagnostic(diagnostic));
    /// <summary>
    /// A flush waits in the queue like any record, and so takes one of its places.
    /// </summary>
    public void Flush() => WhenReady(Transport.Flush);

    public void Dispose()
    {
        (IsDisposed, IsReady) = (true, false);
        _pending.Clear();
        Transport.Dispose();
        GC.SuppressFinalize(this);
    }

    public void WhenReady(Action send)
    {
        if (IsDisposed) return;
        if (IsReady)
        {
            send();
            return;
        }
        // With 200 waiting, the oldest goes so that the newest fits, and the queue never grows
        // beyond that.
        if (_pending.Count >= LongestQueue)
        {
            _pending.Dequeue();
            OnOverflow();
        }
        _pending.Enqueue(send);
    }

    protected static bool IsAdReport(AnalyticsEvent analyticsEvent) => analyticsEvent is { Category: "ads", Name: "ad_watch_report" };

    /// <summary>The oldest record of the queue was dropped.</summary>
    protected virtual void OnOverflow() { }

    protected void BecomeReady()
    {
        if (IsDisposed) return;
        // Set before the queue is emptied, so a send that itself calls WhenReady runs at once
        // instead of joining the queue.
        IsReady = true;
        while (_pending.TryDequeue(out var send))
        {
            // These run outside the service's own guard, and one that fails must not strand the others.
            try
            {
                send();
            }
            catch (Exception error)
            {
                // The failed send has left the queue already and is not tried again.
                Log.Warning($"[Analytics] Provider {GetType().Name} failed during a queued send: {error.Message}");
            }
        }
    }
}
