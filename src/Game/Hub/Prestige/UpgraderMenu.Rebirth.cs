/*
 * Builds the button that opens the perk board, with the balance beneath it and a mark at its
 * corner. The components on the surrounding widget write into these labels. That widget starts
 * inactive and is handed to the menu manager as buttonRebirth, through which it can be switched
 * on.
 */
namespace Dunmere;

/// <summary>The hub's way to the board of perks.</summary>
public sealed partial class UpgraderMenu
{
    private static Widget RebirthButton()
    {
        // As wide as it may be before it leaves the window.
        var balance = new Label
        {
            Name = "RebirthBalance", Size = new TextSize(26, IsOutlined: true), MinSize = 16, Width = 108, Align = Align.Center,
            Anchor = Anchor.BottomCenter,
        };
        (balance.Offset, balance.IgnoresInput) = (new(0, 16), true);
        // The same label sits in the mark and goes to the notifier.
        var count = new Label { Size = 27, Icons = PrestigeIcons.Sheet };
        var mark = new AttentionMark(count) { Name = "RebirthMark", Offset = new(16, -14) };
        var place = new Widget("RebirthPlace")
        {
            Width = 84, Height = 84, Active = false,
            Components = { new PrestigeTopBar(balance), new PrestigeCurrencyNotifier(mark, count) },
            Children =
            {
                new Button
                {
                    Name = "Rebirth", Icon = PrestigeIcons.Currency, Style = ButtonStyle.Watch, Width = 84, Height = 84, IconSize = 64,
                    Padding = 0, Click = static () => MenuManager.instance.Alive()?.BT_Prestige(),
                },
                balance,
                mark,
            },
        };
        // Without a living manager the widget is still returned, so the hub can be laid out.
        MenuManager.instance.Alive()?.buttonRebirth = place;
        return place;
    }
}
