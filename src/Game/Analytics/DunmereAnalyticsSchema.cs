using vendrel.analytics;

namespace Dunmere;

/// <summary>The shapes in which the game's events travel.</summary>
public static class DunmereAnalyticsSchema
{
    /// <summary>The category of events that only one provider receives.</summary>
    public const string FirebaseOnly = "dm.firebase";

    public static AnalyticsEvent Event(string name, string? payload, string category = "") => new(name, category, new Payload(payload));

    /// <summary>Texts that are numbers become numbers. Those that group a report stay as a text too, under a second key.</summary>
    public static Dictionary<string, object> FirebaseProperties(IReadOnlyDictionary<string, object> properties)
    {
        var typed = new Dictionary<string, object>(properties.Count + 3);
        foreach (var (key, given) in properties)
        {
            var value = typed[key] = given is string text ? Typed(text) : given;
            var prefix = key switch { "stage_id" => "s", "prestige_level" => "p", "skill_points_total" => "sp", _ => null };
            if (prefix is not null && value is int or long or float or double or bool)
                typed[key + "_dim"] = prefix + Convert.ToString(given, CultureInfo.InvariantCulture);
        }
        return typed;
    }

    private static object Typed(string text)
    {
        if (bool.TryParse(text, out var truth)) return truth ? 1L : 0L;
        if (long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole)) return whole;
        return double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : text;
    }

    /// <summary>The entries of a text such as "stage_id=3;hero_level=12;". Nothing is escaped.</summary>
    public sealed class Payload : Dictionary<string, object>
    {
        public Payload(string? text)
        {
            if (string.IsNullOrEmpty(text)) return;
            if (!text.Contains('=')) UnstructuredValue = text;
            foreach (var range in text.AsSpan().Split(';'))
            {
                var piece = text.AsSpan(range);
                var at = piece.IndexOf('=');
                if (at > 0) this[piece[..at].Trim().ToString()] = piece[(at + 1)..].Trim().ToString();
            }
        }

        /// <summary>The whole text, if it holds no "=".</summary>
        public string? UnstructuredValue { get; }
    }

    /// <summary>The properties of a revenue record that is meant for the vendor's own purchase event.</summary>
    public class ByteBrewRevenue(string category, string receipt, string signature, bool isAndroidPurchase) : Dictionary<string, object>
    {
        public string Category { get; } = category;
        public string Receipt { get; } = receipt;
        public string Signature { get; } = signature;
        public bool IsAndroidPurchase { get; } = isAndroidPurchase;
    }

    /// <summary>The properties of a purchase, of which each provider takes what it needs.</summary>
    public sealed class PurchaseRevenue : ByteBrewRevenue
    {
        public PurchaseRevenue(
            double grossPrice, string analyticsName, string category, string receipt, string signature, bool isAndroidPurchase,
            IReadOnlyDictionary<string, object> properties) : base(category, receipt, signature, isAndroidPurchase)
        {
            (GrossPrice, AnalyticsName) = (grossPrice, analyticsName);
            foreach (var (key, value) in properties) this[key] = value;
        }

        public double GrossPrice { get; }
        public string AnalyticsName { get; }
    }
}
