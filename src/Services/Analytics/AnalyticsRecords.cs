/*
 * Defines the records that senders hand to the analytics service and that providers read. Each
 * constructor replaces missing optional texts and properties by defaults, so providers can read
 * them without null checks. Just two inputs are refused with an exception: a blank product event
 * name and a negative retention day. The records have no setters, but they keep the property
 * dictionary they are given.
 */
using vendrel.core;
using Map = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace vendrel.analytics;

/// <summary>
/// Providers branch on Ad: Firebase sends a second event for it and ByteBrew makes a different
/// vendor call.
/// </summary>
public enum AnalyticsRevenueSource { Unknown = 0, Ad = 1, Iap = 2, Subscription = 3, Store = 4, Custom = 100 }

public enum AnalyticsDiagnosticSeverity { Info = 0, Warning = 1, Error = 2 }

public static class EmptyProperties
{
    public static Map Value => EmptyVendrelProperties.Value;
}

/// <summary>Something that happened in the product.</summary>
public sealed class AnalyticsEvent(string? name, string? category = null, Map? properties = null)
{
    /// <summary>
    /// Null, empty and blank names throw; other names are kept as given, without trimming.
    /// </summary>
    public string Name { get; } =
        string.IsNullOrWhiteSpace(name) ? throw new ArgumentException("Analytics event name is required.", nameof(name)) : name;

    public string Category { get; } = category ?? "";
    /// <summary>
    /// The dictionary is not copied, so a sender that changes it afterwards changes the record too.
    /// </summary>
    public Map Properties { get; } = properties ?? EmptyProperties.Value;
}

public sealed class AnalyticsRevenueEvent(
    AnalyticsRevenueSource source, double value, string? currency = null, string? productId = null, string? transactionId = null,
    string? placement = null, string? provider = null, Map? properties = null)
{
    public AnalyticsRevenueSource Source { get; } = source;
    public double Value { get; } = value;
    /// <summary>
    /// A blank currency counts as USD, while the value itself is taken without any check or
    /// conversion.
    /// </summary>
    public string Currency { get; } = string.IsNullOrWhiteSpace(currency) ? "USD" : currency;
    public string ProductId { get; } = productId ?? "";
    public string TransactionId { get; } = transactionId ?? "";
    public string Placement { get; } = placement ?? "";
    public string Provider { get; } = provider ?? "";
    public Map Properties { get; } = properties ?? EmptyProperties.Value;
}

public sealed class AnalyticsMarketingValueEvent(string? name, double value, string? currency = null, Map? properties = null)
{
    /// <summary>
    /// Unlike a product event, a missing name is accepted here and becomes empty text; the Firebase
    /// provider then puts its own fallback in its place.
    /// </summary>
    public string Name { get; } = name ?? "";
    public double Value { get; } = value;
    public string Currency { get; } = string.IsNullOrWhiteSpace(currency) ? "USD" : currency;
    public Map Properties { get; } = properties ?? EmptyProperties.Value;
}

/// <summary>The player is back, so many days after the installation.</summary>
public sealed class AnalyticsRetentionEvent(int day, bool hasPurchase, string? name = null, Map? properties = null)
{
    /// <summary>
    /// Day 0 is allowed.
    /// </summary>
    public int Day { get; } = day < 0 ? throw new ArgumentOutOfRangeException(nameof(day), "Retention day must be zero or greater.") : day;
    public bool HasPurchase { get; } = hasPurchase;
    /// <summary>
    /// Day 7 with a purchase gives "retention_d7_with_purchase", day 1 without one "retention_d1".
    /// A name given by the sender is used unchanged, without the day or the purchase added.
    /// </summary>
    public string Name { get; } = string.IsNullOrWhiteSpace(name) ? $"retention_d{day}{(hasPurchase ? "_with_purchase" : "")}" : name;
    public Map Properties { get; } = properties ?? EmptyProperties.Value;
}

public sealed class AnalyticsDiagnosticEvent(
    AnalyticsDiagnosticSeverity severity, string? message, string? source = null, Map? properties = null)
{
    public AnalyticsDiagnosticSeverity Severity { get; } = severity;
    public string Message { get; } = message ?? "";
    public string Source { get; } = source ?? "";
    public Map Properties { get; } = properties ?? EmptyProperties.Value;
}
