using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The pictures of closed boxes. All are one chest, in its own wood and metal and with its own sign on the lock.</summary>
public static class LootBoxes
{
    private readonly record struct Style(uint Wood, uint Metal, uint Sign, string Emblem, uint Glow = 0);

    private const string
        Keyhole = "M-4 0a5 5 0 1 1 8 0l2 10h-12z",
        Star = "M0 -10L3 -3L10 -2L5 4L6 11L0 7L-6 11L-5 4L-10 -2L-3 -3Z",
        Leaf = "M0 11Q-12 2 0 -11Q12 2 0 11Z",
        Drop = "M0 -11Q10 1 7 6Q0 14 -7 6Q-10 1 0 -11Z",
        Flame = "M-1 -12Q9 -2 7 5Q4 12 0 12Q-7 11 -7 4Q-7 0 -4 -3Q-3 0 -1 1Q-3 -6 -1 -12Z",
        Crown = "M-11 8L-11 -6L-5 0L0 -9L5 0L11 -6L11 8Z",
        Heart = "M0 10Q-12 0 -9 -6Q-5 -11 0 -4Q5 -11 9 -6Q12 0 0 10Z",
        Gem = "M0 -11L9 -4L9 4L0 12L-9 4L-9 -4Z";

    /// <summary>By the level of the box: four plain ones, then the magic ones. The last holds what greed has gathered.</summary>
    private static readonly Sprite[] OfLevel =
    [
        Make("box-0", new(0xB4692F, 0xC6D2F5, 0x2B1547, Keyhole)),
        Make("box-1", new(0xB4692F, 0xFFC233, 0x2B1547, Keyhole)),
        Make("box-2", new(0xC04A4A, 0xFFC233, 0x2B1547, Keyhole)),
        Make("box-3", new(0x3A78D8, 0xFFC233, 0x2B1547, Keyhole)),
        Make("box-4", new(0x8A55E0, 0xFFC233, 0xFFF6C0, Star, 0xD9B6FF)),
        Make("box-5", new(0x4FAE3E, 0xFFE07A, 0x2E8B3C, Leaf, 0xCFFFA0)),
        Make("box-6", new(0x1FA3B8, 0xBFF3FF, 0x2E78F0, Drop, 0xA0F2FF)),
        Make("box-7", new(0x6A2A4E, 0xFF8A2B, 0xFF4A2B, Flame, 0xFFB070)),
        Make("box-8", new(0x4A4FC8, 0xE8ECFF, 0x6A4FE0, Star, 0xC0C8FF)),
        Make("box-9", new(0xF0A21E, 0xFFE48A, 0xB04A12, Crown, 0xFFE48A)),
    ];

    private static readonly Sprite Vintage = Make("box-vintage", new(0xD8688E, 0xFFD9A0, 0xE23B5E, Heart, 0xFFC0D8));
    private static readonly Sprite Crystal = Make("box-crystal", new(0x52C8F0, 0xF2FCFF, 0x2E97F2, Gem, 0xC8FBFF));

    /// <summary>A box of the battles, by its level.</summary>
    public static Sprite PictureOf(int level) => OfLevel[Math.Clamp(level, 0, OfLevel.Length - 1)];

    /// <summary>A box with something for the glamour collection.</summary>
    public static Sprite PictureOf(GlamourChestType type) => type == GlamourChestType.Crystal ? Crystal : Vintage;

    private static Sprite Make(string name, Style style) => new(name, Art.Draw(new SKRect(-56, -56, 56, 56), 8, c => Draw(c, style)));

    private static void Draw(SKCanvas canvas, Style style)
    {
        SKColor wood = Hex(style.Wood), metal = Hex(style.Metal), grain = wood.Dark();
        if (style.Glow != 0)
            canvas.Fill(Shape.Ellipse(0, 0, 62), Fill.Round(0.5f, (0, Hex(style.Glow)), (0.55f, Hex(style.Glow).Fade(0.7f)), (1, Hex(style.Glow).Fade(0))));
        canvas.Form(Shape.Path("M-50 -4H50V36Q50 44 42 44H-42Q-50 44 -50 36z"), wood,
            new() { Line = 7, Shade = new(8, 9), Rim = 3, Details = c => c.Line(Shape.Path("M-60 18H60"), grain, 4) });
        canvas.Form(Shape.Path("M-50 -2V-14Q-48 -44 -20 -44H20Q48 -44 50 -14V-2z"), wood, new()
        {
            Line = 7, Shade = new(9, 9), Rim = 3, LightColour = wood.Lite(0.9f).Mix(SKColors.White, 0.15f),
            Details = c =>
            {
                c.Line(Shape.Path("M-60 -22H60"), grain, 4);
                c.Line(Shape.Path("M-34 -30Q-30 -36 -20 -37H-8"), SKColors.White, 5, 0.7f);
            },
        });
        var band = new FormStyle { Line = 5.5f, Shade = new(4, 5), Rim = 0, Weight = default };
        canvas.Form(Shape.Path("M-41 43V-26Q-36 -40 -24 -44V43z"), metal, band);
        canvas.Form(Shape.Path("M41 43V-26Q36 -40 24 -44V43z"), metal, band);
        canvas.Form(Shape.Rounded(-54, -8, 108, 13, 5), metal, new() { Line = 6, Shade = new(0, 5), Rim = 0, Weight = default });
        canvas.Form(Shape.Path("M-16 -15H16V9Q16 24 0 27Q-16 24 -16 9z"), metal,
            new() { Line = 6.5f, Shade = new(5, 6), Rim = 0, Weight = new Vector2(0, 2), LightColour = metal.Mix(SKColors.White, 0.5f) });
        canvas.At(0, 5, c => c.Fill(Shape.Path(style.Emblem), Hex(style.Sign)));
    }
}
