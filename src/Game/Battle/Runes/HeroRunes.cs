using System.Numerics;

namespace Dunmere;

/// <summary>
/// Gives a figure of the hero all that shows his three runes: a red gleam with swords, a green glow with hearts, and stars.
/// </summary>
public static class HeroRunes
{
    /// <param name="isPortrait">He stands large and still, where one wide aura looks better than a line round each part.</param>
    public static SceneObject WithRunes(this SceneObject figure, bool isPortrait = false)
    {
        var swords = new SceneObject("AttackRune")
        {
            Active = false,
            Children = { Rising("icons/atk", rate: 2.5f, order: -2, variant: 2) },
        };
        var hearts = new SceneObject("HealthRune") { Active = false, Children = { Rising("icons/regen", rate: 2.5f, order: -2) } };
        var stars = new SceneObject("XpRune") { Active = false, Children = { Rising("icons/xp", rate: 3, order: -2, variant: 1) } };
        // Masking takes two layers, which a battle can't spare.
        if (isPortrait) stars.Children.Add(Glitter(figure));
        figure.Children.Add([swords, hearts, stars]);
        HealthRuneGlow glow = isPortrait
            ? new HealthRuneOutlineGroup
            {
                glowSize = 14, pixelsPerUnit = 16, paddingPixels = 8, dirtyUpdateMode = false, sortingOrder = -1,
            }
            : new HealthRuneOutline { glowSize = 14, glowSpread = 0.7f, sortingOrderOffset = -1 };
        (glow.glowColor, glow.noiseIntensity) = (Palette.Hex(0x3DF56B), 0.25f);
        // A narrow gleam: a wide one would look like the flash of a wound.
        figure.Add(new AttackRuneOutline
        {
            fxObject = swords, includeChildren = false, shineIntensity = 0.9f, shineWidth = 0.06f, shineSoftness = 0.05f,
        });
        figure.Add(glow);
        figure.Add(new HealthRuneFxToggle
        {
            fxObject = hearts, useLegacyFxObject = true, vitalIntensity = 0.45f, vitalWidth = 0.08f, vitalSoftness = 0.1f,
        });
        figure.Add(new XpRuneFxToggle { fxObject = stars });
        return figure;
    }

    /// <summary>Sparks that are seen only on the figure itself.</summary>
    private static SceneObject Glitter(SceneObject figure)
    {
        var mask = new ParticleSpriteMask { includeChildren = false };
        figure.Add(mask);
        var glitter = Rising("forge/spark", rate: 5, order: 2);
        var sparks = glitter.Get<Particles>()!;
        (sparks.Material, sparks.Size) = (mask.CreateParticleMaterial(), (0.25f, 0.42f));
        return glitter;
    }

    private static SceneObject Rising(string art, float rate, int order, uint variant = 0) => new("Rising")
    {
        Position = new Vector2(0, 1.3f),
        Components =
        {
            new Particles
            {
                Pictures = [ArtLibrary.Get(art)], Rate = rate, Duration = 0, Order = order, StayInWorld = false,
                Area = new Vector2(order < 0 ? 3.8f : 1.4f, 2), Direction = (82, 98), Speed = (1, 1.8f),
                Life = (1.1f, 1.6f), Size = (0.42f, 0.66f), Variant = variant,
            },
        },
    };
}
