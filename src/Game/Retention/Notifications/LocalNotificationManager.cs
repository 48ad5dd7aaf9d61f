/*
 * Turns the player's running timers and the fixed reminders into device notifications when the
 * game is paused or quit, and clears them when it is resumed. Both ways out lead through
 * PrepareNotificationsForBackground to SetNotification, which cancels the old set, then sends the
 * timers and the reminders. Send hands each one to Center and has it tracked. The flag
 * _notificationsPreparedForBackground keeps a quit after a pause from doing the work twice, and
 * only a resume lowers it.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Schedules notifications when the player leaves, and cancels them when he is back.</summary>
public sealed partial class LocalNotificationManager : KeptComponent<LocalNotificationManager>
{
    private const string ChannelId = "game_channel0";
    private const int AskFromStep = 2;

    public bool askOnStart, debugLogs;

    /// <summary>The boosters tell of themselves once, when the last of them is ready.</summary>
    public bool groupBoosterTimersByLongest = true;
    /// <summary>
    /// These are compared with the timer field of each CustomTimer; a timer not listed here gets a
    /// notification of its own.
    /// </summary>
    public List<string> groupedBoosterTimerKeys = ["levelUp", "getSkill", "getChest", "doubleDamage", "doubleHP", "xpBoost"];

    public List<TimerMap.TimerEntry?> notifications = [];
    public List<TimerMap.CustomTimer?> timerNotifications = [];

    private bool _androidChannelRegistered, _notificationsPreparedForBackground;

    public static LocalNotificationManager? instance => Survivor;

    /// <summary>What the host has for notifications. Without it none is scheduled.</summary>
    public static INotificationCenter? Center { get; set; }

    public static LocalNotificationManager Authored()
    {
        var map = TimerMap.Authored();
        return new() { notifications = map.notifications, timerNotifications = map.timerNotifications };
    }

    /// <summary>
    /// The channel is tried here, in OnStart and before each Send, because Center may be set later
    /// than this component is created. Once it has worked, further calls do nothing.
    /// </summary>
    protected override void OnKept() => RegisterChannel();

    protected override void OnStart()
    {
        RegisterChannel();
        // A new player is left to his first battles before he is asked.
        if (askOnStart || Logic.Step >= AskFromStep)
        {
            StartRoutine(AskForPermission());
            Schedule(nameof(RegisterChannel), RegisterChannel, after: 3);
        }
        if (debugLogs) GameLoop.RunOnFrame(() => DumpState("AfterStart"));
    }

    /// <summary>
    /// The order of the cases matters: a resume resets everything, a repeated pause does nothing,
    /// and an armed test takes the place of the real schedule.
    /// </summary>
    protected override void OnPauseChanged(bool paused)
    {
        if (!paused)
        {
            Trace($"[LocalNotification] ClearNotificationsForForeground reason={nameof(OnPauseChanged)}");
            CancelAll();
            _backgroundNotificationDebugTestArmed = _notificationsPreparedForBackground = false;
        }
        else if (_notificationsPreparedForBackground)
        {
            Trace("[LocalNotification] Background notifications already prepared; skipping duplicate pause work.");
        }
        else if (_backgroundNotificationDebugTestArmed)
        {
            Log.Info("[LocalNotification][Debug] App paused; scheduling background notification test.");
            PrepareBackgroundNotificationDebugTest();
        }
        else
        {
            Trace("[LocalNotification][Trace] App paused; scheduling production notifications from the current timers.");
            PrepareNotificationsForBackground(nameof(OnPauseChanged));
        }
    }

    protected override void OnQuit()
    {
        // Reached with the flag down when the game quits without a pause before it; the schedule
        // is then made here.
        if (!_notificationsPreparedForBackground) PrepareNotificationsForBackground(nameof(OnQuit));
        else Trace("[LocalNotification] Background notifications already prepared; skipping duplicate quit work.");
    }

    /// <summary>
    /// Without a Center the comparison with Pending is false, so the routine ends at once.
    /// </summary>
    private static IEnumerator AskForPermission()
    {
        Center?.RequestPermission();
        while (Center?.Permission == NotificationPermission.Pending) yield return null;
    }

    private void RegisterChannel()
    {
        // While Center is missing the flag stays down, so a later call can still register the
        // channel.
        if (_androidChannelRegistered || Center is null) return;
        Center.RegisterChannel(new NotificationChannel(ChannelId, "Default Channel", "Generic notifications"));
        _androidChannelRegistered = true;
    }

    private void PrepareNotificationsForBackground(string reason)
    {
        Trace("[LocalNotification] PrepareNotificationsForBackground reason=" + reason);
        SetNotification();
        // Raised only after the scheduling, so if that throws, a following pause or quit tries
        // again.
        _notificationsPreparedForBackground = true;
    }

    private void SetNotification()
    {
        // Must come first: it removes the previous set, which would otherwise be shown beside the
        // new one, and it also deletes the tracking record that Send fills.
        CancelAll();
        ScheduleTimers();
        foreach (var (i, reminder) in notifications.Index())
            if (reminder is not null) Send(reminder, reminder.Seconds, $"regular:{i}");
        DumpState("AfterProductionSchedule");
    }

    /// <summary>
    /// Ungrouped timers are sent as they are met, while of the grouped ones only the longest is
    /// remembered and sent after the loop. With levelUp at 600 seconds and getChest at 1800, one
    /// notification comes, after 1800 seconds with the getChest text.
    /// </summary>
    private void ScheduleTimers()
    {
        // With an empty key list grouping is off, and each running timer is sent separately.
        var groups = groupBoosterTimersByLongest && groupedBoosterTimerKeys.Count > 0;
        (TimerMap.CustomTimer? Entry, long Seconds) longest = default;
        foreach (var entry in timerNotifications)
        {
            // Passes over empty entries and those that name no timer.
            if (entry is not { timer: { Length: > 0 } key }) continue;
            var seconds = (long)Logic.GetTimer(key).TotalSeconds;
            var isGrouped = groups && groupedBoosterTimerKeys.Contains(key);
            Trace($"[LocalNotification][Trace] Timer '{key}' remainingSeconds={seconds}, grouped={isGrouped}");
            // The fraction of a second was cut off above, so a timer with 0.9 seconds left counts
            // as 0 and is skipped. Of two equally long grouped timers, the first in the list is
            // kept.
            if (seconds <= 0) Trace($"[LocalNotification] Skip timer '{key}' because remainingSeconds={seconds}");
            else if (!isGrouped) Send(entry, seconds, "timer:" + key);
            else if (seconds > longest.Seconds) longest = (entry, seconds);
        }
        if (longest.Entry is { } last)
        {
            Trace($"[LocalNotification][Trace] Selected grouped timer '{last.timer}' with remainingSeconds={longest.Seconds}.");
            Send(last, longest.Seconds, "timer:" + last.timer);
        }
        else if (groups)
        {
            Trace("[LocalNotification] No grouped booster timer scheduled (all grouped timers are <= 0 or missing).");
        }
    }

    private void Send(TimerMap.Message message, long delaySeconds, string sourceKey)
    {
        if (Center is null) return;
        RegisterChannel();
        var (title, body) = message.Texts;
        // An empty icon name is passed on as null, which stands for no large icon.
        var largeIcon = message.iconName.Length > 0 ? message.iconName : null;
        var notification = new LocalNotification(title, body, Clock.Now.AddSeconds(delaySeconds), "small_icon", largeIcon, BadgeNumber: 1);
        // Center.Send runs before Track, which needs the id it returns. The same delay is added to
        // the local time for the device and to the Unix time for the record.
        Track(Center.Send(notification, ChannelId), notification, sourceKey, Clock.UnixSeconds + delaySeconds);
    }

    private void CancelAll()
    {
        // The state is logged before anything is cancelled, because the record it reads is deleted
        // below.
        DumpState("BeforeCancelAll");
        Center?.CancelAllDisplayed();
        Center?.CancelAllScheduled();
        Prefs.Delete(TrackingKey);
    }
}
