/*
 * Builds the widget tree of the forge and ties its buttons to the BT_ methods of GamblerMenu. The
 * widgets that change later are fields, because ManualUpdate, the result methods and Dress reach
 * for them after Layout has run. The smithy holds hero and result, while title, purses and the
 * count of dropped pieces lie along the top.
 */
namespace Dunmere;

/// <summary>How the forge looks: the hero at the anvil on the left, the three kinds of roll on the right.</summary>
public sealed partial class GamblerMenu
{
    private const float OffersWidth = 600, Edge = 40;

    private readonly ForgeOffer _free = new("ForgeFree", "forge_free", "chest", ButtonStyle.Calm);
    private readonly ForgeOffer _coins = new("ForgeCoins", "forge_coins", "coins-heap", ButtonStyle.Pay);
    private readonly ForgeOffer _crystals = new("ForgeCrystals", "forge_crystals", "crystals-heap", ButtonStyle.Pay);
    /// <summary>
    /// The right margin of 640 is the offers' width plus their edge, which keeps the smithy clear
    /// of their column.
    /// </summary>
    private readonly Smithy _smithy = new() { Anchor = Anchor.Stretch, Margin = (0, 0, OffersWidth + Edge, 0) };
    private readonly ForgeResult _result = new() { Anchor = Anchor.Stretch, Active = false };
    /// <summary>
    /// One row, so that ManualUpdate can switch off the close button and both purses together while
    /// a roll is under way.
    /// </summary>
    private readonly Row _waysOut = new() { Anchor = Anchor.TopRight, Margin = (0, 30, Edge, 0), Gap = 36 };
    private readonly Row _dropped = new() { Anchor = Anchor.TopLeft, Margin = (Edge, 124, 0, 0), Gap = 10 };
    private readonly CharacterRig _rig = new("hero");
    /// <summary>
    /// Set in Layout, so nothing may touch it before that has run.
    /// </summary>
    private Figure _hero = null!;

    protected override SceneObject Layout()
    {
        ((Canvas)Object).IsOpaque = true;
        (_free.Roll.Click, _coins.Roll.Click, _crystals.Roll.Click) = (BT_Free, BT_BuyCoins, BT_BuyCrystals);
        (_free.Hurry.Click, _result.Wear.Click, _result.Melt.Click) = (BT_SpeedupFree, BT_ResultEquip, BT_ResultSpoil);
        _result.Leave.Click = BT_CloseResult;
        // The figure shows the same _rig that Dress refreshes after a change of gear.
        _hero = new Figure(new SceneObject("Hero") { Components = { _rig, new ShowcaseHero.Dresser() } })
        {
            Zoom = 1.3f, Width = 0, Height = 0, Anchor = new Anchor(0.17f, 1), Margin = (0, 0, 0, Smithy.Footing),
        };
        _smithy.Children.Add([_hero, _result]);
        _waysOut.Children.Add(
        [
            new CoinsTopBar("ForgePurseCoins"),
            new CrystalsTopBar("ForgePurseCrystals"),
            new Button { Name = "ButtonClose", Icon = Icons.Get("close"), Style = ButtonStyle.Danger, Click = BT_Close },
        ]);
        // Reads the count live, so the row appears with the first piece sent to the board since
        // the forge was opened.
        _dropped.ShowWhen = () => _droppedTotal > 0;
        _dropped.Children.Add(
        [
            new Image(Icons.Get("chest")) { Height = 56 },
            new Label("forge_dropped") { Size = new TextSize(30, IsOutlined: true) },
            new Label(() => _droppedTotal) { Name = "ForgeDropped", Size = new TextSize(36, IsOutlined: true), Colour = Palette.Gold },
        ]);
        var room = new Widget
        {
            Children =
            {
                new SmithyWall { Anchor = Anchor.Stretch },
                _smithy,
                new Label("forge_title") { Size = new TextSize(64, IsOutlined: true), Anchor = Anchor.TopLeft, Margin = (Edge, 24, 0, 0) },
                _dropped,
                _waysOut,
                new Column
                {
                    Anchor = Anchor.StretchRight, Width = OffersWidth, Margin = (0, 124, Edge, Edge), Gap = 20,
                    Align = Align.Stretch, Pack = Align.Center, Children = { _free, _coins, _crystals },
                },
            },
        };
        return new ShrinkToFit { LeastWidth = 1800, BlocksInput = true, Children = { room } };
    }
}
