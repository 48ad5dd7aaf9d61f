/*
 * Checks remote values by the type that DunmereRemoteConfigSchema gives each key, and for some
 * documents by their shape as well. TryRead is all or nothing: it stops at the first bad key and
 * also demands a revision. ReadPartial goes value by value and keeps the old one wherever
 * FindMistake objects. ValidateValue is the strict test behind TryRead; FindMistake puts a reason
 * into words and asks less of documents. Both parse documents through IsObject, which turns parser
 * errors into a message.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using vendrel.remoteconfig;

namespace Dunmere;

/// <summary>Accepts what a fetch brought as a whole, or refuses it for its first fault.</summary>
public static partial class DunmereRemoteConfigCandidateValidator
{
    public const string RevisionKey = "dm_rc_revision";

    /// <summary>No document of the game comes near this; a longer one is a mistake or an attack.</summary>
    private const int LongestDocument = 1_000_000;

    /// <summary>
    /// A name that occurs twice in an object makes the parse fail, so that neither of the two
    /// values is picked silently.
    /// </summary>
    private static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false };

    /// <summary>
    /// Looked up with trimmed keys and without regard to case, so " Booster_1_Ads_Cap " finds the
    /// same type as the plain spelling.
    /// </summary>
    private static readonly Dictionary<string, Type> Types =
        new(DunmereRemoteConfigSchema.BuildValueTypes(), StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// TryRead lets these keys come from a source other than the remote one; they must still exist
    /// and be valid.
    /// </summary>
    private static readonly HashSet<string> InAppDefaultKeys =
    [
        "booster_1_ads_cap", "booster_2_ads_cap", "booster_3_ads_cap", "booster_1_coins_cap", "booster_2_coins_cap", "booster_3_coins_cap",
    ];

    public static bool TryRead(IRemoteConfigService service, out RemoteConfigPayload? payload, out string revision, out string error)
    {
        (payload, revision) = (null, "");
        foreach (var (key, type) in DunmereRemoteConfigSchema.BuildValueTypes())
        {
            // The first test that fails names the fault, and the key is appended below, as in
            // "missing_key=booster_1_ads_cap". The order matters: source and text are looked at
            // only once a value is known to exist.
            error = !service.TryGetValue(key, out var value) || !value.Exists ? "missing_key="
                : value.Source != RemoteConfigValueSource.Remote && !InAppDefaultKeys.Contains(key) ? "not_remote_key="
                : !ValidateValue(key, value.RawValue, type) ? "invalid_key="
                : "";
            if (error == "") continue;
            error += key;
            return false;
        }
        // The revision must have been sent by the service itself; a default of the right form
        // doesn't count.
        if (!service.TryGetValue(RevisionKey, out var sent) || sent.Source != RemoteConfigValueSource.Remote
            || !Revision().IsMatch(sent.RawValue))
        {
            error = "missing_or_invalid_revision";
            return false;
        }
        (payload, revision, error) = (DunmereRemoteConfigSchema.Read(service), sent.RawValue, "");
        return true;
    }

    /// <summary>
    /// For providers that need not send every key and have no revision: whatever can be read is taken. Of the rest, each value
    /// stays as it was.
    /// </summary>
    /// <param name="payload">The values so far.</param>
    /// <param name="leaveOut">Hears which value is left out, and why.</param>
    public static RemoteConfigPayload ReadPartial(IRemoteConfigService service, RemoteConfigPayload payload, Action<string> leaveOut) =>
        new DunmereRemoteConfigSchema((key, kept) =>
        {
            // The value so far is the fallback, so a key that the service lacks normally yields
            // the kept text, which then goes through the same check.
            var text = service.GetString(key, kept);
            if (FindMistake(key, text) is not { } mistake) return text;
            leaveOut($"{key}: {mistake}");
            return kept;
        }).ReadPayload(payload);

    public static bool Knows(string key) => Types.ContainsKey(key.Trim()) || IsRevision(key);

    /// <summary>Why a text can't be read as the value of a key; null when it can. A blank document is none, which is fine.</summary>
    public static string? FindMistake(string key, string text)
    {
        // Any text passes as a revision here; its form matters only to TryRead.
        if (IsRevision(key)) return null;
        if (!Types.TryGetValue(key.Trim(), out var type)) return "There is no remote value of this name.";
        // Only length, syntax and being an object count here: "{}" passes, though ValidateValue
        // refuses it for having no property.
        if (type == typeof(string)) return string.IsNullOrWhiteSpace(text) || IsObject(text, _ => true, out var mistake) ? null : mistake;
        if (type == typeof(bool)) return ValidateValue(key, text, type) ? null : $"'{text}' is neither true nor false.";
        if (type == typeof(int)) return ValidateValue(key, text, type) ? null : $"'{text}' is no whole number.";
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out _) ? null : $"'{text}' is no number.";
    }

    public static bool ValidateValue(string key, string raw, Type type)
    {
        // bool.TryParse takes "True" and "false" in any case but not digits, hence the extra "0"
        // and "1".
        if (type == typeof(bool)) return raw is "0" or "1" || bool.TryParse(raw, out _);
        if (type == typeof(int)) return int.TryParse(raw, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);
        if (type == typeof(float))
            return float.TryParse(raw, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number);
        // Shape comes last, after the document is known to have a property and only finite
        // numbers.
        return IsObject(raw, root => root.GetPropertyCount() > 0 && HasFiniteNumbers(root) && HasShape(key, root), out _);
    }

    private static bool IsRevision(string key) => key.Trim().Equals(RevisionKey, StringComparison.OrdinalIgnoreCase);

    private static bool IsObject(string text, Func<JsonElement, bool> fits, out string mistake)
    {
        // The message is set ahead of each step, so whichever step returns false leaves its own
        // reason behind. A refusal by fits leaves "It is no object."; the caller with a real test,
        // ValidateValue, discards the message.
        mistake = "It is longer than any document of the game.";
        if (text.Length > LongestDocument) return false;
        try
        {
            mistake = "It is no object.";
            using var document = JsonDocument.Parse(text, Strict);
            return document.RootElement.ValueKind == JsonValueKind.Object && fits(document.RootElement);
        }
        // Half of a two-part character, escaped or not, is reported as one of the latter two.
        catch (Exception error) when (error is JsonException or InvalidOperationException or ArgumentException)
        {
            mistake = error.Message;
            return false;
        }
    }

    /// <summary>
    /// Keys not listed need no more than the general checks. For the version document the build
    /// numbers are compared only when the update is forced: a minimum of 5 with a latest of 4 is
    /// then refused, but accepted while force_update_enabled is false. GetProperty can't miss
    /// there, because IsBool has already found the member.
    /// </summary>
    private static bool HasShape(string key, JsonElement root) => key switch
    {
        "direct_gear_offer_config_json" => IsBool(root, "enabled"),
        "progression_offer_config_json" => HasPaidOffers(root),
        "support_loot_config_json" => root.TryGetProperty("rules", out var rules) && rules.ValueKind == JsonValueKind.Array
            && rules.EnumerateArray().All(rule => rule.ValueKind == JsonValueKind.Object && IsInt(rule, "c", 1, long.MaxValue, out _)),
        "version_update_config_json" => IsBool(root, "update_prompt_enabled") && IsBool(root, "force_update_enabled")
            && IsInt(root, "latest_build", 0, int.MaxValue, out var latest)
            && IsInt(root, "min_supported_build", 0, int.MaxValue, out var minimum)
            && (!root.GetProperty("force_update_enabled").GetBoolean() || (minimum >= 1 && minimum <= latest)),
        _ => true,
    };

    /// <summary>
    /// Offers that are absent, or not switched on, need no tiers. With enabled set to true, tiers
    /// must be a non-empty array of objects; an enabled that is no boolean, such as "yes", is
    /// refused.
    /// </summary>
    private static bool HasPaidOffers(JsonElement root)
    {
        if (!root.TryGetProperty("paid", out var paid)) return true;
        if (paid.ValueKind != JsonValueKind.Object) return false;
        if (!paid.TryGetProperty("enabled", out var enabled)) return true;
        return enabled.ValueKind == JsonValueKind.False
            || (enabled.ValueKind == JsonValueKind.True
                && paid.TryGetProperty("tiers", out var tiers) && tiers.ValueKind == JsonValueKind.Array && tiers.GetArrayLength() > 0
                && tiers.EnumerateArray().All(t => t.ValueKind == JsonValueKind.Object));
    }

    private static bool IsBool(JsonElement element, string name) =>
        element.TryGetProperty(name, out var value) && value.ValueKind is JsonValueKind.True or JsonValueKind.False;

    /// <summary>
    /// Both bounds are inclusive. A fraction such as 1.5, or a number beyond 64 bits, fails in
    /// TryGetInt64. The out number is meaningful only when the result is true, since a number
    /// outside the bounds is still handed out.
    /// </summary>
    private static bool IsInt(JsonElement element, string name, long min, long max, out long number)
    {
        number = 0;
        return element.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.Number
            && value.TryGetInt64(out number) && number >= min && number <= max;
    }

    /// <summary>
    /// Walks down through all objects and arrays. A number such as 1e999 is valid JSON but becomes
    /// infinite as a double, and one of these anywhere refuses the whole document.
    /// </summary>
    private static bool HasFiniteNumbers(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => element.EnumerateObject().All(member => HasFiniteNumbers(member.Value)),
        JsonValueKind.Array => element.EnumerateArray().All(HasFiniteNumbers),
        JsonValueKind.Number => double.IsFinite(element.GetDouble()),
        _ => true,
    };

    /// <summary>
    /// Exactly 64 lowercase hexadecimal digits. \z, unlike $, doesn't let a trailing line break
    /// through.
    /// </summary>
    [GeneratedRegex(@"\A[0-9a-f]{64}\z")]
    private static partial Regex Revision();
}
