using System.Numerics;
using SkiaSharp;

namespace Dunmere;

public sealed partial class LoseMenu
{
    private readonly Countdown _count = new() { Anchor = Anchor.TopCenter, Margin = (0, 70, 0, 0) };
    private readonly Button _ads = new("defeat_revive") { Name = "ResurrectAds", Style = ButtonStyle.Watch, Icon = ArtLibrary.Sprite("icons/ad"), Width = 330, Height = 104 };
    private readonly Button _coins = new() { Name = "ResurrectCoins", Style = ButtonStyle.Pay, Icon = ArtLibrary.Sprite("icons/crystal"), Text = "0", Width = 330, Height = 104 };
    private Panel? _panel;
    private Widget? _screen;

    protected override SceneObject Layout()
    {
        _ads.Click = BT_Resurrect;
        _coins.Click = BT_ResurrectCoins;
        return _screen = new Widget("Defeat")
        {
            BlocksInput = true,
            Children =
            {
                new Image { Colour = Palette.Shadow.WithAlpha(190), Anchor = Anchor.Stretch },
                new Pill(ArtLibrary.Sprite("icons/crystal"), () => Logic.Crystals) { Name = "Crystals", Anchor = Anchor.TopRight, Margin = 40 },
                (_panel = new Panel("defeat_title")
                {
                    TitleAlign = Align.Center, Width = 800, Height = 610, Anchor = Anchor.Center,
                    Children =
                    {
                        _count,
                        new Label("defeat_body") { Anchor = Anchor.TopCenter, Margin = (0, 262, 0, 0) },
                        new Row("Ways") { Gap = 24, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 104), Children = { _ads, _coins } },
                        new Button("defeat_leave", BT_Close) { Name = "LeaveDefeat", Style = ButtonStyle.Danger, Height = 72, Anchor = Anchor.BottomCenter },
                    },
                }),
            },
        };
    }

    private void Appear()
    {
        _screen!.Opacity = 0;
        _screen.FadeTo(1, 0.2f);
        _panel!.PopIn();
    }

    private void ShowCount(int seconds) => _count.Set(seconds);

    private void ShowOffers(bool ads, bool crystals, int? price)
    {
        _ads.Active = ads;
        _coins.Active = crystals;
        if (price is not { } amount) return;
        _coins.Text = DunmereTextFormat.FormatWholeNumber(amount);
        _coins.Label.Colour = Logic.Crystals >= amount || DunmereRemoteTuning.instance?.currencyPriceUseBaseColorOnInsufficient is true ? Palette.Text : Palette.DamageTaken;
    }

    /// <summary>A number in a ring that runs out.</summary>
    private sealed class Countdown : Widget
    {
        private const float Radius = 82;

        private static readonly SKPaint Ring = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeWidth = 16, Color = Palette.Progress };

        private static readonly Art Back = Art.Draw(new SKRect(-Radius - 16, -Radius - 16, Radius + 16, Radius + 20), c =>
        {
            c.Fill(Shape.Ellipse(0, 2, Radius + 14), Palette.Ink);
            c.Fill(Shape.Ellipse(0, 0, Radius + 9), Palette.Inset);
            c.Fill(Shape.Ellipse(0, 0, Radius - 12), Palette.Panel);
        });

        private readonly Label _number = new() { Size = new TextSize(92, true), Anchor = Anchor.Center };
        private int _left;
        private double _since;

        public Countdown()
        {
            (Width, Height) = (2 * Radius, 2 * Radius);
            Children.Add(_number);
        }

        public void Set(int seconds)
        {
            if (_left != seconds) _number.Punch(1.25f, 0.2f);
            (_left, _since) = (seconds, Clock.RealTime);
            _number.Text = DunmereTextFormat.FormatInteger(seconds);
        }

        protected override void OnDraw(SKCanvas canvas)
        {
            Back.Show(canvas, Radius, Radius);
            var left = Math.Max(0, _left - MathF.Min(1, (float)(Clock.RealTime - _since))) / Seconds;
            canvas.DrawArc(SKRect.Create(2, 2, 2 * Radius - 4, 2 * Radius - 4), -90, 360 * left, false, Ring);
        }
    }
}
