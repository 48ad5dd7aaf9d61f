namespace Dunmere.StandIns;

/// <summary>Takes the place of the device's notifications.</summary>
public sealed class NotificationsStandIn : Subsystem;
