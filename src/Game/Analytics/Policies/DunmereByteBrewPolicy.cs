/*
 * Filters and reshapes what reaches ByteBrew. Product events go to the transport unless they are
 * meant for Firebase or are ad reports, and purchases are first priced in dollars, then sent
 * through a native purchase call. Readiness comes either in the constructor or from the
 * beginInitialization callback, and until then the base class queues the sends.
 */
using vendrel.analytics;
using vendrel.bytebrew;
using static Dunmere.DunmereAnalyticsSchema;

namespace Dunmere;

/// <summary>Keeps away what is meant for the other provider, and reports purchases by the vendor's own event, in US dollars.</summary>
public sealed class DunmereByteBrewPolicy : DunmereAnalyticsProviderPolicy
{
    private readonly Action<AnalyticsRevenueEvent> _nativePurchaseTransport;
    private readonly Action<Action, Action>? _beginInitialization;
    private bool _overflowReported, _initializationRequested;

    /// <param name="beginInitialization">Takes what starts the transport and what says that it is ready. Without it, it is ready.</param>
    public DunmereByteBrewPolicy(
        IAnalyticsProvider? transport, Action<AnalyticsRevenueEvent>? nativePurchaseTransport = null,
        Action<Action, Action>? beginInitialization = null) : base(transport)
    {
        _nativePurchaseTransport = nativePurchaseTransport ?? SendNativePurchase;
        _beginInitialization = beginInitialization;
        // With no start-up step to wait for, sends pass straight through from here on.
        if (beginInitialization is null) BecomeReady();
    }

    public static void SendNativePurchase(AnalyticsRevenueEvent revenue)
    {
        // The cast relies on TrackRevenue, which sends only ByteBrewRevenue this way. Other
        // properties would throw.
        var details = (ByteBrewRevenue)revenue.Properties;
        var store = details.IsAndroidPurchase ? "Google Play Store" : "Apple App Store";
        var purchase = new ByteBrewPurchase(store, revenue.Currency, (float)revenue.Value, revenue.ProductId, details.Category);
        if (details.IsAndroidPurchase) ByteBrewSdk.Analytics?.TrackGooglePurchase(purchase, details.Receipt, details.Signature);
        else ByteBrewSdk.Analytics?.TrackPurchase(purchase);
    }

    public override void Initialize(AnalyticsProviderContext context)
    {
        // Only the first call counts, so the transport is not started twice.
        if (IsDisposed || _initializationRequested) return;
        _initializationRequested = true;
        if (_beginInitialization is null) StartTransport();
        else _beginInitialization(StartTransport, BecomeReady);

        void StartTransport()
        {
            // The callback may run this later, when the policy is disposed already.
            if (!IsDisposed) Transport.Initialize(context);
        }
    }

    public override void TrackProductEvent(AnalyticsEvent analyticsEvent)
    {
        if (analyticsEvent.Category == FirebaseOnly || IsAdReport(analyticsEvent)) return;
        // A text without "=" yields no entries, so it goes to the SDK whole, past the transport.
        if (analyticsEvent.Properties is Payload { UnstructuredValue: { } text })
            WhenReady(() => ByteBrewSdk.Analytics?.NewCustomEvent(analyticsEvent.Name, text));
        else WhenReady(() => Transport.TrackProductEvent(analyticsEvent));
    }

    public override void TrackRevenue(AnalyticsRevenueEvent revenue)
    {
        if (revenue.Properties is PurchaseRevenue purchase)
        {
            // Priced before the record is replaced, because the catalog is searched by the
            // original product id.
            if (DollarsOf(revenue, purchase) is not { } dollars)
            {
                Log.Warning(
                    $"[DM Analytics] No USD reference price for ByteBrew IAP: {revenue.ProductId}. Native purchase revenue was not sent.");
                return;
            }
            // The purchase stays on as the properties. It is a ByteBrewRevenue, so the test below
            // sends it the native way.
            revenue = new AnalyticsRevenueEvent(AnalyticsRevenueSource.Iap, dollars, "USD", purchase.AnalyticsName, properties: purchase);
        }
        if (revenue is { Source: AnalyticsRevenueSource.Iap, Properties: ByteBrewRevenue })
            WhenReady(() => _nativePurchaseTransport(revenue));
        else WhenReady(() => Transport.TrackRevenue(revenue));
    }

    /// <summary>The vendor counts the days by itself.</summary>
    public override void TrackRetention(AnalyticsRetentionEvent retention) { }

    protected override void OnOverflow()
    {
        if (!_overflowReported) Log.Warning("[DM Analytics] ByteBrew startup queue overflow; oldest event dropped.");
        // Later drops are silent, so a long wait gives one warning.
        _overflowReported = true;
    }

    private static double? DollarsOf(AnalyticsRevenueEvent revenue, PurchaseRevenue purchase)
    {
        // No exchange rate is used. A dollar purchase reports its gross price; one in euros
        // reports the catalog's dollar price, say 4.99, whatever was paid, or null if the catalog
        // has none.
        if (revenue.Currency.Equals("USD", StringComparison.OrdinalIgnoreCase)) return purchase.GrossPrice;
        return DunmerePurchaseCatalog.TryGetCatalogUsdPrice(revenue.ProductId, out var price) ? price : null;
    }
}
