/*
 * Flattens typed analytics records into one dictionary each, in which the record's fields sit
 * beside its custom properties. Each Of overload first copies the properties and then writes the
 * fields through the indexer, so the record itself is left unchanged and a clash ends with the
 * field's value. Text reads such a map back as strings.
 */
using System.Globalization;
using Map = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace vendrel.analytics;

/// <summary>A record's own fields behind its properties, for services that know only named events. A field replaces its namesake.</summary>
public static class FlatProperties
{
    /// <summary>
    /// With a property "value" of 5 and a Value of 9.99, the result holds 9.99. Keys compare by
    /// exact case, so a property "Value" would stay beside it.
    /// </summary>
    public static Map Of(AnalyticsRevenueEvent revenue) => new Dictionary<string, object>(revenue.Properties)
    {
        ["source"] = revenue.Source.ToString().ToLowerInvariant(),
        ["value"] = revenue.Value,
        ["currency"] = revenue.Currency,
        ["product_id"] = revenue.ProductId,
        ["transaction_id"] = revenue.TransactionId,
        ["placement"] = revenue.Placement,
        ["provider"] = revenue.Provider,
    };

    public static Map Of(AnalyticsMarketingValueEvent marketing) => new Dictionary<string, object>(marketing.Properties)
    {
        ["value"] = marketing.Value,
        ["currency"] = marketing.Currency,
    };

    /// <summary>
    /// The flag goes out as the number 1 or 0, not as a boolean.
    /// </summary>
    public static Map Of(AnalyticsRetentionEvent retention) => new Dictionary<string, object>(retention.Properties)
    {
        ["day"] = retention.Day,
        ["has_purchase"] = retention.HasPurchase ? 1 : 0,
    };

    public static Map Of(AnalyticsDiagnosticEvent diagnostic) => new Dictionary<string, object>(diagnostic.Properties)
    {
        ["severity"] = diagnostic.Severity.ToString().ToLowerInvariant(),
        ["source"] = diagnostic.Source,
        ["message"] = diagnostic.Message,
    };

    /// <summary>The empty text for a property that is missing.</summary>
    public static string Text(this Map properties, string key) =>
        Convert.ToString(properties.GetValueOrDefault(key), CultureInfo.CurrentCulture) ?? "";
}
