/*
 * Builds the defeat screen and fills in what changes on it. Content puts the countdown, the
 * question, the advice and the ways out into one column. Advise then picks an unused aid to point
 * at, and ShowOffers decides which ways of reviving are seen and how the price looks.
 */
namespace Dunmere;

// What it looks like.
public sealed partial class LoseMenu
{
    private const float ButtonWidth = 420;

    private readonly Countdown _count = new(Seconds) { Margin = (0, 24, 0, 12) };
    private readonly Label _question = new("defeat_body")
    {
        Name = "DefeatText", Size = 34, Width = 620, Wraps = true, Align = Align.Center,
    };
    private readonly Image _unusedIcon = new() { Height = 76 };
    private readonly Label _unusedCount = new() { Size = TextSize.Title };
    private readonly Label _unusedHelp = new() { Name = "Advice", Size = 28, Width = 600, Wraps = true, Colour = Palette.QuietText };
    private readonly Row _unused = new("Unused") { Gap = 14, Align = Align.Center, Pack = Align.Center };
    private readonly Button _ads = new()
    {
        Name = "ResurrectAds", Style = ButtonStyle.Watch, Width = ButtonWidth, Height = 104,
        Label =
        {
            Icons = Icons.Main, Active = true,
            Components = { new DunmereAdActionLabel { ID = "defeat_revive", prefix = "<sprite=0> " } },
        },
    };
    private readonly Label _price = new() { Name = "ResurrectPrice", Size = TextSize.Button };
    /// <summary>
    /// Made in Content, because a field initialiser can't use the instance's _price or
    /// BT_ResurrectCoins. ShowOffers must not run before that.
    /// </summary>
    private Button _crystals = null!;

    protected override Widget Content()
    {
        // Set here for the same reason: the handler belongs to the instance.
        _ads.Click = BT_Resurrect;
        _crystals = new Button
        {
            Name = "ResurrectCoins", Style = ButtonStyle.Pay, Width = ButtonWidth, Height = 104, Click = BT_ResurrectCoins,
            Children =
            {
                new Row
                {
                    Gap = 8, Anchor = Anchor.Center,
                    Children =
                    {
                        new Label("defeat_revive") { Size = TextSize.Button, Margin = (0, 0, 12, 0) },
                        new Image(Icons.Get("crystal")) { Height = 56 },
                        _price,
                    },
                },
            },
        };
        // Added to the frame and not to the column, so it keeps its corner whatever the column
        // holds.
        Frame.Children.Add(new Pill(Icons.Get("crystal"), () => Logic.Crystals)
        {
            Name = "Crystals", Anchor = Anchor.TopRight, Margin = (0, 150, 40, 0),
        });
        _unused.Children.Add([_unusedIcon, _unusedCount, _unusedHelp]);
        return new Column
        {
            Gap = 24,
            Children =
            {
                _count,
                _question,
                _unused,
                new Row("Ways") { Gap = 24, Pack = Align.Center, Children = { _ads, _crystals } },
                new Button("defeat_leave", BT_Close) { Name = "LeaveDefeat", Width = ButtonWidth, Height = 80 },
            },
        };
    }

    /// <summary>What he had left would have helped, and may yet.</summary>
    private void Advise(GameMenu? battle)
    {
        // The first match wins, so only one aid is named: with no ice, 2 domes and 5 arrows, the
        // advice is about the 2 domes. No battle, or nothing left, gives a count of 0 and null for
        // both texts.
        var (count, icon, help) = battle switch
        {
            { countFrozen: > 0 and var ice } => (ice, "freeze", "tutorial_freeze"),
            { countInvincible: > 0 and var domes } => (domes, "invincible", "tutorial_invincible"),
            { countArrow: > 0 and var arrows } => (arrows, "bowshot", "tutorial_arrow"),
            _ => default,
        };
        _unused.Active = count > 0;
        // Leaves before the icon is looked up, as there is no icon name in this case.
        if (count == 0) return;
        (_unusedIcon.Sprite, _unusedHelp.Key) = (Icons.Get(icon), help);
        _unusedCount.Text = $"×{DunmereTextFormat.FormatWholeNumber(count)}";
    }

    /// <param name="price">In crystals; none when they are not offered.</param>
    private void ShowOffers(bool ads, int? price)
    {
        // A comparison with a null price is false, so a price that isn't offered never counts as
        // too high.
        var isShort = Logic.Crystals < price;
        _ads.Active = ads;
        _crystals.Active = price is not null;
        var text = DunmereTextFormat.FormatWholeNumber(price ?? 0);
        // Must come before the new text is set, or the difference would be gone. An unchanged
        // price doesn't renew the button.
        if (_price.Text != text) _crystals.Renew();
        _price.Text = text;
        // A price of 50 with 30 crystals gets the damage colour, unless the tuning flag is true. A
        // missing tuning instance counts as not true. Only the colour changes here; the button
        // stays visible.
        _price.Colour = isShort && DunmereRemoteTuning.instance?.currencyPriceUseBaseColorOnInsufficient is not true
            ? Palette.DamageTaken
            : Palette.Text;
    }
}
