/*
 * Keeps a record in Prefs of each notification that was scheduled and writes it to the log, next
 * to the status the device reports. Send in the other half of the class calls Track for each
 * notification, DumpState reads the record back, and CancelAll deletes it. A test run can also be
 * armed here: the next pause then sends the configured messages at short intervals in place of the
 * real schedule.
 */
namespace Dunmere;

public sealed class AndroidNotificationDebugEntry
{
    /// <summary>
    /// The id that the notification centre gave, with which DumpState asks for the status.
    /// </summary>
    public int id;
    public string title = "", sourceKey = "";
    public long fireAtUnixSeconds;
}

/// <summary>What is scheduled, kept so that a later run can tell what became of it.</summary>
public sealed class AndroidNotificationDebugState
{
    public List<AndroidNotificationDebugEntry> entries = [];
}

/// <summary>How a developer finds out whether notifications arrive.</summary>
public sealed partial class LocalNotificationManager
{
    private const string AndroidDebugStateKey = "local_notifications_android_debug_state";
    private const int BackgroundNotificationDebugFirstDelaySeconds = 2, BackgroundNotificationDebugStepSeconds = 2;

    /// <summary>
    /// Set when the test is armed and cleared once it is scheduled or the game returns to the
    /// foreground, so one arming serves one pause.
    /// </summary>
    private bool _backgroundNotificationDebugTestArmed;

    /// <summary>
    /// The slot is read at each use, so each progress slot has a record of its own.
    /// </summary>
    private static string TrackingKey => Logic.progressSlot + AndroidDebugStateKey;

    /// <summary>The next pause schedules every notification there is, a few seconds apart.</summary>
    public void DebugStartBackgroundNotificationTest()
    {
        _backgroundNotificationDebugTestArmed = true;
        Log.Info("[LocalNotification][Debug] Background test armed. Minimize the app; test notifications will be scheduled on pause.");
    }

    private void PrepareBackgroundNotificationDebugTest()
    {
        // Clears the earlier schedule and its record first, so that the log tells of the test
        // alone.
        CancelAll();
        (_backgroundNotificationDebugTestArmed, _notificationsPreparedForBackground) = (false, true);
        // The nth message comes at first + step * (n - 1) seconds: the first after 2, the fifth
        // after 2 + 2 * 4 = 10.
        const int first = BackgroundNotificationDebugFirstDelaySeconds, step = BackgroundNotificationDebugStepSeconds;
        var count = 0;
        SendAll(timerNotifications, "debug:timer:");
        SendAll(notifications, "debug:regular:");
        Log.Info($"[LocalNotification][Debug] Scheduled {count} configured notifications, from {first}s to {first + step * (count - 1)}s.");

        void SendAll(IEnumerable<TimerMap.Message?> messages, string source)
        {
            // The index runs over empty entries too, so the source names the true place in the
            // list, while count grows only for real messages and leaves no gap in the times.
            foreach (var (i, message) in messages.Index())
                if (message is not null) Send(message, first + step * count++, source + i);
        }
    }

    private void Track(int id, LocalNotification notification, string sourceKey, long fireAtUnixSeconds)
    {
        // The whole record is read, extended and written back for each notification, so what was
        // tracked before is kept.
        var tracked = ReadTracked();
        tracked.entries.Add(new() { id = id, title = notification.Title, sourceKey = sourceKey, fireAtUnixSeconds = fireAtUnixSeconds });
        Prefs.SetString(TrackingKey, Json.Write(tracked));
        // Messages of the test are logged even with debugLogs off, since their sources start with
        // "debug:".
        if (!debugLogs && !sourceKey.StartsWith("debug:", StringComparison.Ordinal)) return;
        Log.Info($"[LocalNotification][Android] Scheduled id={id}, source={sourceKey}, fireAt={notification.FireTime:O}, "
            + $"title='{notification.Title}'");
    }

    /// <summary>
    /// A record that can't be read counts as an empty one, and the error is dropped without a log.
    /// </summary>
    private static AndroidNotificationDebugState ReadTracked() =>
        Json.TryRead<AndroidNotificationDebugState>(Prefs.GetString(TrackingKey), static _ => { }) ?? new();

    private void DumpState(string phase)
    {
        if (!debugLogs) return;
        var head = $"[LocalNotification][Android] {phase}:";
        var entries = ReadTracked().entries;
        Log.Info($"{head} tracked={entries.Count}");
        // OfType leaves out null entries, which stored JSON may hold.
        foreach (var entry in entries.OfType<AndroidNotificationDebugEntry>())
            Log.Info($"{head} id={entry.id}, status={Center?.StatusOf(entry.id)}, source={entry.sourceKey}, "
                + $"firePassed={Clock.UnixSeconds >= entry.fireAtUnixSeconds}, title='{entry.title}'");
        if (Center?.OpenedFrom is { } opened)
            Log.Info($"{head} openedFromNotification id={opened.Id}, channel={opened.Channel}, title='{opened.Notification.Title}'");
    }

    private void Trace(string message)
    {
        if (debugLogs) Log.Info(message);
    }
}
