using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The place of a booster on the battle screen: a dashed ring that could be filled, or its glowing picture.</summary>
public sealed class BoosterLamp : Widget
{
    private const float Radius = 44;

    private static readonly Art Empty = Round(c =>
    {
        c.Fill(Shape.Ellipse(0, 0, Radius + 4), Ink, 0.55f);
        c.Fill(Shape.Ellipse(0, 0, Radius), Hex(0x34246F), 0.62f);
        using var dashes = SKPathEffect.CreateDash([11, 9], 0);
        c.Line(Shape.Ellipse(0, 0, Radius - 9), Hex(0xC9BCF5), 4, 0.75f, dashes);
        c.Line(Shape.Path("M-12 0h24M0 -12v24"), Hex(0xE6DEFF), 7, 0.85f);
    });

    private static readonly Art Glow = Round(c => c.Fill(Shape.Ellipse(0, 0, 78), Fill.Round(0.5f, (0, Hex(0xFFFCE8)), (0.6f, Hex(0xFFF8D8).Fade(0.85f)), (1, Hex(0xFFFCE8).Fade(0)))));

    private static readonly Art Lit = Round(c =>
    {
        c.Fill(Shape.Ellipse(0, 0, Radius + 15), Ink);
        c.Line(Shape.Ellipse(0, 0, Radius + 9), Hex(0xFFF3A0), 6);
        c.Fill(Shape.Ellipse(0, 0, Radius + 2), Ink);
        c.Fill(Shape.Ellipse(0, 2, Radius - 2), Fire.Lip);
        c.Fill(Shape.Ellipse(0, -2, Radius - 4), Engine.Fill.Down((0, Fire.Face.Lite()), (1, Fire.Face)));
    });

    private readonly Image _icon;

    public BoosterLamp(Sprite icon)
    {
        (Width, Height) = (Radius * 2, Radius * 2);
        _icon = new Image(icon) { Height = 62, Anchor = Anchor.Center, Active = false };
        Children.Add(_icon);
    }

    /// <summary>The booster is in force.</summary>
    public bool IsLit { get => _icon.Active; set => _icon.Active = value; }

    /// <summary>The player knows this booster.</summary>
    public bool IsUnlocked;

    public Sprite? Icon { get => _icon.Sprite; set => _icon.Sprite = value; }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (IsLit)
        {
            Glow.Show(canvas, Radius, Radius);
            Lit.Show(canvas, Radius, Radius);
        }
        else if (IsUnlocked)
        {
            Empty.Show(canvas, Radius, Radius);
        }
    }

    private static Art Round(Action<SKCanvas> draw) => Art.Draw(new SKRect(-80, -80, 80, 80), draw);
}
