using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The place of a booster on the battle screen: its pale picture in a dashed ring, or its glowing one.</summary>
public sealed class BoosterLamp : Widget
{
    private const float Radius = 44;

    private static readonly Art Empty = Round(c =>
    {
        c.Fill(Shape.Ellipse(0, 0, Radius + 4), Ink, 0.55f);
        c.Fill(Shape.Ellipse(0, 0, Radius), Hex(0x34246F), 0.62f);
        using var dashes = SKPathEffect.CreateDash([11, 9], 0);
        c.Line(Shape.Ellipse(0, 0, Radius - 9), Hex(0xC9BCF5), 4, 0.75f, dashes);
    });

    private static readonly Art Glow = Round(c => c.Fill(Shape.Ellipse(0, 0, 78),
        Fill.Round(0.5f, (0, Hex(0xFFFCE8)), (0.6f, Hex(0xFFF8D8).Fade(0.85f)), (1, Hex(0xFFFCE8).Fade(0)))));

    private static readonly Art Lit = Round(c =>
    {
        c.Fill(Shape.Ellipse(0, 0, Radius + 15), Ink);
        c.Line(Shape.Ellipse(0, 0, Radius + 9), Hex(0xFFF3A0), 6);
        c.Fill(Shape.Ellipse(0, 0, Radius + 2), Ink);
        c.Fill(Shape.Ellipse(0, 2, Radius - 2), Fire.Lip);
        c.Fill(Shape.Ellipse(0, -2, Radius - 4), Engine.Fill.Down((0, Fire.Face.Lite()), (1, Fire.Face)));
    });

    private readonly string _booster;
    private readonly Image _icon;

    /// <param name="booster">Its name in the settings, which may give it another picture.</param>
    public BoosterLamp(string booster, string icon) : base("Lamp " + booster)
    {
        (_booster, Width, Height) = (booster, Radius * 2, Radius * 2);
        Children.Add(_icon = new Image(Icons.Get(icon)) { Height = 66, Anchor = Anchor.Center });
    }

    /// <summary>The booster is in force.</summary>
    public bool IsLit { get; private set; }

    /// <summary>A booster that the player does not know yet has no place.</summary>
    public void Show(bool isUnlocked, bool isLit)
    {
        if (isLit && !IsLit)
        {
            if (DataManager.instance?.boosterUIConfig is { } looks && looks.TryGet(_booster, out var look))
                (_icon.Sprite, _icon.Material) = (look.icon ?? _icon.Sprite, look.CreateActiveMaterial());
            this.Punch(1.25f, 0.25f);
        }
        if (!isLit) _icon.Material = null;
        (Active, IsLit, _icon.Opacity) = (isUnlocked || isLit, isLit, isLit ? 1 : 0.45f);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (IsLit) Glow.Show(canvas, Radius, Radius);
        (IsLit ? Lit : Empty).Show(canvas, Radius, Radius);
    }

    private static Art Round(Action<SKCanvas> draw) => Art.Draw(new SKRect(-80, -80, 80, 80), draw);
}
