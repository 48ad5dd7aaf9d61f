namespace Dunmere;

/// <summary>The way by which the game sends its events, each with a text of key=value pairs that end with a semicolon.</summary>
public static partial class DunmereAnalyticsEvents
{
    public static void SendEvent(string eventName, string payload) { }
}
