namespace Dunmere.StandIns;

/// <summary>All that takes the place of a phone's services, for the program and the tests alike. Nothing leaves the machine.</summary>
public static class Phone
{
    public static IReadOnlyList<Subsystem> Services { get; } =
    [
        new EventLogStandIn(),
        new PanelStandIn(),
        new AdsStandIn(),
        new CloudStandIn(),
        new RemoteConfigStandIn(),
        new StoreStandIn(),
        new NotificationsStandIn(),
    ];

    /// <summary>Starts the game on these services, whose files lie in <see cref="Platform.DataFolder"/>.</summary>
    public static void StartGame() => GameStart.Run(Services);

    /// <summary>Services and game as before the first start.</summary>
    public static void Reset()
    {
        foreach (var service in Services) service.Reset();
        GameStart.ResetStatics();
    }
}
