namespace Dunmere.StandIns;

/// <summary>Takes the place of the device's notifications.</summary>
public sealed class NotificationsStandIn : Subsystem
{
    public override void Reset() => LocalNotificationManager.Center = null;

    public override void Install() => LocalNotificationManager.Center = new NotificationList();
}
