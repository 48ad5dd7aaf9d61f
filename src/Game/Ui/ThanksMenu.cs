/*
 * Shows a popup that can be left in two ways: its own close action, BT_Ok, only hides it, while
 * the collect button, BT_Close, grants the crystals first.
 */
using vendrel;

namespace Dunmere;

/// <summary>Thanks for a rating, with a few crystals.</summary>
public sealed class ThanksMenu : Menu
{
    /// <summary>
    /// Read by both the label and the grant, so the promised and the given amount can't drift
    /// apart.
    /// </summary>
    private const int RateRewardCrystals = 10;

    private Popup _popup = null!;

    public override void Show()
    {
        base.Show();
        _popup.Open();
        DataManager.instance?.Tutorial();
    }

    protected override SceneObject Layout() => _popup = new Popup("thanks_title", BT_Ok)
    {
        Content = new Column
        {
            Gap = 32, Padding = (0, 18, 0, 0), Children =
            {
                new Label("thanks_body") { Size = 32, Width = 620, Wraps = true, Align = Align.Center },
                new Row { Gap = 14, Children = { new Image(Icons.Get("crystal")) { Height = 92 }, new Label { Text = $"+{RateRewardCrystals}", Size = new TextSize(60, true) } } },
                new Button("thanks_collect", BT_Close) { Style = ButtonStyle.Pay, Width = 320 },
            },
        },
    };

    public void BT_Ok()
    {
        DataManager.instance?.Click();
        Hide();
    }

    /// <summary>Takes the crystals, once.</summary>
    public void BT_Close()
    {
        // A press that comes when the menu is no longer on scene grants nothing.
        if (!onScene) return;
        // With a MenuManager the crystals go through its AddCrystals; without one the count is
        // raised directly, so the reward isn't lost.
        if (MenuManager.instance.Alive() is { } menus) menus.AddCrystals(RateRewardCrystals);
        else Logic.Crystals += RateRewardCrystals;
        DataManager.instance?.Click();
        Hide();
    }
}
