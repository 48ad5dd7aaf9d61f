namespace Dunmere;

/// <summary>The way by which the game sends its events, each with a text of key=value pairs that end with a semicolon.</summary>
public static partial class DunmereAnalyticsEvents
{
    public static void SendEvent(string eventName, string payload) { }

    /// <summary>A battle begins.</summary>
    public static void ProgressionEventStart(string name, string id) { }

    public static void TrackCoinsSpend(string reason, int amount, int balanceBefore) { }

    /// <summary>A feature of the hub was unlocked.</summary>
    public static void ProgressionFeature(string progressionId) { }

    public static void TrackCrystalsSpend(string reason, int amount, int balanceBefore, string target, string location) { }

    /// <summary>Counts a watched ad for the player's segment.</summary>
    public static void RegisterRewardedAdAction() { }
}
