using vendrel.appupdate;

namespace Dunmere;

/// <summary>
/// Keeps the snooze of the update prompt across runs, for all save slots. Stored is when a snooze of the usual length
/// would have begun; a snooze for one build covers all builds up to it.
/// </summary>
public sealed class DunmereUpdateSnoozeStore : IUpdateSnoozeStore
{
    private const string BuildKey = "version_update.dismissed_latest_build";
    private const string TimeKey = "version_update.dismissed_unix";

    public double GetSnoozedUntilSeconds(int latestBuild) =>
        latestBuild > 0 && Prefs.GetInt(BuildKey) >= latestBuild
        && double.TryParse(Prefs.GetString(TimeKey), NumberStyles.Float, CultureInfo.InvariantCulture, out var begin) && begin > 0
            ? begin + UpdateGateConfig.DefaultSnoozeSeconds
            : 0;

    public void SetSnoozedUntilSeconds(int latestBuild, double untilSeconds)
    {
        Prefs.SetInt(BuildKey, latestBuild);
        Prefs.SetString(TimeKey, (untilSeconds - UpdateGateConfig.DefaultSnoozeSeconds).ToString("R", CultureInfo.InvariantCulture));
        Prefs.Save();
    }
}
