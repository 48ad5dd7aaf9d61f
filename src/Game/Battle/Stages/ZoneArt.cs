using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Pictures of what can be found on the way, standing on their foot.</summary>
public static class ZoneArt
{
    private static readonly Dictionary<StageZoneKind, Art> Known = [];

    /// <summary>None for areas that are only felt.</summary>
    public static Art? Of(StageZoneKind kind)
    {
        if (Known.TryGetValue(kind, out var art)) return art;
        art = kind switch
        {
            StageZoneKind.Bow => Find("bow", Wood),
            StageZoneKind.Quests => Find("stages", Leather),
            StageZoneKind.Wardrobe => Find("glamour", Hex(0xC98BE8)),
            StageZoneKind.Booster => Find("boost", Gold),
            StageZoneKind.Dungeon => Find("down", Hex(0x8577CC)),
            StageZoneKind.Anvil => Anvil(),
            StageZoneKind.GreedTotem => Totem(),
            StageZoneKind.Grass => StageProps.Scaled(StageProps.Get("moss"), 2.4f),
            _ => null,
        };
        if (art is not null) Known[kind] = art;
        return art;
    }

    /// <summary>A glowing thing that floats over the road.</summary>
    private static Art Find(string icon, SKColor glow) => Art.Draw(new SKRect(-110, -260, 110, 0), c =>
    {
        c.Fill(Shape.Ellipse(0, -140, 104),
            Fill.Round(0.5f, (0, SKColors.White.Fade(0.9f)), (0.45f, glow.Lite().Fade(0.55f)), (1, glow.Fade(0))));
        ArtLibrary.Get("icons/" + icon).Show(c, SKRect.Create(-62, -202, 124, 124));
    });

    private static Art Anvil() => Art.Draw(new SKRect(-100, -120, 100, 6), c =>
    {
        var style = new FormStyle { Line = 7 };
        c.Form(Shape.Rounded(-38, -34, 76, 34, 8), Wood, style);
        c.Form(Shape.Path("M-30 -34L-18 -70H22L34 -34z"), Steel.Dark(0.5f), style);
        c.Form(Shape.Path("M-84 -104Q-50 -104 -40 -108H72V-70H-36Q-76 -74 -84 -104z"), Steel.Dark(0.3f), style);
    });

    private static Art Totem() => Art.Draw(new SKRect(-80, -270, 80, 6), c =>
    {
        var style = new FormStyle { Line = 7 };
        c.Form(Shape.Rounded(-56, -90, 112, 90, 16), Wood, style);
        c.Form(Shape.Rounded(-62, -180, 124, 94, 18), Gold, style);
        c.Form(Shape.Path("M-46 -176Q-50 -256 0 -260Q50 -256 46 -176z"), Wood.Lite(0.5f), style);
        foreach (var x in new[] { -26f, 26 })
        {
            c.Fill(Shape.Ellipse(x, -140, 15), Ink);
            c.Fill(Shape.Ellipse(x, -140, 8), Hex(0xFF6A3A));
        }
        c.Line(Shape.Path("M-28 -108Q0 -94 28 -108"), Ink, 8);
        c.Line(Shape.Path("M-24 -212h48M-30 -46h60"), Ink, 6, 0.6f);
    });
}
