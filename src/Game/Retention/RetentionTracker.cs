/*
 * Counts calendar days since a stored first day and reports those listed in ReportedDays, and
 * keeps marks for a rebirth and a purchase. OnKept schedules TrackRetention, which either stores
 * the first day or passes the number of days to Report. The marks and the days already reported
 * lie in Prefs, so they outlast a run.
 */
namespace Dunmere;

/// <summary>Reports on which days after the installation the game is played, and that a player has ever been reborn.</summary>
public sealed class RetentionTracker : KeptComponent<RetentionTracker>
{
    public const float RetentionTrackDelaySeconds = 10;

    private const string InstallDate = "install_date", HasMadePurchase = "has_made_purchase", HasMadeRebirth = "has_made_rebirth";

    private static readonly int[] ReportedDays = [1, 3, 7, 14, 30];

    public static RetentionTracker? Instance => Survivor;

    public static void MarkRebirthOnce()
    {
        if (Prefs.GetInt(HasMadeRebirth) == 1) return;
        Prefs.SetInt(HasMadeRebirth, 1);
        DunmereAnalyticsEvents.SendFirebaseOnlyEvent(HasMadeRebirth, "");
        Prefs.Save();
    }

    public void MarkRebirth() => MarkRebirthOnce();

    public void MarkPurchase()
    {
        Prefs.SetInt(HasMadePurchase, 1);
        Prefs.Save();
    }

    public void TrackRetention()
    {
        // A prestige level above zero proves a rebirth, so the mark is made here even if
        // MarkRebirth was not called at the time.
        if (Logic.PrestigeLevel > 0) MarkRebirth();
        var stored = Prefs.GetString(InstallDate);
        if (!Prefs.Has(InstallDate))
        {
            Prefs.SetString(InstallDate, DunmereLifecycleTimestamp.Serialize(Clock.UtcNow));
            Prefs.Save();
        }
        else if (DateTimeOffset.TryParse(stored, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var installed))
        {
            // Dates in UTC are compared, not hours: installed at 23:50 and played at 00:10 is day
            // 1.
            Report((Clock.UtcNow.Date - installed.UtcDateTime.Date).Days);
        }
        else
        {
            Log.Warning($"[Retention] The entry '{InstallDate}' holds no date, so no day is reported: '{stored}'.");
        }
    }

    protected override void OnKept() => Schedule(nameof(TrackRetention), TrackRetention, RetentionTrackDelaySeconds);

    private static void Report(int day)
    {
        var reported = $"retention_logged_{day}";
        // Only an exact day counts: whoever plays on days 6 and 8 gets no report for day 7.
        if (!ReportedDays.Contains(day) || Prefs.Has(reported)) return;
        DunmereAnalyticsEvents.TrackRetention(day, false);
        Prefs.SetInt(reported, 1);
        // Sent only along with the day's first report, so a purchase made after the report of day
        // 3 shows from the next reported day on.
        if (Prefs.GetInt(HasMadePurchase) == 1) DunmereAnalyticsEvents.TrackRetention(day, true);
        Prefs.Save();
    }
}
