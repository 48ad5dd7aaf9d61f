using System.Numerics;
using SkiaSharp;

namespace Dunmere.Tests;

/// <summary>What moves on and around the loot board, frame by frame.</summary>
public class LootMotionTests : LootTest
{
    private const double LongestWait = 1.0 / 3;

    [Fact]
    public void A_quick_finger_empties_the_board_from_one_spot_and_nothing_pops_in_again()
    {
        var game = Open(Enumerable.Range(1, 14).Select(Coins));
        var spot = Board.chest[0].Middle;
        for (var left = 13; left >= 0; left--)
        {
            Assert.IsType<Chest>(Interface.Hit(spot)).Press();
            Film(game, LongestWait / 2, () => Assert.All(Board.chest, cell => Assert.Equal((Vector2.One, 0), (cell.Scale, cell.Offset.Y))));
            Assert.Equal(left, Economy.chest.Count);
        }
        Assert.Equal(105, Logic.Coins);
    }

    [Fact]
    public void An_opened_board_pops_in_and_soon_takes_every_tap()
    {
        var game = Open(Enumerable.Range(1, 200).Select(Coins), width: 2400);
        UpgraderMenu.instance!.Hide();
        UpgraderMenu.instance.Show();
        var inSight = Board.chest.FindAll(Board.Scroll.Shows);
        Assert.Equal(18, inSight.Count);
        Assert.All(inSight, cell => Assert.True(cell.Scale.X < 0.1f));
        game.Wait(LongestWait - game.FrameSeconds);
        Assert.All(inSight, cell => Assert.True(cell.Scale.X > 0.9f));
    }

    [Fact]
    public void Taking_the_last_thing_of_a_row_moves_no_other_and_its_coins_fly_on()
    {
        var game = Open(Enumerable.Range(1, 13).Select(Coins));
        Board.Scroll.VerticalPosition = 0;
        game.Step();
        var place = Board.chest[11].Middle;
        Tap("Loot12");
        Assert.Equal((12, place, 1), (Economy.chest.Count, Board.chest[11].Middle, LootFx.Count));

        Board.Scroll.VerticalPosition = 1;
        game.Wait(1.2);
        Assert.Equal(0, Board.Scroll.Range.Height);
    }

    [Fact]
    public void Stat_changes_of_hasty_equips_cover_neither_each_other_nor_the_experience()
    {
        var game = Open([Gear(LootItemType.Bow, 5100, 2, "crit_coef", 2), Gear(LootItemType.Sword, 9, 1, "hp_val", 5)],
            [Gear(LootItemType.Bow, 24, 0, "leech_coef", 1)]);
        var hub = (Widget)UpgraderMenu.instance!.Object;
        var most = 0;
        foreach (var cell in new[] { 0, 0, 1, 0 })
        {
            Board.chest[cell].Press();
            Film(game, 0.3, Check);
        }
        Film(game, 3, Check);
        Assert.True(most >= 4);
        Assert.Empty(hub.AllWidgets<FxPower>());

        void Check()
        {
            SKRect[] boxes =
            [
                BoxOf(Interface.Find("ExperienceBar")!), .. hub.AllWidgets<FxPower>().Where(change => change.Scale.X > 0).Select(BoxOf),
            ];
            most = Math.Max(most, boxes.Length - 1);
            for (var i = 1; i < boxes.Length; i++) Assert.DoesNotContain(boxes[..i], boxes[i].IntersectsWith);
        }
    }

    private static void Film(HeadlessHost game, double seconds, Action look)
    {
        for (var end = Clock.RealTime + seconds; Clock.RealTime < end; look()) game.Step();
    }

    private static SKRect BoxOf(Widget widget)
    {
        var half = new Vector2(widget.RectSize.Width, widget.RectSize.Height) * widget.Scale / 2;
        var (from, to) = (widget.Middle - half, widget.Middle + half);
        return new SKRect(from.X, from.Y, to.X, to.Y);
    }
}
