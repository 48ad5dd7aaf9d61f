namespace Dunmere;

/// <summary>Thanks for a rating, with a few crystals.</summary>
public sealed class ThanksMenu() : PopupMenu("thanks_title")
{
    private const int RateRewardCrystals = 10;

    public override void Show()
    {
        base.Show();
        DataManager.instance?.Tutorial();
    }

    protected override Widget Content() => new PopupPage(
        new Showcase(Icons.Get("crystals-heap"))
        {
            Children =
            {
                new Label
                {
                    Text = $"+{RateRewardCrystals}", Look = TextLook.Crit, Anchor = new Anchor(0.8f, 0.45f),
                    Pivot = new(0.5f), Rotation = 6,
                },
            },
        }.WithHero(),
        new Label("thanks_body"),
        new Button("thanks_collect", BT_Close) { Style = ButtonStyle.Pay, Width = 340 });

    public void BT_Ok() => base.BT_Close();

    /// <summary>Takes the crystals, once.</summary>
    public override void BT_Close()
    {
        if (!onScene) return;
        if (MenuManager.instance.Alive() is { } menus) menus.AddCrystals(RateRewardCrystals);
        else Logic.Crystals += RateRewardCrystals;
        base.BT_Close();
    }
}
