/*
 * Translates analytics records into Firebase events. Free names pass through Sanitize, while fixed
 * event names go straight to Send. Send builds the parameter list: each key is sanitized and made
 * unique within the event, and each value is brought to a type or length the vendor takes. Records
 * that come before Initialize or after Dispose are dropped.
 */
using vendrel.firebase;

namespace vendrel.analytics.firebase;

/// <summary>Fits any record into the vendor's limits, so that senders may use free names and any number of properties.</summary>
public sealed class FirebaseAnalyticsProvider : IAnalyticsProvider
{
    /// <summary>
    /// LongestName holds for event names and parameter keys alike, including any prefix or number
    /// added to them.
    /// </summary>
    private const int LongestName = 40, MostParameters = 25, LongestText = 100, MostVariants = 99;

    /// <summary>There between the start and the disposal.</summary>
    private AnalyticsProviderContext? _context;

    public bool IsEnabled => true;

    public void Initialize(AnalyticsProviderContext context)
    {
        _context = context;
        context.Log("Firebase analytics provider initialized.");
    }

    public void TrackProductEvent(AnalyticsEvent analyticsEvent) => Send(Sanitize(analyticsEvent.Name, "event"), analyticsEvent.Properties);

    public void TrackRevenue(AnalyticsRevenueEvent revenue)
    {
        // Ad revenue goes out twice, under "total_revenue" and "ad_impression", so adding up both
        // events would count it double.
        Send("total_revenue", FlatProperties.Of(revenue));
        if (revenue.Source != AnalyticsRevenueSource.Ad) return;
        Send("ad_impression", new Dictionary<string, object>
        {
            ["ad_platform"] = revenue.Properties.Text("platform"),
            ["ad_source"] = revenue.Provider,
            ["ad_unit_name"] = revenue.Properties.Text("unit_id"),
            ["ad_format"] = revenue.Properties.Text("format"),
            ["value"] = revenue.Value,
            ["currency"] = revenue.Currency,
        });
    }

    public void TrackMarketingValue(AnalyticsMarketingValueEvent marketing) =>
        Send(Sanitize(marketing.Name, "value_event"), FlatProperties.Of(marketing));

    public void TrackRetention(AnalyticsRetentionEvent retention) =>
        Send(Sanitize(retention.Name, "retention"), FlatProperties.Of(retention));

    public void TrackDiagnostic(AnalyticsDiagnosticEvent diagnostic) => Send("diagnostic", FlatProperties.Of(diagnostic));
    public void Flush() { }
    public void Dispose() => _context = null;

    private void Send(string name, IReadOnlyDictionary<string, object> properties)
    {
        if (_context is null) return;
        var parameters = new List<FirebaseParameter>(Math.Min(properties.Count, MostParameters));
        var taken = new HashSet<string>(parameters.Capacity);
        foreach (var (key, value) in properties)
        {
            // Properties beyond the 25th, in the dictionary's own order, are left out without
            // notice.
            if (parameters.Count == MostParameters) break;
            // Uniqueness is checked after cleaning, because different keys can become the same:
            // "Item Id" and "item-id" both give "item_id", and the second is sent as "item_id_1".
            parameters.Add(new(Unique(Sanitize(key, "p"), taken), Typed(value)));
        }
        FirebaseSdk.Analytics?.LogEvent(name, parameters);
        _context.Log($"Sent event: {name}");
    }

    /// <summary>
    /// Yields lower-case ASCII letters, digits and underscores, starting with a letter. "Level Up!"
    /// becomes "level_up", "7days" with the fallback "event" becomes "event_7days", and "***"
    /// becomes just "event".
    /// </summary>
    private static string Sanitize(string name, string fallback)
    {
        var clean = string.Create(name.Length, name, static (letters, name) =>
        {
            name.AsSpan().ToLowerInvariant(letters);
            foreach (ref var letter in letters)
                if (!char.IsAsciiLetterOrDigit(letter)) letter = '_';
        }).Trim('_');
        if (clean.Length == 0) return fallback;
        // The prefix is added before the cut, so the result keeps within 40 characters.
        return Cut(char.IsAsciiDigit(clean[0]) ? $"{fallback}_{clean}" : clean, LongestName);
    }

    private static string Unique(string name, HashSet<string> taken)
    {
        if (taken.Add(name)) return name;
        for (var number = 1; number <= MostVariants; number++)
        {
            var suffix = $"_{number}";
            // The name is shortened to make room for the number: a taken name of 40 characters
            // keeps 38 and gets "_1", which makes 40 again.
            var variant = Cut(name, LongestName - suffix.Length) + suffix;
            if (taken.Add(variant)) return variant;
        }
        // Not reached from Send: an event has at most 25 parameters, so a free number turns up
        // well before 99.
        return name;
    }

    /// <summary>
    /// Whole numbers go out as long, fractions as double and booleans as 1 or 0. Other types, such
    /// as decimal or an enum, become text of at most 100 characters, and null becomes empty text.
    /// </summary>
    private static object Typed(object? value) => value switch
    {
        long or double => value,
        int number => (long)number,
        float number => (double)number,
        bool truth => truth ? 1L : 0L,
        _ => Cut(value?.ToString() ?? "", LongestText),
    };

    private static string Cut(string text, int length) => text.Length > length ? text[..length] : text;
}

public static class FirebaseAnalyticsProviderRegistration
{
    public static void Register() =>
        AnalyticsProviderRegistry.Register(AnalyticsProviderKind.Firebase, static () => new FirebaseAnalyticsProvider());
}
