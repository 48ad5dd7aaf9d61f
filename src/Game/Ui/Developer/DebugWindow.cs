namespace Dunmere;

/// <summary>Frame rate, place and totals in a corner, over hub and battle alike. The pointer goes through it.</summary>
internal sealed class DebugWindow : Canvas
{
    private const int OverScreens = 890;

    public DebugWindow() : base(nameof(DebugWindow))
    {
        (Order, IgnoresInput) = (OverScreens, true);
        var figures = new Label { Name = "DebugFigures", Size = 24, Align = Align.Start };
        var playtime = new Label { Name = "DebugPlaytime", Size = 24, Align = Align.Start };
        Components.Add(new DebugTextFPS { debugTextSpeedFPS = figures });
        Components.Add(new DebugTextPlaytime { debugTextPlaytime = playtime });
        Children.Add(new Inset
        {
            Anchor = Anchor.TopLeft, Margin = (24, 150, 0, 0), Width = 330, Radius = 18, Padding = (18, 12), Opacity = 0.9f,
            Children = { new Column { Align = Align.Start, Children = { figures, playtime } } },
        });
    }
}
