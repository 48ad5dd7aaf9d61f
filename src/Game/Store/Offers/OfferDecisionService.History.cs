/*
 * Limits how often offers appear and picks whose turn it is, with all its state in Prefs.
 * CanShowOfferNow checks the day's count and then the cooldown. After an offer was really shown,
 * RecordOfferShown feeds those limits and RecordLastOfferKey feeds the rotation, which
 * SelectRotatedIndex reads back. Counts and times are kept by flow, last keys by category and
 * overall.
 */
namespace Dunmere;

/// <summary>
/// The offers that were shown: they hold the next ones back, and let equal ones take turns. Kept for the device, not for a slot.
/// </summary>
public static partial class OfferDecisionService
{
    private const string LastKey = "offers.last_key";
    private const int HistoryLength = 3;

    /// <summary>
    /// Two prefixes share the category "ads", so boosters and utilities also share one last key.
    /// </summary>
    private static readonly (string Prefix, string Category)[] Categories =
        [("booster_", "ads"), ("crystal_", "crystal"), ("coin_", "coin"), ("promo_", "purchase"), ("utility_", "ads")];

    public static int TodayKey => Logic.UtcToday;

    /// <summary>The flow has offers left today, and its last one is long enough ago.</summary>
    public static bool CanShowOfferNow(OfferFlow flow)
    {
        var (count, most) = (CountToday(flow), GetFlowMaxOffersPerDay(flow));
        // A maximum of 0 or less lifts the cap. With a maximum of 3, the fourth offer of the day
        // is refused.
        if (most > 0 && count >= most) return Refuse($"{flow} gate blocked: day count {count} reached max {most}.");
        // Five minutes become 300 seconds: 299 elapsed are refused, 300 pass.
        var required = GetFlowCooldownMinutes(flow) * 60L;
        if (required <= 0) return Pass("cooldown disabled.");
        if (!long.TryParse(Prefs.GetString(GetOfferUnixKey(flow)), CultureInfo.InvariantCulture, out var last) || last <= 0)
            return Pass("no previous offer timestamp.");
        // One that lies ahead was written while the clock ran fast, and counts as written now.
        if (last > Clock.UnixSeconds) StampOffer(flow, last = Clock.UnixSeconds);
        // After a time from the future was pulled back, this is 0 and one full cooldown runs from
        // now, instead of lasting until the clock catches up.
        var elapsed = Clock.UnixSeconds - last;
        var waited = $"elapsed {elapsed}s / required {required}s.";
        return elapsed >= required ? Pass(waited) : Refuse($"{flow} gate blocked: {waited}");

        bool Pass(string reason)
        {
            LogDecision($"{flow} gate passed: {reason}");
            return true;
        }
    }

    public static void RecordOfferShown(OfferFlow flow, string key)
    {
        // The count has to be read before today's day is written below. If yesterday ended at 4,
        // CountToday gives 0 and the new count is 1; with the day written first it would be 5.
        var (now, count) = (Clock.UnixSeconds, CountToday(flow) + 1);
        StampOffer(flow, now);
        Prefs.SetInt(GetOfferDayKey(flow), TodayKey);
        Prefs.SetInt(GetOfferCountKey(flow), count);
        if (flow == OfferFlow.Main && key.Length > 0) AppendOfferHistory(flow, key);
        LogDecision($"{flow} offer shown recorded: day={TodayKey} count={count} unix={now} key={key}.");
    }

    /// <summary>
    /// Adding d to a|b|c leaves b|c|d. The bar separates the entries, so a key must not contain
    /// one.
    /// </summary>
    public static void AppendOfferHistory(OfferFlow flow, string key) =>
        Prefs.SetString(GetOfferHistoryKey(flow), string.Join('|', HistoryOf(flow).Append(key).TakeLast(HistoryLength)));

    /// <summary>
    /// Matches by case. Without a match Find returns an empty tuple whose Category is null, hence
    /// the fallback to "".
    /// </summary>
    public static string GetOfferCategory(string key) =>
        Array.Find(Categories, kind => key.StartsWith(kind.Prefix, StringComparison.Ordinal)).Category ?? "";

    public static string GetLastOfferKey() => Prefs.GetString(LastKey);

