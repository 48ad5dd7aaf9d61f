/*
 * Composes a card from a dimmed picture with a padlock over it, a name and a description. The
 * constructor lays out everything and the card keeps no fields of its own: a click on it is passed
 * on to the padlock's Answer. OnDraw paints the inset at the card's full size.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>A booster that is still to be found: a pale picture, what it will do, and a padlock that answers a click.</summary>
public sealed class UnfoundBooster : Pressable
{
    public UnfoundBooster(FeatureUnlockPresentationId feature, string icon, string nameKey, string aboutKey) : base($"{feature} locked")
    {
        // Made before the layout because two places need the same padlock: Click calls its Answer,
        // and the picture's widget holds it as a child.
        var padlock = new Padlock(feature) { Height = 52, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, -4) };
        (Padding, Click) = ((16, 12), padlock.Answer);
        Children.Add(new Column
        {
            Gap = 8, Pack = Align.Center, Anchor = Anchor.Stretch,
            Children =
            {
                new Widget
                {
                    Width = 136, Height = 136,
                    Children = { new Image(Icons.Get(icon)) { Height = 136, Opacity = 0.6f }, padlock },
                },
                new Label(nameKey) { Size = new TextSize(30, IsOutlined: true), Wraps = true, Align = Align.Center },
                new Label(aboutKey) { Size = 24, Colour = Palette.QuietText, Wraps = true, Align = Align.Center, Height = 64 },
            },
        });
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Inset(canvas, SKRect.Create(RectSize), 24);
}
