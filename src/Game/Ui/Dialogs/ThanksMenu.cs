using vendrel;

namespace Dunmere;

/// <summary>Thanks for a rating, with a few crystals.</summary>
public sealed class ThanksMenu : Menu
{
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
        Content = new PopupPage(
            new Showcase(Icons.Get("crystals-heap"))
            {
                Children = { new Label { Text = $"+{RateRewardCrystals}", Look = TextLook.Crit, Anchor = new Anchor(0.8f, 0.45f), Pivot = new(0.5f), Rotation = 6 } },
            }.WithHero(),
            new Label("thanks_body"),
            new Button("thanks_collect", BT_Close) { Style = ButtonStyle.Pay, Width = 340 }),
    };

    public void BT_Ok()
    {
        DataManager.instance?.Click();
        Hide();
    }

    /// <summary>Takes the crystals, once.</summary>
    public void BT_Close()
    {
        if (!onScene) return;
        if (MenuManager.instance.Alive() is { } menus) menus.AddCrystals(RateRewardCrystals);
        else Logic.Crystals += RateRewardCrystals;
        DataManager.instance?.Click();
        Hide();
    }
}
