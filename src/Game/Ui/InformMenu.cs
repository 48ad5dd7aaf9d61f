/*
 * Opens a popup and sets the clock to 0; its one button leads to BT_Close, which sets the clock to
 * 1, hides the menu and refreshes the hub if there is one.
 */
using vendrel;

namespace Dunmere;

/// <summary>A break: the game stands still until the player goes on.</summary>
public sealed class InformMenu : Menu
{
    /// <summary>
    /// Set by Layout, which must have run by the time Show reaches Open.
    /// </summary>
    private Popup _popup = null!;

    public override void Show()
    {
        base.Show();
        _popup.Open();
        Clock.TimeScale = 0;
    }

    protected override SceneObject Layout() => _popup = new Popup("inform_title")
    {
        Content = new Column
        {
            Gap = 36, Padding = (0, 18, 0, 0), Children =
            {
                new Label("inform_body") { Size = 32, Colour = Palette.QuietText },
                new Button("inform_continue", BT_Close) { Style = ButtonStyle.Pay, Width = 320 },
            },
        },
    };

    public void BT_Close()
    {
        Clock.TimeScale = 1;
        DataManager.instance?.Click();
        Hide();
        if (UpgraderMenu.instance.Alive() is not { } hub) return;
        hub.ManualUpdate();
        hub.UpdateSlots();
    }
}
