/*
 * Plays through whole widgets the way a player meets them: tapping, flicking a list, turning tabs,
 * reading labels, and going on when one widget throws. Open lays out the canvas, then
 * Interface.Tap presses by name while Input sends raw pointer events at a place, and Frames lets
 * the result arrive. Where the picture counts, a HeadlessHost draws it. Handlers count or list
 * their calls in locals, and errors that are caught on the way turn up in Lines.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>Widgets as a player uses them: by pointer, on a laid out screen.</summary>
public class WidgetTests : EngineTest
{
    /// <summary>
    /// The order of the messages follows the order of the names. A hidden widget is named without
    /// its path, the others with it. The lid covers "behind" because it comes later among the
    /// children and is anchored to the same corner.
    /// </summary>
    [Fact]
    public void A_tap_by_name_presses_what_a_player_can_press_and_else_says_why_not()
    {
        var presses = 0;
        Open(new Canvas
        {
            Children =
            {
                new Button("go", () => presses++) { Anchor = Anchor.Center },
                new Button("off") { Interactable = false, Anchor = Anchor.TopLeft },
                new Button("hidden") { Active = false },
                new Button("behind") { Anchor = Anchor.BottomLeft },
                new Panel { Name = "lid", Width = 600, Height = 300, Anchor = Anchor.BottomLeft },
            },
        });
        Interface.Tap("go");
        Frames(1);
        Assert.Equal(1, presses);

        Assert.Equal(
            [
                "'Canvas/off' can't be tapped: it is disabled.", "'hidden' can't be tapped: it is hidden.",
                "'Canvas/behind' can't be tapped: 'Canvas/lid' covers it.", "'nowhere' can't be tapped: there is no such widget.",
            ],
            new[]
            {
                "off", "hidden", "behind", "nowhere",
            }.Select(name => Assert.Throws<InvalidOperationException>(() => Interface.Tap(name)).Message));
    }

    [Fact]
    public void A_flicked_list_glides_on_and_rests_at_its_end_without_pressing_the_button_under_the_finger()
    {
        var presses = 0;
        var column = new Column { Gap = 10 };
        for (var i = 0; i < 60; i++) column.Children.Add(new Button { Text = $"{i}", Click = () => presses++ });
        var list = new Scroll { Width = 500, Height = 600, Content = column, Anchor = Anchor.Center };
        Open(new Canvas { Children = { list } });
        Frames(1);
        // Position 1 is the top of the list and 0 its end, so scrolling on makes the number
        // smaller.
        Assert.Equal(1, list.VerticalPosition);

        var at = Interface.ToPixels(list.Middle);
        Input.PointerDown(at);
        for (var i = 0; i < 8; i++)
        {
            // The assignment keeps the last place in at, so the later taps and wheel steps happen
            // there. The finger travels 8 * 30 = 240 pixels up from the middle and is still on the
            // list, which reaches 300 up.
            Input.PointerMove(at -= new Vector2(0, 30));
            Frames(1);
        }
        Input.PointerUp(at);
        Frames(1);
        var released = list.VerticalPosition;
        Frames(10);
        // The upper bound demands that the list moved on by at least 0.02 after the release; the
        // lower one that it is still short of the end, so that there is a glide left to hold.
        Assert.InRange(list.VerticalPosition, 0.01f, released - 0.02f);

        // A tap on the gliding list holds it, and presses nothing. Nor does the second half of a double click.
        var held = list.VerticalPosition;
        for (var click = 0; click < 2; click++)
        {
            Input.PointerDown(at);
            Input.PointerUp(at);
            Frames(5);
        }
        // Without the hold ten more frames of gliding would carry the list past this narrow range.
        Assert.InRange(list.VerticalPosition, held - 0.02f, held);
        Input.Wheel(at, -1);
        Frames(200);
        // Read twice, 20 frames apart, to show that the list has come to rest and does not creep.
        var rest = list.VerticalPosition;
        Frames(20);
        Assert.Equal(rest, list.VerticalPosition);
        Assert.Equal(0, presses);

        // After a step of the wheel the player soon knows what he sees.
        Input.Wheel(at, -1);
        // 15 frames are 0.3 seconds, enough for the row now under the pointer to count as seen.
        Frames(15);
        Input.PointerDown(at);
        Input.PointerUp(at);
        Frames(1);
        Assert.Equal(1, presses);

        // Turns the wheel far beyond the end; the position must stop at exactly 0.
        for (var i = 0; i < 40; i++) Input.Wheel(at, -3);
        Frames(200);
        Assert.Equal(0, list.VerticalPosition);
        Assert.Equal(1, presses);
    }

    [Fact]
    public void What_a_list_brings_under_the_pointer_by_itself_takes_no_click_until_it_was_seen()
    {
        var pressed = new List<int>();
        var column = new Column { Children = { Enumerable.Range(0, 60).Select(i => new Button($"{i}") { Click = () => pressed.Add(i) }) } };
        var list = new Scroll { Width = 500, Height = 600, Content = column, Anchor = Anchor.Center };
        Open(new Canvas { Children = { list } });
        // Lets the opening pass, so that what follows depends on the scrolling alone.
        Frames(20);
        list.Center((Widget)column.Children[40], seconds: 0.35f);
        var at = Interface.ToPixels(list.Middle);
        Input.PointerMove(at);
        for (var frame = 1; frame < 50; frame++)
        {
            Frames(1);
            Input.PointerDown(at);
            Input.PointerUp(at);
            // The scroll takes 0.35 seconds, about 18 frames. At frame 30 the row has rested some
            // 0.25 seconds, which is still too short, and the rows that passed on the way have
            // taken none of the clicks.
            if (frame == 30) Assert.Empty(pressed);
        }
        // Single fails on an empty list too, so button 40 must have been pressed at last, and no
        // other.
        Assert.Equal(40, pressed.Distinct().Single());
    }

    [Fact]
    public void A_long_text_is_written_smaller_and_an_icon_takes_its_room()
    {
        var icons = new IconSheet(ArtLibrary.Sprite("icons/coin"));
        Label plain = new() { Text = "Freischalten" }, rich = new() { Text = "<sprite=0>Freischalten", Icons = icons };
        // The wanted width is read before the canvas opens, so a label must be able to measure
        // itself without a layout. At 0.9 of that width a somewhat smaller size is enough, while
        // 40 units force the smallest one.
        var narrow = new Label { Text = "Freischalten", Width = plain.PreferredSize.Width * 0.9f };
        var hopeless = new Label { Text = "Freischalten", Width = 40, IsCut = true };
        Open(new Canvas { Children = { plain, rich, narrow, hopeless } });
        Frames(1);

        Assert.InRange(rich.PreferredSize.Width - plain.PreferredSize.Width, 20, 45);
        Assert.Equal(plain.Size.Pixels, plain.FittedSize);
        Assert.InRange(narrow.FittedSize, narrow.MinSize, plain.FittedSize - 1);
        Assert.Equal(hopeless.MinSize, hopeless.FittedSize);
    }

    [Fact]
    public void Tabs_show_one_page_and_its_own_tab_can_not_be_pressed()
    {
        Widget first = new(), second = new();
        Open(new Canvas
        {
            Children =
            {
                first,
                second,
                new Tabs { Anchor = Anchor.Center, Width = 600, Items = [new("one", page: first), new("two", page: second)] },
            },
        });
        // Both pages start active; Tabs itself picks the first and switches the other off.
        Assert.Equal((true, false), (first.Active, second.Active));
        Interface.Tap("two");
        Frames(1);
        Assert.Equal((false, true), (first.Active, second.Active));
        Assert.Equal((true, false), (Interface.Find("one")!.CanInteract, Interface.Find("two")!.CanInteract));
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0.25f, 100)]
    [InlineData(3, 400)]
    public void A_picture_is_filled_as_far_as_it_is_told_but_never_beyond_its_place(float filled, int pixels)
    {
        using var host = new HeadlessHost(1920, 1080);
        Open(new Canvas
        {
            Children = { new Image { Anchor = Anchor.Center, Width = 400, Height = 40, Colour = SKColors.Red, Filled = filled } },
        });
        using var picture = SKBitmap.FromImage(host.Look());
        Assert.Equal(pixels, Enumerable.Range(0, 1920).Count(x => picture.GetPixel(x, 540) == SKColors.Red));
    }

    [Fact]
    public void A_handler_added_twice_runs_once_and_an_error_in_one_does_not_stop_the_next()
    {
        var seen = new List<string>();
        void Twice() => seen.Add("twice");
        var button = new Button { Text = "x" };
        button.Click += Twice;
        button.Click += () => throw new InvalidOperationException("broken");
        button.Click += Twice;
        button.Click += () => seen.Add("last");
        Open(new Canvas { Children = { button } });
        Frames(1);
        button.Press();
        button.Press();
        // One pair of entries stands for two presses: a second Press with no frame between them
        // adds nothing.
        Assert.Equal(["twice", "last"], seen);
        Assert.Contains(Lines, l => l.Level == LogLevel.Error && l.Message.Contains("broken"));
    }

    [Fact]
    public void A_widget_that_fails_is_told_once_and_the_others_go_on()
    {
        // Generic so that one method fits both a Fill that returns a float and a ShowWhen that
        // returns a bool.
        static T Fail<T>() => throw new InvalidOperationException("no hero");
        var seen = 0;
        Open(new Canvas
        {
            Children =
            {
                new Bar { Name = "bar", Fill = Fail<float> },
                new Label { Name = "label", ShowWhen = Fail<bool> },
                new Torn { Name = "torn" },
                new Label { Live = () => $"{++seen}" },
            },
        });
        using var host = new HeadlessHost(640, 360);
        // Three steps and two drawings give each broken widget several chances to fail, yet one
        // line apiece is expected. The counting label must have been asked in each step.
        host.Step(3);
        host.Look().Dispose();
        host.Look().Dispose();

        Assert.True(seen >= 3);
        Assert.Equal(["Bar 'Canvas/bar': no hero", "Label 'Canvas/label': no hero", "Torn 'Canvas/torn': no hero"],
            Lines.Select(l => l.Message));
    }

    private sealed class Torn : Widget
    {
        protected override void OnDraw(SKCanvas canvas)
        {
            // The Save is never matched by a Restore, so whoever draws the widgets meets an
            // unbalanced canvas as well as the error.
            canvas.Save();
            throw new InvalidOperationException("no hero");
        }
    }
}
