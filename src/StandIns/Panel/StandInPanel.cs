using System.Text.Json;

namespace Dunmere.StandIns;

/// <summary>Where a developer chooses what the stand-ins answer next, and reads the event log.</summary>
public sealed class StandInPanel : Canvas
{
    public const Key Shortcut = Key.F9;

    internal const float PageWidth = 1240;

    /// <summary>Over the game and its cover, under what the stand-ins themselves show.</summary>
    private const int OverGame = 1500;

    private static readonly List<(string TitleKey, Func<Widget> Content)> Sections = [];
    private static StandInPanel? _open;

    private StandInPanel() : base(nameof(StandInPanel))
    {
        Order = OverGame;
        var popup = new Popup("panel_title", Close)
        {
            Content = new Column
            {
                Gap = 14, Width = PageWidth, Align = Align.Stretch,
                Children =
                {
                    Sections.Select(section => Section(section.TitleKey, section.Content())),
                    new EventLogView { Height = 730 - 92 * Sections.Count },
                },
            },
        };
        popup.Panel.Margin = (0, 40, 0, 0);
        Children.Add(popup);
        popup.Open();
    }

    /// <summary>
    /// A row of the panel, for this run. A stand-in adds its own when it is installed; the content is made at each opening.
    /// </summary>
    public static void AddSection(string titleKey, Func<Widget> content) => Sections.Add((titleKey, content));

    /// <summary>A button for each member, named and written by a key such as "prefix_no_fill". The chosen one is green.</summary>
    public static Widget Choice<T>(string keyPrefix, Func<T> chosen, Action<T> choose) where T : struct, Enum => new Row
    {
        Gap = 12, Children = { Enum.GetValues<T>().Select(value => new ChoiceButton<T>(keyPrefix, value, chosen, choose)) },
    };

    public static void Open()
    {
        if (!_open.Exists()) Scenes.Active?.Add(_open = new StandInPanel());
    }

    internal static void Toggle()
    {
        if (_open.Exists()) _open.Close();
        else Open();
    }

    internal static void Reset()
    {
        Sections.Clear();
        _open = null;
    }

    /// <summary>The back key asks whether to quit, on a screen that lies under this one.</summary>
    protected override void OnRefresh()
    {
        if (Input.WentDown(Key.Escape)) Close();
    }

    private static Row Section(string titleKey, Widget content)
    {
        content.Grow = 1;
        return new Row
        {
            Gap = 16,
            Children =
            {
                new Label(titleKey) { Size = 28, Colour = Palette.QuietText, Width = 250, Wraps = true, Align = Align.Start },
                content,
            },
        };
    }

    private void Close() => Destroy();

    private sealed class ChoiceButton<T> : Button where T : struct, Enum
    {
        private readonly Func<bool> _isChosen;

        public ChoiceButton(string keyPrefix, T value, Func<T> chosen, Action<T> choose)
            : base(keyPrefix + JsonNamingPolicy.SnakeCaseLower.ConvertName(value.ToString()), () => choose(value))
        {
            _isChosen = () => EqualityComparer<T>.Default.Equals(chosen(), value);
            (Width, Grow, Height, Size) = (160, 1, 72, new TextSize(28, IsOutlined: true));
        }

        protected override void OnRefresh()
        {
            base.OnRefresh();
            Style = _isChosen() ? ButtonStyle.Pay : ButtonStyle.Calm;
        }
    }
}
