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
            StageZoneKind.Anvil => Standing("roadside-anvils"),
            StageZoneKind.GreedTotem => Standing("greedy-totem"),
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

    /// <summary>What a perk has put beside the road: the thing that the perk's own icon shows.</summary>
    private static Art Standing(string perk) => Art.Draw(new SKRect(-112, -204, 112, 20), c =>
        ArtLibrary.Get("icons/perks/" + perk).Show(c, new SKRect(-112, -204, 112, 20)));
}
