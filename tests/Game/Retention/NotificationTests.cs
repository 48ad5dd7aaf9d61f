namespace Dunmere.Tests.Retention;

public sealed class NotificationTests : RetentionTest
{
    private static string[] Scheduled =>
    [
        .. ((NotificationList)LocalNotificationManager.Center!).Posted
            .Select(posted => $"{posted.Notification.Title}: {(posted.Notification.FireTime - Clock.Now).TotalMinutes:0.#}"),
    ];

    private static int Logged(string name) => EventLog.Lines.Count(line => line.Channel == "notifications" && line.Name == name);

    [Fact]
    public void Leaving_schedules_the_timers_and_the_reminders_once_and_coming_back_cancels_them()
    {
        Logic.Step = 2;
        var game = StartGameInHub();
        Menus.Reload();
        game.Wait(2);
        Logic.SetTimer("doubleDamage", 10);
        Logic.SetTimer("xpBoost", 30);
        Logic.SetTimer("generateMagic", 5);
        AppState.SetPaused(true);
        string[] reminders = ["Your daily gift is here: 1440", "New quests on the board: 4320", "Dunmere misses you: 10080"];
        Assert.Equal(["The cauldron is bubbling: 5", "Your runes are ready: 30", .. reminders], Scheduled);
        Assert.Contains("timer:xpBoost", Prefs.GetString("local_notifications_android_debug_state"));

        Time.Advance(Hours(25));
        AppState.SetPaused(false);
        Assert.Empty(Scheduled);
        Assert.False(Prefs.Has("local_notifications_android_debug_state"));

        AppState.SetPaused(true);
        AppState.Quit();
        Assert.Equal(reminders, Scheduled);
        Assert.Equal((1, 1, 8, 5), (Logged("channel"), Logged("permission"), Logged("scheduled"), Logged("cancelled")));
    }

    [Fact]
    public void A_developer_gets_every_notification_within_seconds_but_only_from_the_next_pause()
    {
        StartGameInHub();
        var manager = LocalNotificationManager.instance!;
        manager.debugLogs = true;
        manager.DebugStartBackgroundNotificationTest();
        AppState.SetPaused(true);
        Assert.Contains(Lines, line => line.Message == "[LocalNotification][Debug] Scheduled 11 configured notifications, from 2s to 22s.");
        Time.Advance(TimeSpan.FromSeconds(3));
        AppState.SetPaused(false);
        Assert.Contains(Lines, line => line.Message.Contains("id=1, status=Delivered, source=debug:timer:0, firePassed=True"));

        manager.DebugStartBackgroundNotificationTest();
        AppState.Quit();
        Assert.Equal((3, 0), (Scheduled.Length, Logged("permission")));
    }

    [Fact]
    public void Each_retention_day_is_reported_once_by_the_date_in_utc()
    {
        DunmereAnalyticsEvents.Bind(Events);
        Time.Set(new DateTime(2026, 12, 1, 23, 30, 0));
        Time.Offset = Hours(2);
        foreach (var hours in new[] { 0, 1, 2, 24, 24, 120 })
        {
            Time.Advance(Hours(hours));
            var tracker = Place(new RetentionTracker());
            if (hours == 24) tracker.MarkPurchase();
            Frames(21, 0.5);
            tracker.Object.Destroy();
            Frames(1);
            Logic.PrestigeLevel = 1;
        }
        Assert.Equal(["has_made_rebirth", "retention_d1", "retention_d3", "retention_d3_with_purchase"], Events.Names);
        Assert.Equal("2026-12-01T23:30:00.0000000Z", Prefs.GetString("install_date"));
    }

    [Fact]
    public void An_install_date_that_is_none_is_left_as_it_is()
    {
        Prefs.SetString("install_date", "yesterday");
        Open(new SceneObject("Kept") { Components = { new RetentionTracker(), new FacebookManager() } });
        Frames(21, 0.5);
        Assert.Equal(("yesterday", 1), (Prefs.GetString("install_date"), Warnings.Length));
        Assert.Empty(Events.Names);
    }
}
