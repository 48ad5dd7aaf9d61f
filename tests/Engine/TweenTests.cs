/*
 * Runs tweens on a panel in an open canvas and checks timing, breaking off and errors. Frames
 * moves the time in steps of 0.02 s; completions write to Seen.
 */
namespace Engine.Tests;

public sealed class TweenTests : EngineTest
{
    private readonly Widget _panel = new();

    public TweenTests() => Open(new Canvas { Children = { _panel } });

    [Fact]
    public void A_fade_waits_for_its_delay_runs_while_the_game_stands_still_and_completes_once()
    {
        Clock.TimeScale = 0;
        _panel.FadeTo(0, 1).After(0.5f).Then(() => Seen.Add("done"));
        Tween.Run(_panel, 0.1f, _ => { }).OnGameTime().Then(() => Seen.Add("on game time"));
        // 24 frames are 0.48 s, just short of the delay. After 50 the fade is half through, and
        // after 100 it is over, while the tween on game time has not moved.
        Frames(24);
        Assert.Equal(1, _panel.Opacity);
        Frames(26);
        Assert.Equal(0.5f, _panel.Opacity, 2);
        Frames(50);
        Assert.Equal(0, _panel.Opacity);
        Assert.Equal(["done"], Seen);
    }

    [Theory]
    [InlineData("cancelled")]
    [InlineData("replaced")]
    [InlineData("destroyed")]
    public void A_fade_that_is_broken_off_never_completes(string how)
    {
        var fade = _panel.FadeTo(0, 1).Then(() => Seen.Add("done"));
        Frames(10);
        switch (how)
        {
            case "cancelled": fade.Cancel(); break;
            case "replaced": _panel.FadeTo(0.9f); break;
            case "destroyed": _panel.Destroy(); break;
        }
        Frames(60);
        Assert.Empty(Seen);
        // After 0.2 s of one second the opacity is near 0.8. Breaking off leaves it there, and the
        // replacing fade ends at 0.9, still in range.
        Assert.InRange(_panel.Opacity, 0.7f, 0.9f);
    }

    [Fact]
    public void An_error_in_a_completion_is_logged_and_harms_no_other()
    {
        _panel.FadeTo(0).Then(() => throw new InvalidOperationException("torn"));
        _panel.ScaleTo(2, 0.25f).Then(() => Seen.Add("done"));
        Frames(20);
        Assert.Equal(["done"], Seen);
        Assert.Contains("torn", Assert.Single(Lines).Message);
    }
}
