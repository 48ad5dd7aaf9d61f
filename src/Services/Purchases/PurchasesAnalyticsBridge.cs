/*
 * Reports purchase facts to an IAnalyticsService. Each fact becomes a product event; a succeeded
 * purchase adds an iap_complete event, and one with a positive, finite price adds revenue as well.
 * The component holds only settings: for each fact it builds a RuntimeBridge from them, which does
 * the work. CreateRuntime gives the same bridge to code that has no scene.
 */
using System.Text.Json;
using vendrel.analytics;

namespace vendrel.purchases;

/// <summary>
/// Turns the facts of purchases into events and revenue for the analytics service: as a part of a scene, or made at run time.
/// </summary>
public sealed class PurchasesAnalyticsBridge : Component, IPurchaseAnalyticsSink
{
    private const string DefaultCategory = "purchases";

    public AnalyticsService? analyticsService;
    public string category = DefaultCategory;

    private IAnalyticsService? _runtimeAnalytics;

    /// <summary>The share of a price that is reported as revenue.</summary>
    public double RevenueMultiplier { get; set => field = ValidateMultiplier(value); } = 1;

    public static RuntimeBridge CreateRuntime(IAnalyticsService? analytics, double revenueMultiplier = 1, string? category = null) =>
        new(analytics, category) { RevenueMultiplier = revenueMultiplier };

    /// <summary>
    /// NaN fails both comparisons, so it is refused along with the infinities.
    /// </summary>
    public static bool IsValidMultiplier(double value) => value is >= 0 and <= 1;

    public static double ValidateMultiplier(double value) => IsValidMultiplier(value)
        ? value
        : throw new ArgumentOutOfRangeException(nameof(value), "Revenue multiplier must be finite and between 0 and 1.");

    /// <summary>
    /// A free purchase is no revenue, though iap_complete is still sent for it. The upper bound
    /// keeps infinity out, and NaN fails both comparisons.
    /// </summary>
    public static bool IsRevenueEvent(PurchaseAnalyticsEvent fact) =>
        fact is { Name: PurchaseEventName.PurchaseSucceeded, Price: > 0 and < double.PositiveInfinity };

    public void Configure(IAnalyticsService? analytics) => _runtimeAnalytics = analytics;

    /// <summary>
    /// The service given at run time goes first; Configure with null brings the scene's own back.
    /// </summary>
    public IAnalyticsService? ResolveAnalytics() => _runtimeAnalytics ?? analyticsService;

    /// <summary>
    /// Reads the settings anew for each fact, so a changed service, multiplier or category counts
    /// from the next one on.
    /// </summary>
    public void TrackPurchaseEvent(PurchaseAnalyticsEvent fact) =>
        CreateRuntime(ResolveAnalytics(), RevenueMultiplier, category).TrackPurchaseEvent(fact);

    public sealed class RuntimeBridge(IAnalyticsService? analytics, string? category) : IPurchaseAnalyticsSink
    {
        private readonly string _category = string.IsNullOrWhiteSpace(category) ? DefaultCategory : category;

        public double RevenueMultiplier { get; set => field = ValidateMultiplier(value); } = 1;

        /// <summary>
        /// A purchase that succeeded at 10 with a multiplier of 0.5 sends purchase_succeeded, then
        /// iap_complete, then revenue of 5 with gross_price 10 in its properties. Without a service
        /// the fact is dropped.
        /// </summary>
        public void TrackPurchaseEvent(PurchaseAnalyticsEvent fact)
        {
            if (analytics is null) return;
            analytics.TrackProductEvent(new(EventNameOf(fact.Name), _category, StandardProperties(fact)));
            if (fact.Name == PurchaseEventName.PurchaseSucceeded)
                analytics.TrackProductEvent(new("iap_complete", _category, SaleProperties(fact)));
            if (!IsRevenueEvent(fact)) return;
            // Built afresh, so that the two keys added below do not get into the event already
            // handed over.
            var properties = StandardProperties(fact);
            properties["gross_price"] = fact.Price;
            properties["revenue_multiplier"] = RevenueMultiplier;
            analytics.TrackRevenue(new(
                AnalyticsRevenueSource.Iap, fact.Price * RevenueMultiplier, fact.Currency, fact.ProductId,
                fact.TransactionId, "", fact.Provider,
                properties));
        }

        /// <summary>"purchase_succeeded" for a purchase's own names, "purchase_restore_failed" for the others.</summary>
        private static string EventNameOf(PurchaseEventName name) =>
            "purchase_" + JsonNamingPolicy.SnakeCaseLower.ConvertName(name.ToString().Replace("Purchase", "", StringComparison.Ordinal));

        private static Dictionary<string, object> StandardProperties(PurchaseAnalyticsEvent fact)
        {
            var properties = new Dictionary<string, object>
            {
                ["status"] = fact.Status.ToString(),
                ["event_name"] = fact.Name.ToString(),
                ["product_id"] = fact.ProductId,
                ["transaction_id"] = fact.TransactionId,
                ["price"] = fact.Price,
                ["currency"] = fact.Currency,
                ["provider"] = fact.Provider,
                ["message"] = fact.Message,
            };
            // TryAdd keeps the standard value where the fact's own properties use the same key,
            // such as "price".
            foreach (var (key, value) in fact.Properties) properties.TryAdd(key, value);
            return properties;
        }

        private static Dictionary<string, object> SaleProperties(PurchaseAnalyticsEvent fact)
        {
            var title = fact.Properties.GetValueOrDefault("localized_title")?.ToString();
            return new()
            {
                ["product_id"] = fact.ProductId,
                ["item_name"] = string.IsNullOrWhiteSpace(title) ? fact.ProductId : title,
                ["currency"] = fact.Currency,
                ["price"] = fact.Price,
                ["category"] = Names("coin") ? "COINS" : Names("ads") ? "NO_ADS" : Names("pack") ? "PACKS" : "OTHER",
                ["transaction_id"] = fact.TransactionId,
                ["provider"] = fact.Provider,
            };

            // Ignores case, and the first match above decides: "coin_pack" holds both "coin" and
            // "pack" and becomes COINS.
            bool Names(string word) => fact.ProductId.Contains(word, StringComparison.OrdinalIgnoreCase);
        }
    }
}
