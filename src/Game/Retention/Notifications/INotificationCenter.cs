namespace Dunmere;

public enum NotificationStatus { Unknown, Scheduled, Delivered }

public enum NotificationPermission { Pending, Allowed, Denied }

public enum LockScreenVisibility { Private, Public }

/// <summary>A kind of notifications, which the player can silence as a whole.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description)
{
    public int Importance { get; init; } = 3;
    public bool CanShowBadge { get; init; } = true;
    public bool CanBypassDoNotDisturb { get; init; }
    public bool HasLights { get; init; }
    public bool HasVibration { get; init; }
    public LockScreenVisibility LockScreenVisibility { get; init; }
}

/// <summary>A message that the device shows at a local time, while the game is away.</summary>
public sealed record LocalNotification(string Title, string Text, DateTime FireTime, string SmallIcon, string? LargeIcon, int BadgeNumber);

public sealed record PostedNotification(int Id, string Channel, LocalNotification Notification);

/// <summary>The device's notifications.</summary>
public interface INotificationCenter
{
    /// <summary>The one that the player has tapped to open the game, if he did.</summary>
    PostedNotification? OpenedFrom { get; }

    /// <summary>The player's answer to <see cref="RequestPermission"/>.</summary>
    NotificationPermission Permission { get; }

    void RequestPermission();
    void RegisterChannel(NotificationChannel channel);

    /// <summary>Gives the id of the scheduled notification.</summary>
    int Send(LocalNotification notification, string channelId);

    void CancelAllDisplayed();
    void CancelAllScheduled();
    NotificationStatus StatusOf(int id);
}
