/*
 * Shows the event log as a scrolling column that grows at the top. Each refresh compares the count
 * of lines written with the count already taken over, adds entries for the difference only, and
 * destroys those beyond the number the log keeps. An entry is built once from its line and not
 * updated later.
 */
using SkiaSharp;

namespace Dunmere.StandIns;

/// <summary>The kept lines of the event log, the newest on top.</summary>
internal sealed class EventLogView : Inset
{
    /// <summary>
    /// 1240 - 72 = 1168, the width at which parameters wrap; it follows the page width.
    /// </summary>
    private const float LineWidth = StandInPanel.PageWidth - 72;

    private readonly Column _lines = new("EventLines") { Gap = 10, Align = Align.Start };
    /// <summary>
    /// The value of EventLog.Written at the last refresh, not the number of entries on show, which
    /// stays limited.
    /// </summary>
    private int _shown;

    public EventLogView() => Children.Add(new Scroll { Anchor = Anchor.Stretch, Content = _lines });

    protected override void OnRefresh()
    {
        if (_shown == EventLog.Written) return;
        // With 40 shown and 43 written, the last three lines are taken, oldest first. Each is
        // moved to the top in turn, so the newest ends up there. If more were written than Lines
        // still holds, TakeLast gives just those it has.
        foreach (var line in EventLog.Lines.TakeLast(EventLog.Written - _shown))
        {
            var entry = Entry(line);
            _lines.Children.Add(entry);
            entry.SetAsFirstSibling();
        }
        _shown = EventLog.Written;
        foreach (var old in _lines.Children.Skip(EventLog.KeptLines)) old.Destroy();
    }

    private static Column Entry(EventLine line) => new()
    {
        Align = Align.Start, Gap = -4,
        Children =
        {
            new Row
            {
                Gap = 14,
                Children =
                {
                    new Label
                    {
                        Text = line.Time.ToString("HH:mm:ss", CultureInfo.InvariantCulture), Size = 22, Colour = Palette.QuietText,
                    },
                    new Label { Text = line.Channel, Size = 24, Colour = ColourOf(line.Channel) },
                    new Label { Text = line.Name, Size = 26 },
                },
            },
            new Label
            {
                // Room between the entries, where a long line may also break.
                Text = line.Parameters.Replace(" ", "   ").Replace(";", ";   "), Active = line.Parameters != "",
                Size = 22, Colour = Palette.QuietText, Width = LineWidth, Wraps = true, Align = Align.Start,
            },
        },
    };

    /// <summary>
    /// Channels without a colour of their own, such as "notifications", share the last one.
    /// </summary>
    private static SKColor ColourOf(string channel) => channel switch
    {
        "firebase" => Palette.Gold,
        "bytebrew" => Palette.ShieldHit,
        "crashlytics" => Palette.DamageTaken,
        _ => Palette.Healed,
    };
}
