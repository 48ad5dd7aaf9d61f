/*
 * Keeps the game's local notifications in memory and writes each permission request, channel,
 * sending and cancellation to the event log. A channel must be registered before Send accepts a
 * notification for it. Whether a notification waits or has been delivered is not stored but worked
 * out from its fire time and the clock, and both cancelling methods rest on that.
 */
namespace Dunmere.StandIns;

/// <summary>Notifications that are shown nowhere: they lie in a list, and what happens to it is written to the event log.</summary>
public sealed class NotificationList : INotificationCenter
{
    private const string LogChannel = "notifications";

    private readonly List<PostedNotification> _posted = [];
    private readonly HashSet<string> _channels = [];
    /// <summary>
    /// Raised before use, so the first id is 1. Cancelling doesn't lower it, so an id isn't given
    /// out again by this list.
    /// </summary>
    private int _lastId;

    /// <summary>Those that wait and those whose time has come.</summary>
    public IReadOnlyList<PostedNotification> Posted => _posted;

    public PostedNotification? OpenedFrom => null;

    public NotificationPermission Permission { get; private set; }

    public void RequestPermission()
    {
        // Asking is answered at once with a yes; until then the property holds the enum's default.
        Permission = NotificationPermission.Allowed;
        EventLog.Write(LogChannel, "permission", ("answer", Permission));
    }

    public void RegisterChannel(NotificationChannel channel)
    {
        _channels.Add(channel.Id);
        EventLog.Write(LogChannel, "channel", ("id", channel.Id), ("name", channel.Name));
    }

    public int Send(LocalNotification notification, string channelId)
    {
        // Checked before anything changes, so a refused notification uses up no id and leaves no
        // entry.
        if (!_channels.Contains(channelId)) throw new InvalidOperationException($"The channel '{channelId}' is not registered.");
        _posted.Add(new PostedNotification(++_lastId, channelId, notification));
        EventLog.Write(LogChannel, "scheduled",
            ("id", _lastId),
            ("at", notification.FireTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)),
            ("title", notification.Title),
            ("text", notification.Text));
        return _lastId;
    }

    public void CancelAllDisplayed() => Cancel(NotificationStatus.Delivered);

    public void CancelAllScheduled() => Cancel(NotificationStatus.Scheduled);

    /// <summary>
    /// A fire time equal to the present already counts as delivered. A cancelled id is no longer in
    /// the list and gives Unknown, as does one never given out.
    /// </summary>
    public NotificationStatus StatusOf(int id) => _posted.Find(posted => posted.Id == id) switch
    {
        null => NotificationStatus.Unknown,
        var posted => posted.Notification.FireTime > Clock.Now ? NotificationStatus.Scheduled : NotificationStatus.Delivered,
    };

    private void Cancel(NotificationStatus status)
    {
        // FindAll returns a list of its own, which allows removal from the posted ones inside the
        // loop.
        foreach (var posted in _posted.FindAll(posted => StatusOf(posted.Id) == status))
        {
            _posted.Remove(posted);
            EventLog.Write(LogChannel, "cancelled", ("id", posted.Id), ("was", status));
        }
    }
}
