/*
 * Feeds the purchase telemetry by hand and reads what it sends to the statistics. PrepareCompleted
 * hands over the finished order with its receipt and whether it may be reported;
 * TrackPurchaseEvent then reports a success that belongs to that order. Events records what is
 * sent, and Broken takes its place to throw. The ledger's key and the catalog's dollar prices are
 * checked without the telemetry.
 */
using vendrel.analytics;
using vendrel.purchases;

namespace Dunmere.Tests;

public sealed class PurchaseTelemetryTests : GameTest
{
    private const string StoreId = DunmerePurchaseCatalog.StorePrefix + "coins3";
    /// <summary>
    /// The payload is JSON inside a JSON string and has to be unpacked twice. A payload of another
    /// shape, or a receipt that is no JSON, gives empty strings, and the purchase is reported all
    /// the same.
    /// </summary>
    private const string Receipt = """{"Payload":"{\"json\":\"data\",\"signature\":\"seal\"}"}""";

    private static readonly PurchaseAnalyticsEvent Success =
        new(PurchaseEventName.PurchaseSucceeded, PurchaseStatus.Succeeded, "coins3", "secret", "EUR", "StorePackage", price: 10);

    [Theory, InlineData(Receipt, "data", "seal"), InlineData("""{"Payload":7}""", "", ""), InlineData("<receipt>", "", "")]
    public void A_new_grant_is_reported_once_with_net_revenue_and_without_its_id(string receipt, string data, string signature)
    {
        var telemetry = new DunmerePurchaseTelemetry(Events);
        telemetry.PrepareCompleted(Completed("secret", receipt), allowPositiveFacts: true);
        telemetry.TrackPurchaseEvent(Success);
        // The same success a second time must add no revenue, which Assert.Single checks below.
        telemetry.TrackPurchaseEvent(Success);

        Assert.Equal(["purchase_succeeded", "iap_complete", "madePurchase"], Events.Names[..3]);
        var digest = DunmerePurchaseLedger.HashIdentity("StorePackage", "coins3", "secret");
        Assert.Equal(
            [$"product_id=coins3;item_name=coins3;currency=EUR;price=10;category=COINS;transaction_id={digest};provider=StorePackage;"],
            Events["iap_complete"]);
        var revenue = Assert.Single(Events.Revenue);
        // Of the gross 10, 7 is reported as revenue, and the gross price stays in the properties.
        // The digest takes the place of the raw id.
        Assert.Equal((7, StoreId, digest), (revenue.Value, revenue.ProductId, revenue.TransactionId));
        var purchase = Assert.IsType<DunmereAnalyticsSchema.PurchaseRevenue>(revenue.Properties);
        Assert.Equal((10, "COINS_3", data, signature), (purchase.GrossPrice, purchase.AnalyticsName, purchase.Receipt, purchase.Signature));
    }

    /// <summary>
    /// Two reasons to stay silent: the order matches but allowPositiveFacts is false, or it is
    /// allowed but its id differs from that of the success.
    /// </summary>
    [Theory, InlineData("secret", false), InlineData("another", true)]
    public void A_success_that_was_told_before_or_is_of_another_order_is_not_reported(string transaction, bool isNew)
    {
        var telemetry = new DunmerePurchaseTelemetry(Events);
        telemetry.PrepareCompleted(Completed(transaction, Receipt), isNew);
        telemetry.TrackPurchaseEvent(Success);
        Assert.Empty(Events.Names);
    }

    [Fact]
    public void Statistics_that_fail_do_not_reach_the_order()
    {
        var telemetry = new DunmerePurchaseTelemetry(new Broken());
        telemetry.PrepareCompleted(Completed("secret", Receipt), allowPositiveFacts: true);
        // The exception must not leave this call; it ends up as a single line in the log.
        telemetry.TrackPurchaseEvent(Success);
        Assert.Contains("no line", Assert.Single(Lines).Message);
    }

    /// <summary>
    /// A changed key would hide earlier grants, and an order already granted could be taken for a
    /// new one.
    /// </summary>
    [Fact]
    public void The_ledger_keeps_the_keys_of_earlier_versions() =>
        Assert.Equal("dm.purchase.granted.v1.242a8bdc5f5dda3fcb514ea074f2ad178e35f9bae2d4f782c4b9ab3778fe5f27",
            DunmerePurchaseLedger.Key("StorePackage", "crystals1", "order-1"));

    /// <summary>
    /// A name is found with or without the store's prefix and in either case of letters. An unknown
    /// name or null gives false and a price of 0.
    /// </summary>
    [Theory]
    [InlineData(DunmerePurchaseCatalog.StorePrefix + "COMBO", 8.99), InlineData("combo_v2", 12.99), InlineData("MAGIC_RUNO", 5.99)]
    [InlineData("CRYSTALS4", 24.99), InlineData("GEAR_OFFER_2", 1.99), InlineData("dragon", 0), InlineData(null, 0)]
    public void A_product_is_valued_by_any_of_its_names(string? name, double dollars) =>
        Assert.Equal((dollars > 0, dollars), (DunmerePurchaseCatalog.TryGetCatalogUsdPrice(name, out var usd), usd));

    private static PurchaseCompletedEvent Completed(string transaction, string receipt) => new(
        new("coins3", StoreId, PurchaseProductType.Consumable, "EUR"),
        new(PurchaseStatus.Succeeded, "coins3", transaction, "EUR", receipt, "StorePackage", price: 10));

    private sealed class Broken : IAnalyticsService
    {
        public void TrackProductEvent(AnalyticsEvent record) => throw new IOException("no line");
        public void TrackRevenue(AnalyticsRevenueEvent record) { }
        public void TrackRetention(AnalyticsRetentionEvent record) { }
    }
}
