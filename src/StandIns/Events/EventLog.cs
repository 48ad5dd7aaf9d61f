using System.Text;

namespace Dunmere.StandIns;

/// <summary>One call that would have left a phone.</summary>
/// <param name="Parameters">As key=value, with texts in quotes and fractions with their point, so that the types can be seen.</param>
public readonly record struct EventLine(DateTime Time, string Channel, string Name, string Parameters)
{
    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Time:yyyy-MM-dd HH:mm:ss} {Channel} {Name} {Parameters}").TrimEnd();
}

/// <summary>What the stand-ins were told: the last lines for the panel, and more of them in a file in the data folder.</summary>
public static class EventLog
{
    public const string FileName = "events.log";
    public const int KeptLines = 200;

    private static readonly Queue<EventLine> Ring = new();
    private static EventLogFile? _file;

    /// <summary>The oldest first.</summary>
    public static IReadOnlyCollection<EventLine> Lines => Ring;

    /// <summary>How many lines there have been in this run.</summary>
    public static int Written { get; private set; }

    public static void Write(string channel, string name, params IEnumerable<(string Key, object Value)> parameters)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in parameters)
        {
            if (text.Length > 0) text.Append(' ');
            text.Append(key).Append('=').Append(Typed(value));
        }
        var line = new EventLine(Clock.Now, channel, name, text.ToString());
        if (Ring.Count == KeptLines) Ring.Dequeue();
        Ring.Enqueue(line);
        Written++;
        _file?.Add(line);
    }

    /// <summary>Waits until all that was written is in the file. Later lines stay in memory.</summary>
    public static void Close()
    {
        _file?.Dispose();
        _file = null;
    }

    internal static void Open(string dataFolder) => _file = EventLogFile.TryOpen(Path.Combine(dataFolder, FileName));

    internal static void Reset()
    {
        Close();
        Ring.Clear();
        Written = 0;
    }

    private static string? Typed(object value) => value switch
    {
        string text => $"\"{text.ReplaceLineEndings(" ")}\"",
        double or float => ((IFormattable)value).ToString("0.0##############", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture),
    };
}