    public static string GetLastOfferKeyForCategory(string category) => Prefs.GetString(LastKeyOf(category));

    public static void RecordLastOfferKey(string key)
    {
        if (key.Length == 0) return;
        Prefs.SetString(LastKey, key);
        // A key without a known prefix changes only the overall last key.
        if (GetOfferCategory(key) is { Length: > 0 } category) Prefs.SetString(LastKeyOf(category), key);
        LogDecision($"Recorded last offer key: {key}.");
    }

    /// <summary>The place after the key that was shown last; the first when that is not among them, and -1 without keys.</summary>
    /// <param name="label">Says whose last key counts.</param>
    public static int SelectRotatedIndex(List<string> keys, string label)
    {
        if (keys.Count == 0) return -1;
        // Each label looks at its own category first, so that an offer of another kind shown in
        // between doesn't upset its turn.
        var own = label switch
        {
            "ads" or "ads-pack" => GetLastOfferKeyForCategory("ads"),
            "crystal-pack" => GetLastOfferKeyForCategory("crystal"),
            "coin-pack" => GetLastOfferKeyForCategory("coin"),
            "return-to-menu" => ResolveCategorySpecificLastKey(keys),
            _ => "",
        };
        // An empty category key falls back to the overall one.
        var last = own.Length > 0 ? own : GetLastOfferKey();
        if (!keys.Contains(last)) return 0;
        // Wraps round: with three keys and the last one at index 2, (2 + 1) % 3 gives 0. A single
        // key follows itself.
        var next = (keys.IndexOf(last) + 1) % keys.Count;
        LogDecision($"Rotating {label} from last='{last}' to next='{keys[next]}'.");
        return next;
    }

    /// <summary>
    /// Answers only when all the keys belong to one category; for a mixed list the overall last key
    /// decides.
    /// </summary>
    private static string ResolveCategorySpecificLastKey(List<string> keys) =>
        keys.Select(GetOfferCategory).Distinct().ToArray() is [var only] ? GetLastOfferKeyForCategory(only) : "";

    /// <summary>Oldest first.</summary>
    private static string[] HistoryOf(OfferFlow flow) =>
        Prefs.GetString(GetOfferHistoryKey(flow)) is { Length: > 0 } keys ? keys.Split('|') : [];

    private static void StampOffer(OfferFlow flow, long unixSeconds) =>
        Prefs.SetString(GetOfferUnixKey(flow), unixSeconds.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Nothing resets the counter at midnight: a stored day other than today simply makes it count
    /// as 0.
    /// </summary>
    private static int CountToday(OfferFlow flow) =>
        Prefs.GetInt(GetOfferDayKey(flow)) == TodayKey ? Prefs.GetInt(GetOfferCountKey(flow)) : 0;

    /// <summary>
    /// Clears limits and rotation alike, so the next offer meets neither cap nor cooldown. What is
    /// held in memory for a pending return stays.
    /// </summary>
    private static void ForgetShownOffers()
    {
        foreach (var flow in Enum.GetValues<OfferFlow>())
        {
            Prefs.Delete(GetOfferUnixKey(flow));
            Prefs.Delete(GetOfferDayKey(flow));
            Prefs.Delete(GetOfferCountKey(flow));
            Prefs.Delete(GetOfferHistoryKey(flow));
        }
        Prefs.Delete(LastKey);
        foreach (var (_, category) in Categories) Prefs.Delete(LastKeyOf(category));
    }

    private static string GetOfferUnixKey(OfferFlow flow) => KeyOf(flow, "last_unix");
    private static string GetOfferDayKey(OfferFlow flow) => KeyOf(flow, "day");
    private static string GetOfferCountKey(OfferFlow flow) => KeyOf(flow, "day_count");
    private static string GetOfferHistoryKey(OfferFlow flow) => KeyOf(flow, "history");
    /// <summary>
    /// Flows other than Main land in the same section, and so would share their limits.
    /// </summary>
    private static string KeyOf(OfferFlow flow, string entry) => $"offers.{(flow == OfferFlow.Main ? "main" : ShortageSection)}.{entry}";
    private static string LastKeyOf(string category) => $"offers.last_{category}_key";
}
