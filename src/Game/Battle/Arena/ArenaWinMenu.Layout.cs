/*
 * Builds the widget tree of the victory screen and plays its opening. Layout places widgets that
 * are kept in fields, so that Show can write the texts into them and then call Celebrate.
 * Celebrate starts the cheering, lets the main widgets jump in one after another and lays the row
 * of stars anew. It depends on Layout for the list of widgets to animate, which is empty until
 * then.
 */
using System.Numerics;

namespace Dunmere;

// What it looks like: the hero cheers beside his coins, and a row of stars tells how far the cycle has come.
public sealed partial class ArenaWinMenu
{
    /// <summary>A longer cycle has no room for its stars.</summary>
    private const int MostStars = 10;

    private readonly Celebration _feast = new() { SunHeight = 50 };
    private readonly Banner _banner = WinMenu.Headline();
    private readonly Label _text = new("textArena") { Size = TextSize.Title, Anchor = Anchor.TopCenter, Margin = (0, 216, 0, 0) };
    private readonly CharacterRig _hero = new("hero");
    private readonly Card _won = new("ArenaWon")
    {
        Width = 250, Height = 290, IgnoresInput = true, Picture = Icons.Get("dungeon"), Rotation = -7,
        FootHeight = 68, Label = { Size = 52 },
    };
    private readonly Row _cycle = new("ArenaCycle") { Gap = 16, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 250) };
    private readonly Label countCoins = Amount("ArenaCoins"), doubleCountCoins = Amount("ArenaDoubleCoins");
    private Widget[] _entrances = [];

    protected override SceneObject Layout()
    {
        var winner = new Figure(new SceneObject("Winner") { Components = { _hero } }) { Zoom = 1.08f, Width = 340, Height = 380 };
        var once = Choice("ArenaCollect", ButtonStyle.Go, BT_Collect, new Label("thanks_collect"), countCoins);
        var twice = Choice("ArenaCollectDouble", ButtonStyle.Watch, BT_CollectDouble,
            new Label { Text = "<sprite=0> x2", Icons = Icons.Main }, doubleCountCoins);
        // The order here is the order of appearance, since Celebrate turns each position into a
        // delay. A widget that is left out still shows, but without its jump.
        _entrances = [_banner, _text, winner, _won, once, twice];
        return new Widget("ArenaVictory")
        {
            BlocksInput = true,
            Children =
            {
                _feast,
                new Row("Fighters") { Gap = 40, Anchor = Anchor.Center, Offset = new Vector2(0, -50), Children = { winner, _won } },
                _banner,
                _text,
                _cycle,
                new Row("Choices") { Gap = 36, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 48), Children = { once, twice } },
            },
        };
    }

    private static Label Amount(string name) => new() { Name = name, Size = new TextSize(52, true, true), Icons = Icons.Main };

    private static Button Choice(string name, ButtonStyle style, Action click, Label what, Label amount)
    {
        what.Size = TextSize.Button;
        what.Align = amount.Align = Align.Center;
        return new Button
        {
            Name = name, Style = style, Width = 400, Height = 156, Click = click,
            Children = { new Column { Pack = Align.Center, Children = { what, amount } } },
        };
    }

    /// <summary>
    /// Takes the number of the arena just won and the wins as Show counted them before any reset,
    /// so a completed cycle still shows all its stars lit.
    /// </summary>
    private void Celebrate(int number, int wins, int limit)
    {
        _hero.ManualUpdate();
        _hero.Animator.Play("Cheer");
        _feast.Begin();
        _won.Text = "#" + DunmereTextFormat.FormatWholeNumber(number);
        // Each widget starts 0.08 after the one before: the banner at 0.1, the text at 0.18, the
        // last button at 0.5.
        foreach (var (i, widget) in _entrances.Index()) WinMenu.JumpIn(widget, 0.1f + 0.08f * i);
        // Without this, stars from an earlier showing would stay in the row beside the new ones.
        _cycle.DestroyChildren();
        // A limit of 0 or less, or one above MostStars, leaves the row empty. With 3 wins of 5,
        // stars 0 to 2 are lit, and star 2 jumps in at 0.9.
        for (var i = 0; i < limit && limit <= MostStars; i++)
        {
            var star = new Image(Icons.Get(i < wins ? "rate" : "rate-empty")) { Height = 104 };
            _cycle.Children.Add(star);
            // The one that has just been earned comes last.
            WinMenu.JumpIn(star, i == wins - 1 ? 0.9f : 0.4f);
        }
    }
}
