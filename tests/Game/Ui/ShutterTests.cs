/*
 * Tests the Shutter component on a canvas of its own, without starting the game. The constructor
 * opens that canvas anew for each test, because xUnit creates a new instance every time. Show
 * raises the cover and may run an action, Hide lifts it, and ShowContentLoading adds the sign, the
 * phrases and the retry button. Time passes only through Frames, so the frame counts decide which
 * part of a fade or delay a check falls into.
 */
namespace Dunmere.Tests;

/// <summary>The cover over every change of scene.</summary>
public sealed class ShutterTests : GameTest
{
    private readonly Shutter _shutter = new();
    private readonly Canvas _cover;

    public ShutterTests()
    {
        _cover = new Canvas("Shutter") { BlocksInput = true, Components = { _shutter } };
        Open(_cover);
    }

    [Fact]
    public void A_cover_that_comes_up_for_something_cannot_be_lifted_before()
    {
        _shutter.Show(() => Seen.Add("covered"));
        // This Hide comes before the action has run and must be ignored: 30 frames later the cover
        // is still opaque. Only the Hide after "covered" lifts it.
        _shutter.Hide();
        Frames(30);
        Assert.Equal((1, true), (_cover.Opacity, _cover.Active));
        Assert.Equal(["covered"], Seen);
        _shutter.Hide();
        Frames(30);
        Assert.False(_cover.Active);
    }

    [Fact]
    public void A_cover_that_comes_up_for_nothing_can_be_lifted_at_once()
    {
        _shutter.Show();
        Frames(5);
        _shutter.Hide(delay: 0.03f);
        Frames(40);
        Assert.False(_cover.Active);
    }

    [Fact]
    public void The_cover_fades_in_real_time_and_an_error_after_it_does_no_harm()
    {
        // With game time standing still, the fade can end only if it runs on real time. The
        // action's exception must end up as one logged error and leave Hide working.
        Clock.TimeScale = 0;
        _shutter.Show(() => throw new InvalidOperationException("broken"));
        Frames(30);
        Assert.Single(Errors);
        _shutter.Hide();
        Frames(30);
        Assert.False(_cover.Active);
    }

    [Fact]
    public void A_second_request_to_load_keeps_what_the_first_has_remembered()
    {
        // The first request remembers that input was free and then blocks it. If the second
        // remembered again, it would store the blocked state, and Hide would never free the input.
        _cover.BlocksInput = false;
        _shutter.ShowContentLoading();
        _shutter.ShowContentLoading(() => { });
        Assert.True(_cover.BlocksInput);
        _shutter.Hide(delay: 0.2f);
        // Input is free as soon as Hide is called, although the cover stays opaque through the
        // delay.
        Assert.False(_cover.BlocksInput);
        Frames(9);
        Assert.Equal(1, _cover.Opacity);
        Frames(40);
        Assert.False(_cover.Active);
    }

    [Theory]
    [InlineData(10, 0)]
    [InlineData(20, 1)]
    public void The_sign_that_something_loads_stays_as_long_as_the_cover_and_never_comes_in_a_short_load(int frames, float opacity)
    {
        var sign = (Widget)_cover.FindDeep("Loading")!;
        _shutter.ShowContentLoading();
        Frames(frames);
        _shutter.Hide(delay: 0.2f);
        Frames(15);
        // An inactive sign may still carry an old opacity, so it counts as 0. After 10 frames of
        // loading it has not appeared; after 20 it has, and it stays while the cover waits.
        Assert.Equal(opacity, sign.Active ? sign.Opacity : 0);
        Frames(30);
        Assert.False(sign.Active);
    }

    [Fact]
    public void On_the_web_phrases_take_turns_and_each_load_begins_with_another()
    {
        Platform.IsWeb = true;
        _shutter.ShowContentLoading();
        var phrase = (Label)_cover.FindDeep("Loading detail")!;
        Frames(20);
        Assert.Equal(0, phrase.Opacity);
        Frames(40);
        Assert.Equal(1, phrase.Opacity);
        Assert.Equal("Opening the way to new lands...", phrase.Text);
        Frames(220);
        Assert.Equal("Looking for enemy tracks...", phrase.Text);
        // The first load began with "Opening the way to new lands...". The next must not begin
        // with that phrase again.
        _shutter.ClearContentLoading();
        _shutter.ShowContentLoading();
        Assert.Equal("Looking for enemy tracks...", phrase.Text);
    }

    [Fact]
    public void Another_try_is_asked_for_once()
    {
        _shutter.ShowContentLoading(() => Seen.Add("again"));
        Frames(2);
        Interface.Tap("Retry");
        Frames(2);
        Assert.Equal(["again"], Seen);
        Assert.Throws<InvalidOperationException>(() => Interface.Tap("Retry"));
    }
}
