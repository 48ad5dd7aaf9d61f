/*
 * Sends raw pointer and key input through Input and checks which widget or scene component
 * answers. Listeners write a word into Seen, the list shared through the base class, so a test
 * reads both who answered and in what order. Input is given first and a frame run after it, before
 * the result is read. Positions are pixels of the window.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>Who gets a press, a drag and a key.</summary>
public sealed class PointerTests : EngineTest
{
    private static readonly Vector2 Middle = new(960, 540);

    /// <summary>
    /// Five clicks leave four entries, as the fourth finds the group not interactable: its buttons
    /// swallow the press and the enemy behind gets nothing. Only IgnoresInput lets the press
    /// through to the world. The cover is opened first and still lies on top because of its Order.
    /// </summary>
    [Fact]
    public void A_press_goes_to_what_lies_on_top_and_to_the_world_only_where_nothing_does()
    {
        Button lower = Named("lower"), upper = Named("upper"), forced = Named("forced");
        var group = new Widget { Children = { lower, upper } };
        var cover = new Canvas { Order = 5, Children = { forced } };
        Open(cover, new Canvas { Children = { group } },
            new SceneObject { Components = { new Camera() } },
            new SceneObject { Components = { new Collider { Size = new(4, 4) }, new Enemy(Seen) } });

        Click(after: () => { });
        Click(after: () => cover.Active = false);
        Click(after: lower.SetAsLastSibling);
        Click(after: () => group.Interactable = false);
        Click(after: () => group.IgnoresInput = true);

        Assert.Equal(["forced", "upper", "lower", "enemy"], Seen);
    }

    [Fact]
    public void A_press_that_is_let_go_elsewhere_or_made_with_another_button_is_no_click()
    {
        // Neither pair makes a click: the first is released in the corner of the window, the
        // second stays in place but uses the right button.
        Open(new Canvas { Children = { Named("button") } });
        Input.PointerDown(Middle);
        Input.PointerUp(Vector2.Zero);
        Input.PointerDown(Middle, PointerButton.Right);
        Input.PointerUp(Middle, PointerButton.Right);
        Frames(1);
        Assert.Empty(Seen);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(-1, 0)]
    public void A_card_that_gives_way_under_the_pointer_is_clicked_to_its_very_edge_and_only_there(int inside, int clicks)
    {
        var card = new Card { Anchor = Anchor.Center, Click = () => Seen.Add("card") };
        Open(new Canvas { Children = { card } });
        // One pixel inside the corner for 1, one pixel outside it for -1. Two opposite corners are
        // tried, hence 2 * clicks entries.
        Vector2 corner = new(card.RectSize.Width / 2 - inside, card.RectSize.Height / 2 - inside);
        foreach (var at in new[] { Middle - corner, Middle + corner })
        {
            Input.PointerMove(at);
            Input.PointerDown(at);
            // The press is held for five frames so that the card has time to change its shape
            // before the release, which must still count at the old edge.
            Frames(5);
            Input.PointerUp(at);
            Frames(5);
        }
        Assert.Equal(2 * clicks, Seen.Count);
    }

    [Theory]
    [InlineData(0.68f, "button")]
    [InlineData(0.74f, "card")]
    public void A_click_beside_the_curve_of_a_round_button_goes_to_what_is_seen_there(float towardsCorner, string clicked)
    {
        var button = Named("button");
        (button.IsRound, button.Width, button.Height) = (true, 52, 52);
        Open(new Canvas { Children = { new Card { Anchor = Anchor.Center, Click = () => Seen.Add("card") }, button } });
        // The point lies on the diagonal, so its distance from the middle is 26 * 1.414 *
        // towardsCorner. For 0.68 that is 0.96 of the radius, on the button; for 0.74 it is 1.05,
        // outside the circle but still within its 52 by 52 square.
        var at = Middle + new Vector2(26 * towardsCorner);
        Input.PointerDown(at);
        Input.PointerUp(at);
        Frames(1);
        Assert.Equal([clicked], Seen);
    }

    [Fact]
    public void A_drag_tells_its_way_in_the_widgets_own_space_and_ends_when_the_widget_goes()
    {
        Screen.Report(960, 540);
        var knob = new Widget { Anchor = Anchor.Center, Width = 200, Height = 100, Components = { new Dragged(Seen) } };
        Open(new Canvas { Children = { knob } });

        Input.PointerDown(Middle / 2);
        Input.PointerMove(Middle / 2 + new Vector2(2, 0));
        // The window is half size, so 20 and 10 pixels are 40 and 20 units. Added to the knob's
        // own middle at 100, 50 they give "140 70". The first move of 2 pixels leaves no entry.
        Input.PointerMove(Middle / 2 + new Vector2(20, 10));
        Frames(1);
        // No release is sent: switching the widget off has to end the drag by itself.
        knob.Active = false;
        Frames(1);

        Assert.Equal(["begin", "140 70", "end"], Seen);
    }

    [Fact]
    public void A_key_goes_down_in_one_frame_however_long_it_is_held()
    {
        Input.KeyDown(Key.Escape);
        Frames(1);
        Assert.True(Input.WentDown(Key.Escape));
        // A second KeyDown without a KeyUp is what a held key repeats, and must not count as a new
        // press.
        Input.KeyDown(Key.Escape);
        Frames(1);
        Assert.False(Input.WentDown(Key.Escape));

        Input.KeyUp(Key.Escape);
        Input.KeyDown(Key.Escape);
        // The key is up again before the frame runs, yet the press between must not be lost.
        Input.KeyUp(Key.Escape);
        Frames(1);
        Assert.True(Input.WentDown(Key.Escape));
    }

    private Button Named(string name) => new() { Text = name, Anchor = Anchor.Center, Click = () => Seen.Add(name) };

    /// <summary>
    /// Makes the change, then lets 20 frames pass before pressing, since a widget that has just
    /// come to light takes no click at first. Pressing at once would leave Seen without the entry.
    /// </summary>
    private static void Click(Action after)
    {
        after();
        Frames(20);
        Input.PointerDown(Middle);
        Input.PointerUp(Middle);
        Frames(1);
    }

    /// <summary>
    /// Answers to the press itself, not to a full click.
    /// </summary>
    private sealed class Enemy(List<string> seen) : Component
    {
        protected override void OnPointerDown() => seen.Add("enemy");
    }

    private sealed class Dragged(List<string> seen) : Component, IDragListener
    {
        public void OnDragBegin(PointerEvent e) => seen.Add("begin");
        /// <summary>
        /// Object is cast to Widget, so this component works on widgets only.
        /// </summary>
        public void OnDrag(PointerEvent e) => seen.Add($"{e.In((Widget)Object).X} {e.In((Widget)Object).Y}");
        public void OnDragEnd(PointerEvent e) => seen.Add("end");
    }
}
