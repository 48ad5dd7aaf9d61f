/*
 * Keeps a trail of the latest actions in Prefs and copies it to Crashlytics when that is
 * available. StartSession first reports a session that never reached EndSession, then raises the
 * active flag and starts a new trail. SetMenu, SetAdOperation and SetStoreOperation store their
 * own value and then call Mark, which replaces the common marker. What is marked before Firebase
 * is ready reaches Crashlytics through OnFirebaseReady.
 */
using vendrel.firebase;

namespace Dunmere;

/// <summary>Remembers what the game did last, to be told after a crash. Every marker is on disk before the game goes on.</summary>
public static class StabilityDiagnostics
{
    private const string Active = "stability.session.active", SessionId = "stability.session.id";
    private const string Area = "stability.last.area", Action = "stability.last.action", Details = "stability.last.details";
    private const string Marker = "stability.last.marker", Menu = "stability.last.menu";
    private const string AdOperation = "stability.last.ad_op", StoreOperation = "stability.last.store_op";
    private const int Short = 96, Long = 160;

    /// <summary>
    /// Pairs each Crashlytics key with the preference it is filled from. A new marker needs a line
    /// here to appear in crash reports.
    /// </summary>
    private static readonly (string Key, string Stored)[] CrashKeys =
    [
        ("dm_last_marker", Marker),
        ("dm_last_area", Area),
        ("dm_last_action", Action),
        ("dm_last_details", Details),
        ("dm_last_menu", Menu),
        ("dm_last_ad_op", AdOperation),
        ("dm_last_store_op", StoreOperation),
    ];

    private static bool _sessionStarted, _reportedPreviousSession;

    public static void StartSession()
    {
        if (_sessionStarted) return;
        _sessionStarted = true;
        // Must come before the writes below, which raise the flag and overwrite the id and marker
        // of the session being reported.
        ReportPreviousUncleanSessionIfNeeded();
        Prefs.SetInt(Active, 1);
        Prefs.SetString(SessionId, Clock.UtcNow.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture));
        Mark("app", "session_start", Platform.Version);
    }

    public static void EndSession(string reason)
    {
        // Mark saves this together with the last marker. If the process dies before this point,
        // the flag stays 1 and the next start reports it.
        Prefs.SetInt(Active, 0);
        Mark("app", "session_end", reason);
    }

    public static void Mark(string? area, string? action, string? details = null)
    {
        (area, action, details) = (Sanitize(area, Short), Sanitize(action, Short), Sanitize(details, Long));
        Prefs.SetString(Area, area);
        Prefs.SetString(Action, action);
        Prefs.SetString(Details, details);
        // Without details this is "menu:shop", with them "area:action details". The parts can come
        // to 354 characters, so the whole is cut again to 160.
        Prefs.SetString(Marker, Sanitize(details == "" ? $"{area}:{action}" : $"{area}:{action} {details}", Long));
        Prefs.Save();
        WriteCrashlyticsContext();
    }

    public static void SetMenu(string? menu) => Enter(Menu, "menu", menu, null);
    public static void SetAdOperation(string? operation, string? details) => Enter(AdOperation, "ads", operation, details);
    public static void SetStoreOperation(string? operation, string? details) => Enter(StoreOperation, "store", operation, details);

    /// <summary>
    /// The key is the preference key itself; one that is not in CrashKeys is stored but not sent to
    /// Crashlytics.
    /// </summary>
    public static void SetContextValue(string key, string? value)
    {
        Prefs.SetString(key, Sanitize(value, Short));
        Prefs.Save();
        WriteCrashlyticsContext();
    }

    public static void OnFirebaseReady() => WriteCrashlyticsContext();

    public static void WriteCrashlyticsContext()
    {
        // Nothing is lost by leaving early, since the values are in Prefs and the next call sends
        // them all.
        if (!DunmereAnalyticsComposition.IsFirebaseReady || FirebaseSdk.Crashlytics is not { } reports) return;
        try
        {
            foreach (var (key, stored) in CrashKeys) reports.SetCustomKey(key, Prefs.GetString(stored));
            reports.SetCustomKey("dm_app_version", Platform.Version);
            reports.Log("[DM Stability] " + Prefs.GetString(Marker));
        }
        catch (Exception error)
        {
            // A failing report is only logged, so that marking a step can't break the step itself.
            Log.Warning("[StabilityDiagnostics] Crashlytics context failed: " + error.Message);
        }
    }

    public static void ReportPreviousUncleanSessionIfNeeded()
    {
        if (_reportedPreviousSession) return;
        // Set before the flag is looked at, so a second call in the same run can't take the
        // current session for the previous one.
        _reportedPreviousSession = true;
        if (Prefs.GetInt(Active) != 1) return;
        DunmereAnalyticsEvents.SendEvent("stability_unclean_session", new PayloadText
        {
            { "session_id", SafePayload(Prefs.GetString(SessionId)) },
            { "last_marker", SafePayload(Prefs.GetString(Marker)) },
            { "last_menu", SafePayload(Prefs.GetString(Menu)) },
            { "last_ad_op", SafePayload(Prefs.GetString(AdOperation)) },
            { "last_store_op", SafePayload(Prefs.GetString(StoreOperation)) },
            { "app_version", SafePayload(Platform.Version) },
        });
    }

    public static string Sanitize(string? value, int maxLength)
    {
        // Gives one line without semicolons, and "" for null: "a;b", a line break and "c" become
        // "a,b c".
        var line = (value ?? "").Replace('\n', ' ').Replace('\r', ' ').Replace(';', ',');
        return line.Length > maxLength ? line[..maxLength] : line;
    }

    /// <summary>
    /// Also removes '=' and cuts to 96 characters, so a marker of 160 arrives shortened in the
    /// event.
    /// </summary>
    public static string SafePayload(string? value) => Sanitize(value, Short).Replace('=', ':');

    /// <summary>
    /// Clears only the guards in memory; the stored trail and the active flag remain.
    /// </summary>
    internal static void ResetStatics() => _sessionStarted = _reportedPreviousSession = false;

    private static void Enter(string key, string area, string? action, string? details)
    {
        // The separate key keeps the last menu, ad or store step readable after later marks have
        // replaced area and action.
        SetContextValue(key, action);
        Mark(area, action, details);
    }
}
