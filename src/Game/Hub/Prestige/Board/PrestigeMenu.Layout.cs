/*
 * Builds the widgets of the perk screen once and wires them together. The scroll area starts
 * empty, and the connection drawer without roots: both are filled when the content scene has
 * loaded, and emptied when it is released. They are fields, as is the tooltip, because the rest of
 * the class hands them on after the layout is done.
 */
namespace Dunmere;

/// <summary>How the screen looks: the tree on the left, the balance and the chosen perk on the right.</summary>
public sealed partial class PrestigeMenu
{
    private const float Edge = 40, SideWidth = 460;

    /// <summary>
    /// The right margin of 460 + 2 * 40 = 540 keeps the tree clear of the side column, which is 460
    /// wide and stands 40 from the edge.
    /// </summary>
    private readonly Scroll boardScroll = new("PerkBoard") { Axes = ScrollAxes.Both, Margin = (0, 0, SideWidth + 2 * Edge, 0) };
    private readonly PrestigeConnectionDrawer connectionDrawer = new();
    /// <summary>
    /// With no height of its own and Grow set, it takes what the row with the balance leaves of the
    /// column.
    /// </summary>
    private readonly PrestigePerkTooltip _tooltip = new() { Grow = 1, Height = 0 };

    protected override SceneObject Layout()
    {
        ((Canvas)Object).IsOpaque = true;
        boardScroll.Anchor = Anchor.Stretch;
        var balance = new Pill { Name = "PerkBalance", Icon = PrestigeIcons.Currency, Width = 262 };
        var afterRebirth = new Label
        {
            Name = "AfterRebirth", Size = new TextSize(24, IsOutlined: true), MinSize = 18, Width = balance.Width, Align = Align.Center,
        };
        // The top bar is a component without a look of its own: it is handed the two labels it
        // works with, so both have to exist before it.
        balance.Components.Add(new PrestigeTopBar(balance.Label, afterRebirth));
        var close = new Button { Name = "PerksClose", Icon = Icons.Get("close"), Style = ButtonStyle.Danger, Click = BT_Close };
        return new Widget("Perks")
        {
            BlocksInput = true,
            Components = { connectionDrawer },
            Children =
            {
                new Sunburst(),
                boardScroll,
                new Column
                {
                    Anchor = new Anchor(1, 0, 1, 1), Width = SideWidth, Margin = (0, 30, Edge, Edge), Gap = 24, Align = Align.Stretch,
                    Children =
                    {
                        new Row
                        {
                            Padding = (14, 0, 0, 0),
                            Children =
                            {
                                new Column
                                {
                                    Gap = 4, Children =
                                    {
                                        balance,
                                        afterRebirth,
                                    },
                                },
                                new Spacer(),
                                close,
                            },
                        },
                        _tooltip,
                    },
                },
            },
        };
    }
}
