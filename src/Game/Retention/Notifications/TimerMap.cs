using vendrel.localization;

namespace Dunmere;

/// <summary>The notifications as they are authored.</summary>
public sealed class TimerMap
{
    private const string File = "settings/notifications.json";

    public List<TimerEntry?> notifications = [];
    public List<CustomTimer?> timerNotifications = [];

    public enum Unit { Hour, Day, Week, Second }

    public static TimerMap Authored() => AssetFiles.ReadOrDefault<TimerMap>(File);

    /// <summary>What a notification says: the texts of two keys, or plain ones when it has no key.</summary>
    public abstract class Message
    {
        public string title = "", descriptions = "", iconName = "";

        [TextKey]
        public string title_ID_localised = "", descriptions_ID_localised = "";

        public (string Title, string Body) Texts => title_ID_localised.Length + descriptions_ID_localised.Length == 0
            ? (title, descriptions)
            : (Localization.Get(title_ID_localised), Localization.Get(descriptions_ID_localised));
    }

    /// <summary>A reminder that comes a fixed time after the player has left.</summary>
    public sealed class TimerEntry : Message
    {
        public int time;
        public Unit unit = Unit.Second;

        public long Seconds => time * unit switch { Unit.Week => 604_800L, Unit.Day => 86_400, Unit.Hour => 3600, _ => 1 };
    }

    /// <summary>Comes when one of the player's timers runs out.</summary>
    public sealed class CustomTimer : Message
    {
        [TimerName]
        public string timer = "";
    }

    private sealed class TimerNameAttribute() : NameOfAttribute("timer of the game")
    {
        protected override bool IsKnown(string name) => TimerWaits.Names.Contains(name);
    }
}
