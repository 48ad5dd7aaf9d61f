/*
 * Plays one advertisement for TestAdNetwork, which sets Rewarded and Closed and turns them into
 * reports. The constructor builds the page and starts a tween that drives Count from 0 to 1; at
 * its end RunOut unlocks the close button and, for an ad with a reward, invokes Rewarded. Close,
 * by button or Escape key, destroys the canvas and invokes Closed. Whether a reward was passed
 * decides the length, the texts and whether the button works from the start.
 */
using vendrel.localization;

namespace Dunmere.StandIns;

/// <summary>
/// An advertisement over the whole window, on real time. One with a reward may be left at once, one without after its wait.
/// </summary>
public sealed class TestAd : Canvas
{
    public const string CloseButton = "CloseAd";

    private const float RewardedSeconds = 5, InterstitialSeconds = 2, PageWidth = 1080;

    /// <summary>Over the cover, behind which an interstitial may be asked for.</summary>
    private const int OverEverything = 3000;

    private readonly Label _status = new() { Name = "AdStatus", Size = new(32, IsOutlined: true), Anchor = Anchor.Center };
    private readonly Bar _bar = new() { Width = PageWidth, Height = 52, Colour = Palette.Watch.Face };
    private readonly Button _close;
    private readonly bool _hasReward;
    /// <summary>
    /// Holds the number now on the label. It starts at 0, so the first Count, with 5 or 2 seconds
    /// left, differs from it and writes the text.
    /// </summary>
    private int _secondsShown;

    /// <param name="reward">None for an interstitial.</param>
    internal TestAd(TestProduct product, string placement, string? reward) : base(nameof(TestAd))
    {
        (Order, KeepsSafeArea, BlocksInput, IsOpaque) = (OverEverything, false, true, true);
        // Must come before the button and the first Count, which both read it. An empty text still
        // counts as a reward; the network passes one when it knows of no pending reward.
        _hasReward = reward is not null;
        _close = new Button
        {
            Name = CloseButton, Icon = Icons.Get("close"), Style = ButtonStyle.Danger, Width = 76, Height = 76, Click = Close,
            Anchor = Anchor.TopRight, Margin = (0, -110, -70, 0), Interactable = _hasReward,
        };
        _bar.Children.Add(_status);
        var panel = new BannerPanel
        {
            Title = "test_ad_title", BannerColours = Palette.Watch, Anchor = Anchor.Center, Margin = (0, 40, 0, 0),
            Children = { Page(product, placement, reward), _close },
        };
        Children.Add([new Sunburst(), panel]);
        panel.PopIn();
        panel.Unfurl();
        var seconds = _hasReward ? RewardedSeconds : InterstitialSeconds;
        Count(0, seconds);
        // Linear, because Count takes the progress for a share of real seconds; another easing
        // would make some numbers stand longer than others.
        Tween.Run(this, seconds, way => Count(way, seconds)).With(Ease.Linear).Then(RunOut);
    }

    public Action? Rewarded { get; init; }
    public Action? Closed { get; init; }

    /// <summary>The countdown has reached 0.</summary>
    public bool IsOver { get; private set; }

    protected override void OnRefresh()
    {
        // The key obeys the same lock as the button, so an interstitial cannot be left by Escape
        // during its wait.
        if (Input.WentDown(Key.Escape) && _close.Interactable) Close();
    }

    private Column Page(TestProduct product, string placement, string? reward) => new()
    {
        Gap = 18,
        Children =
        {
            new Showcase(Icons.Get(product.Icon)) { Width = PageWidth, Height = 400 }.WithMonster(product.Seller, 0.78f).WithHero(),
            new Label($"test_ad_{product.Name}")
            {
                Size = new(60, IsOutlined: true), Colour = Palette.Gold, Width = PageWidth, Align = Align.Center,
            },
            new Label($"test_ad_{product.Name}_slogan") { Size = 34, Width = PageWidth, Align = Align.Center, Margin = (0, -14, 0, 10) },
            _bar,
            new Row
            {
                Gap = 48, Pack = Align.Center,
                Children =
                {
                    Fact("test_ad_placement", placement),
                    reward is null ? null : Fact("test_ad_reward", reward),
                },
            },
        },
    };

    private static Label Fact(string key, string value) =>
        new() { Text = Localization.Get(key).Replace("#", value), Size = 26, Colour = Palette.QuietText };

    /// <summary>
    /// Turns progress into whole seconds, rounded up: with 5 seconds, a way of 0.5 leaves 2.5 and
    /// shows 3, and 0 appears only at the very end. The text is looked up and set only when that
    /// number changes, though the bar moves on each call.
    /// </summary>
    private void Count(float way, float seconds)
    {
        _bar.Value = way;
        var left = (int)MathF.Ceiling((1 - way) * seconds);
        if (left == _secondsShown) return;
        _secondsShown = left;
        _status.Text = Localization.Get(_hasReward ? "test_ad_reward_in" : "test_ad_close_in").Replace("#", Texts.WriteNumber(left));
    }

    private void RunOut()
    {
        // An ad with a reward may have been closed before its time; if the tween still ends after
        // that, nothing is earned.
        if (!Active) return;
        IsOver = true;
        _status.Key = _hasReward ? "test_ad_earned" : "test_ad_over";
        _bar.Colour = Palette.HeroHealth;
        _bar.Punch(1.04f, 0.25f);
        (_close.Interactable, _close.Style) = (true, ButtonStyle.Pay);
        _close.Breathe(1.12f, 0.9f);
        if (_hasReward) Rewarded?.Invoke();
    }

    private void Close()
    {
        // Active doubles as the mark that the ad is still open, so a second call, say by key and
        // button together, does not invoke Closed again.
        if (!Active) return;
        Active = false;
        Destroy();
        Closed?.Invoke();
    }
}
