namespace Dunmere;

/// <summary>Thanks for a rating, with a few crystals.</summary>
public sealed class ThanksMenu() : PopupMenu("thanks_title")
{
    private const int RateRewardCrystals = 10;

    /// <summary>Pays at once, since the game may be closed before the player has taken anything.</summary>
    public override void Show()
    {
        base.Show();
        Logic.Crystals += RateRewardCrystals;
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

    /// <summary>The player sees the crystals come when he takes them.</summary>
    public override void BT_Close()
    {
        if (!onScene) return;
        MenuManager.instance.Alive()?.ShowNewCrystals(RateRewardCrystals);
        base.BT_Close();
    }
}
