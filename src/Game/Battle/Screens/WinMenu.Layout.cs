/*
 * Builds the victory screen, fills it with the stage and its gains, and lets its pieces jump in
 * one after another. Layout puts the widgets together and must have run before the other steps,
 * which work on the same fields. Show starts Enter, which waits for the reunion to end and then
 * calls Celebrate; ManualUpdate fills in the content through Present and ShowGains. The gains are
 * dealt from both paths, so the cards get their entrance whether the numbers come before the
 * celebration or after it.
 */
using System.Collections;
using System.Numerics;
using vendrel.localization;

namespace Dunmere;

// What it looks like: the hero cheers, the master of the stage is struck off, and below lies what the battle has brought.
public sealed partial class WinMenu
{
    private readonly Celebration _feast = new() { SunHeight = 50 };
    private readonly Banner _banner = Headline();
    private readonly Label _title = new()
    {
        Name = "StageTitle", Size = TextSize.Title, Anchor = Anchor.TopCenter, Margin = (0, 216, 0, 0),
    };
    private readonly CharacterRig _hero = new("hero");
    private readonly Card _foe = new("StageIcon")
    {
        Width = 250, Height = 280, HasFoot = false, IgnoresInput = true, Colours = Palette.Common, Rotation = -7,
        Image = { Colour = Palette.QuietText },
    };
    private readonly Ribbon _beaten = new()
    {
        Width = 330, Height = 62, Rotation = 12, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, -14),
        Label = { Name = "Beaten", Size = new TextSize(32, true, true) },
    };
    private readonly CharacterRig _girl = new("princess");
    private readonly Image _heart = new(ArtLibrary.Sprite("citadel/heart"))
    {
        Height = 96, Anchor = Anchor.TopLeft, Margin = (-74, 20, 0, 0),
    };
    private readonly Label _freed = new("win_princess")
    {
        Name = "Freed", Size = new TextSize(50, true, true), Colour = Palette.Hex(0xFFB8D4),
        Anchor = Anchor.TopCenter, Margin = (0, 258, 0, 0),
    };
    private readonly Row _gains = new("Gains") { Gap = 20, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 196) };
    private readonly Button _continue = new("inform_continue")
    {
        Name = "WinContinue", Style = ButtonStyle.Go, Size = new TextSize(56, true, true), Width = 440, Height = 116,
        Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 48),
    };
    /// <summary>
    /// Empty until Layout has run. Place, zoom and jumps go through these figures, the animations
    /// through the rigs inside them.
    /// </summary>
    private Figure _winner = null!, _princess = null!;
    private Widget _screen = null!;

    protected override SceneObject Layout()
    {
        // Set here because a field initialiser cannot refer to a method of the instance.
        _continue.Click = BT_Restart;
        // As a child of the card, the ribbon goes away with it when the stage has no picture.
        _foe.Children.Add(_beaten);
        _winner = new Figure(new SceneObject("Winner") { Components = { _hero } }) { Width = 340, Height = 380 };
        _princess = new Figure(new SceneObject("Princess") { Components = { _girl } })
        {
            Name = "Princess", Width = 200, Height = 380, Margin = (-70, 0, 20, 0), Children = { _heart },
        };
        return _screen = new Widget("Victory")
        {
            BlocksInput = true,
            Children =
            {
                _feast,
                new Row("Fighters")
                {
                    Gap = 40, Anchor = Anchor.Center, Offset = new Vector2(0, -48), Children = { _winner, _princess, _foe },
                },
                _banner,
                _title,
                _freed,
                _gains,
                _continue,
                PromoViews.Icon(),
            },
        };
    }

    /// <summary>The end of the story is not covered: the screen is there, and comes to be seen after it.</summary>
    private IEnumerator Enter()
    {
        // The loop's first part hides the screen before the first wait; if no reunion is playing,
        // it shows it and the loop is passed over.
        for (_screen.Active = !Reunion.IsPlaying; Reunion.IsPlaying;) yield return null;
        _screen.Active = true;
        Celebrate();
        yield return MusicAddressableRuntime.EndSilence();
    }

    /// <summary>
    /// The delays set the order: banner at 0.1, title at 0.2, winner at 0.25, and the button at
    /// 0.5. Widgets that Present has switched off are scaled too, but stay off.
    /// </summary>
    private void Celebrate()
    {
        _hero.ManualUpdate();
        _hero.Animator.Play("Cheer");
        _feast.Begin();
        JumpIn(_banner, 0.1f);
        JumpIn(_title, 0.2f);
        JumpIn(_winner, 0.25f);
        _girl.Animator.Play("love");
        JumpIn(_princess, 0.35f);
        JumpIn(_foe, 0.4f);
        // Breathing is chained behind the jump, so that the two do not work on the heart at once.
        JumpIn(_heart, 0.7f).Then(() => _heart.Breathe());
        JumpIn(_freed, 0.3f);
        JumpIn(_continue, 0.5f).Then(() => _continue.Breathe());
        DealGains();
    }

    /// <param name="row">In the table of the stages; row 0 has no picture.</param>
    /// <param name="isEnding">The princess has been freed.</param>
    private void Present(string headline, int row, bool isEnding)
    {
        _princess.Active = _freed.Active = isEnding;
        // Two need room below a line more, whatever he wears on his head.
        _winner.Zoom = _princess.Zoom = isEnding ? 0.92f : 1.08f;
        // Without data, or with a row outside the table, the stage is null: the title is left
        // empty and the card of the beaten master is hidden.
        var stage = DataManager.instance?.levels.ElementAtOrDefault(row);
        _banner.Label.Text = Localization.Get(headline);
        _title.Text = stage is { ID_levelText.Length: > 0 } ? Localization.Get(stage.ID_levelText) : "";
        _foe.Picture = stage?.icon;
        _beaten.Label.Key = StageFiles.MasterOf(row)?.NameKey ?? "win_beaten";
        _foe.Active = _foe.Picture is not null;
    }

    /// <summary>
    /// Replaces the cards of the last victory. Only amounts above 0 get one: 12 kills, 0 experience
    /// and 80 coins make two cards.
    /// </summary>
    private void ShowGains(params (string Icon, int Amount)[] gains)
    {
        // Walks over a copy, so that the list may change while the old cards are destroyed.
        foreach (var old in _gains.Children.ToArray()) old.Destroy();
        foreach (var (icon, amount) in gains.Where(gain => gain.Amount > 0))
            _gains.Children.Add(new Card("Gain " + icon)
            {
                Width = 156, Height = 180, IgnoresInput = true, Picture = Icons.Get(icon),
                Text = DunmereTextFormat.FormatWholeNumber(amount),
            });
        DealGains();
    }

    /// <summary>
    /// The delay grows before it is used: the first card starts at 0.55, the second at 0.65, a
    /// fourth at 0.85, after the button has begun.
    /// </summary>
    private void DealGains()
    {
        var after = 0.45f;
        foreach (var card in _gains.Children.OfType<Card>()) JumpIn(card, after += 0.1f);
    }

    /// <summary>
    /// Static, so that the field initialiser of the banner may call it; each call makes a new
    /// banner.
    /// </summary>
    internal static Banner Headline() => new()
    {
        Anchor = Anchor.TopCenter, Width = 720, Height = 136, Margin = (0, 62, 0, 0),
        Label = { Name = "Headline", Size = new TextSize(92, true, true), Colour = Palette.Hex(0xFFE95C) },
    };

    /// <summary>
    /// The scale drops to zero at once and not when the delay is over, or the widget would stand
    /// there in full size before its jump. With a delay of 0.1 and a length of 0.3 it is in place
    /// at 0.4. The tween is returned so that a caller can chain what comes next.
    /// </summary>
    internal static Tween JumpIn(Widget widget, float after)
    {
        widget.Scale = Vector2.Zero;
        return Tween.Run(widget, 0.3f, t => widget.Scale = new Vector2(t), TweenChannel.Scale).With(Ease.Overshoot).After(after);
    }
}
