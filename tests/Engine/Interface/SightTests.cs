/*
 * Checks the guard that keeps a click from landing on something the player has had no time to see.
 * Each test starts from two buttons that fill the canvas, the popup over the one below; a click on
 * the popup hides it and so uncovers the other. Click and Wait then play out the timing in frames
 * of 0.02 seconds, and Seen tells which button took a click.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>A click does what the player has seen it would do: the second half of a double click is none of its own.</summary>
public sealed class SightTests : EngineTest
{
    private static readonly Vector2 Middle = new(960, 540);

    private readonly Button _below, _popup;

    public SightTests()
    {
        _below = new Button { Anchor = Anchor.Stretch, Click = () => Seen.Add("below") };
        _popup = new Button { Anchor = Anchor.Stretch };
        _popup.Click = () =>
        {
            Seen.Add("popup");
            _popup.Active = false;
        };
        Open(new Canvas { Children = { _below, _popup } });
    }

    /// <summary>
    /// A resting pointer is refused at 0.28 seconds and accepted at 0.34. A move of 60 pixels lets
    /// the click through after only 0.1 seconds, while 5 pixels still pass for resting.
    /// </summary>
    [Theory]
    [InlineData(0.1, 0, false)]
    [InlineData(0.28, 5, false)]
    [InlineData(0.34, 0, true)]
    [InlineData(0.1, 60, true)]
    public void What_comes_to_light_under_a_resting_pointer_takes_no_click_at_first(double later, int moved, bool counts)
    {
        Click(Middle);
        Wait(later);
        Click(Middle + new Vector2(moved, 0));
        Assert.Equal(counts ? ["popup", "below"] : ["popup"], Seen);
    }

    [Fact]
    public void What_opens_by_itself_takes_no_click_at_first_wherever_the_pointer_comes_from()
    {
        _popup.Renew();
        Click(Middle);
        // The button below gets nothing either: a new widget swallows the press instead of passing
        // it on.
        Assert.Empty(Seen);
        Wait(0.32);
        Click(Middle);
        Assert.Equal(["popup"], Seen);
    }

    [Fact]
    public void What_does_the_same_in_a_changed_place_takes_each_click_unless_all_of_it_is_new()
    {
        _popup.Parent!.Children.Add(new Widget("Card") { Anchor = Anchor.Stretch, BlocksInput = true });
        var card = (Widget)_popup.Parent.Children[^1];
        // Adding the popup to the card takes it out of its old parent.
        card.Children.Add(_popup);
        card.Renew(except: _popup);
        Assert.Equal((true, false), (card.IsNew, _popup.IsNew));
        card.Renew();
        // The exception spares a widget from becoming new, but does not clear the state when it is
        // new already.
        card.Renew(except: _popup);
        Assert.True(_popup.IsNew);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_frame_that_takes_long_shows_nothing_meanwhile(bool opens)
    {
        if (opens) _popup.Renew();
        else Click(Middle);
        // Drops the "popup" entry of the opening click, so both cases begin with an empty list.
        Seen.Clear();
        GameLoop.Step(0.25);
        Click(Middle);
        Assert.Empty(Seen);
        Wait(0.32);
        Click(Middle);
        Assert.Equal([opens ? "popup" : "below"], Seen);
    }

    [Fact]
    public void What_has_faded_out_has_shown_what_lies_behind_it()
    {
        Input.PointerMove(Middle);
        Frames(1);
        _popup.Opacity = 0;
        // This frame is needed: in it the lower button can be seen through the faded popup, so it
        // is no longer new when the popup goes.
        Frames(1);
        _popup.Active = false;
        Click(Middle);
        Assert.Equal(["below"], Seen);
    }

    [Fact]
    public void A_steady_button_takes_each_click()
    {
        _popup.Active = false;
        Wait(0.32);
        for (var i = 0; i < 10; i++) Click(Middle);
        Assert.Equal(10, Seen.Count);
    }

    private static void Click(Vector2 at)
    {
        Input.PointerMove(at);
        Input.PointerDown(at);
        Input.PointerUp(at);
        Frames(1);
    }

    /// <summary>
    /// One frame less than the time asks for, because Click runs one after its press. Wait(0.1)
    /// runs 4 frames, which makes 5 * 0.02 seconds from press to press.
    /// </summary>
    private static void Wait(double seconds) => Frames((int)Math.Round(seconds / 0.02) - 1);
}
