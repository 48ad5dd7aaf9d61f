using vendrel;

namespace Dunmere;

/// <summary>A break: the game stands still until the player goes on.</summary>
public sealed class InformMenu : Menu
{
    private Popup _popup = null!;

    public override void Show()
    {
        base.Show();
        _popup.Open();
        Clock.TimeScale = 0;
    }

    protected override SceneObject Layout() => _popup = new Popup("inform_title")
    {
        Content = new PopupPage(new Showcase().WithHero(0.5f), new Label("inform_body"),
            new Button("inform_continue", BT_Close) { Style = ButtonStyle.Pay, Width = 340 }),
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
