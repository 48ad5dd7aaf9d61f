using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

public sealed partial class WinMenu
{
    private readonly Label _headline = new() { Name = "Headline", Size = new TextSize(92, true, true), Anchor = Anchor.TopCenter, Align = Align.Center, Margin = (0, 150, 0, 0) };
    private readonly Label _title = new() { Name = "StageTitle", Size = TextSize.Title, Anchor = Anchor.TopCenter, Align = Align.Center, Margin = (0, 262, 0, 0) };
    private readonly Image _icon = new() { Name = "StageIcon", Height = 300, Anchor = Anchor.Center, Offset = new Vector2(0, 20) };

    private readonly Rays _rays = new() { Anchor = Anchor.Center, Offset = new Vector2(0, 20) };
    private readonly Button _continue = new("inform_continue") { Name = "WinContinue", Style = ButtonStyle.Go, Size = new TextSize(56, true, true), Width = 420, Height = 116, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 110) };

    protected override SceneObject Layout()
    {
        _continue.Click = BT_Restart;
        return new Widget("Victory") { BlocksInput = true, Children = { new Image { Colour = Shadow.WithAlpha(150), Anchor = Anchor.Stretch }, _rays, _icon, _headline, _title, _continue } };
    }

    /// <summary>The headline jumps in first, then the picture, and last the way on.</summary>
    private void Celebrate()
    {
        _headline.Colour = Hex(0xFFD02A);
        JumpIn(_headline, 0.25f);
        JumpIn(_title, 0.4f);
        JumpIn(_icon, 0.5f);
        JumpIn(_continue, 0.55f);
    }

    private static void JumpIn(Widget widget, float after)
    {
        widget.Scale = Vector2.Zero;
        Tween.Run(widget, 0.32f, t => widget.Scale = new Vector2(t), TweenChannel.Scale).With(Ease.Overshoot).After(after);
    }

    /// <summary>A slowly turning sun.</summary>
    private sealed class Rays : Widget
    {
        private static readonly Art Sun = Art.Draw(new SKRect(-620, -620, 620, 620), c =>
        {
            for (var i = 0; i < 14; i++)
                c.At(0, 0, x => x.Fill(Shape.Path("M0 0L-70 -620H70z"), Engine.Fill.Between(-620, 0, (0, Hex(0xFFE95C).Fade(0)), (1, Hex(0xFFE95C).Fade(0.7f)))), rotation: i * 360 / 14f);
            c.Fill(Shape.Ellipse(0, 0, 250), Engine.Fill.Round(0.5f, (0, Hex(0xFFFCE8)), (0.5f, Hex(0xFFF3A0).Fade(0.75f)), (1, Hex(0xFFE95C).Fade(0))));
        });

        protected override void OnDraw(SKCanvas canvas)
        {
            canvas.Save();
            canvas.RotateDegrees((float)(Clock.RealTime * 9 % 360));
            Sun.Show(canvas);
            canvas.Restore();
        }
    }
}
