/*
 * Stops the clock while it is shown; BT_Close starts it again at normal speed before closing.
 */
namespace Dunmere;

/// <summary>A break: the game stands still until the player goes on.</summary>
public sealed class InformMenu() : PopupMenu("inform_title", hasCross: false)
{
    public override void Show()
    {
        base.Show();
        Clock.TimeScale = 0;
    }

    protected override Widget Content() => new PopupPage(new Showcase().WithHero(0.5f), new Label("inform_body"),
        new Button("inform_continue", BT_Close) { Style = ButtonStyle.Pay, Width = 340 });

    public override void BT_Close()
    {
        Clock.TimeScale = 1;
        base.BT_Close();
        // Without a living hub there is nothing to refresh, so closing ends here.
        if (UpgraderMenu.instance.Alive() is not { } hub) return;
        hub.ManualUpdate();
        hub.UpdateSlots();
    }
}
