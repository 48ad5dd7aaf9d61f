/*
 * Builds the catalog entries and prefabs that fights show: particle bursts, sounds, floating
 * numbers and health bars. Effects and Audio pair ids with templates or clips, and commands such
 * as those of the duel name these ids, so renaming one means changing its users too. Presentation
 * gives each kind of damage or healing its own look through Number. The private helpers wrap
 * factories in templates, so that a picture is described here but made only when the template is
 * used.
 */
using Dunmere;
using SkiaSharp;

namespace AdDirector;

/// <summary>What the fights need of the catalog: bursts, sounds, numbers and bars, made of the game's own art.</summary>
internal static class AdFightEffects
{
    public static DunmereAdPrefabEntry[] Effects =>
    [
        Burst("dm.hit", FighterArt.Spark, count: 5, size: 0.7f),
        Burst("dm.hit.alt", FighterArt.Spark, count: 4, size: 0.6f),
        Burst("dm.leech", FighterArt.Heart, count: 4, size: 0.6f),
        Burst("dm.freeze", FighterArt.Shard, count: 14, size: 0.8f),
        Burst("dm.death", FlareArt.Star, count: 9, size: 0.5f),
        Burst("dm.arrow.impact", FighterArt.Spark, count: 8, size: 0.8f),
        Entry("dm.arrow.shot", Arrow),
        Entry("dm.burn", () => FighterEffects.Fire(new Vector2(2, 3))),
        Entry("dm.invincible", () => FighterEffects.Bubble(new Vector2(1.4f, 3.4f))),
    ];

    /// <summary>
    /// Several ids also stand in Effects, so one id can name both a picture and a sound; dm.hurt is
    /// a sound only.
    /// </summary>
    public static DunmereAdAudioEntry[] Audio =>
    [
        new("dm.hit", Sounds.SwordHit),
        new("dm.hurt", Sounds.Hurt),
        new("dm.death", Sounds.Thud),
        new("dm.arrow.shot", Sounds.ArrowShot),
        new("dm.freeze", Sounds.Freeze),
        new("dm.invincible", Sounds.InvincibleOn),
    ];

    /// <summary>
    /// Numbers that can appear together start at different heights, so that they don't cover each
    /// other: the crit word stands 1.15 units over the crit number, and a shield hit 0.9 over a
    /// plain one.
    /// </summary>
    public static DunmereAdCombatPresentation Presentation() => new()
    {
        floatingTextOffset = new(0, 3.7f),
        floatingTextWarmupCount = 2,
        hitTextPrefab = Number(Plain(Palette.DamageDealt)),
        heroHitTextPrefab = Number(Plain(Palette.DamageTaken)),
        shieldHitTextPrefab = Number(Plain(Palette.ShieldHit), above: 0.9f),
        burnTextPrefab = Number(Plain(Palette.Lava)),
        healTextPrefab = Number(Plain(Palette.Healed)),
        leechTextPrefab = Number(Plain(Palette.Healed), above: 1),
        critDamageTextPrefab = Number(TextLook.Crit with { Size = new TextSize(104, true) }),
        critTextPrefab = Number(TextLook.Crit with { Size = new TextSize(68, true) }, above: 1.15f),
    };

    public static SceneObject Picture(Art art, int order = 0) =>
        new() { Components = { new SpriteRenderer(new Sprite("Picture", art)) { Order = order } } };

    /// <param name="above">Its height over his feet, in units.</param>
    /// <param name="width">In pixels of the reference picture.</param>
    public static SceneObject HealthBar(float above, float width, SKColor colour)
    {
        // The position is in units, the sizes of the fills in pixels. The shield strip hangs 0.3
        // units below the health and is 24 pixels narrower.
        return new SceneObject("HealthBar")
        {
            Position = new(0, above),
            Components = { new DunmereAdActorHealthBar { delayedFollowSpeed = 0.8f } },
            Children =
            {
                Fills(new(width, 22), colour, order: -10),
                new SceneObject("Shield")
                {
                    Position = new(0, -0.3f),
                    Children = { Fills(new(width - 24, 12), Palette.Shield, order: -20) },
                },
            },
        };

        // Each layer takes the next order, from the outline at the back to the colour in front.
        // Health starts at -10 and ends at -7, the shield runs from -20 to -17, so the two sets
        // never mix. A new layer must keep within that gap of ten.
        static SceneObject[] Fills(SKSize size, SKColor colour, int order) =>
        [
            Fill("Outline", size + new SKSize(10, 10), Palette.Ink, order),
            Fill("Back", size, Palette.BarBack, order + 1),
            Fill("Delayed", size, SKColors.White, order + 2),
            Fill("Foreground", size, colour, order + 3),
        ];

        static SceneObject Fill(string name, SKSize size, SKColor colour, int order) =>
            new(name) { Components = { new AdWorldFill { Size = size, Colour = colour, Order = order } } };
    }

    private static DunmereAdPrefabEntry Entry(string id, Func<SceneObject> create) => new(id, new Template(id, create));

    /// <summary>
    /// The size is the upper limit, and the smallest piece has 0.6 of it: dm.freeze at 0.8 gives
    /// shards from 0.48 to 0.8. All pieces leave within 0.05 seconds, then gravity pulls them down.
    /// </summary>
    private static DunmereAdPrefabEntry Burst(string id, Art picture, int count, float size) => Entry(id, () => new SceneObject
    {
        Components =
        {
            new Particles
            {
                Pictures = [picture], Burst = count, Duration = 0.05f, Layer = Layers.Foreground, Life = (0.25f, 0.45f), Speed = (5, 10),
                Size = (size * 0.6f, size), Growth = 0.3f, Spin = (-300, 300), Gravity = new(0, -12),
            },
        },
    });

    /// <summary>It starts from the archer's feet, and flies for as long as a scripted shot takes.</summary>
    private static SceneObject Arrow() => new()
    {
        Children =
        {
            new SceneObject
            {
                Position = new(0.6f, 1.9f),
                Components =
                {
                    new Particles
                    {
                        // Life times speed is the range: 0.3 * 18 = 5.4 units. With the start at
                        // 0.6 it ends 6 units from the archer, just past the foe of a duel, who
                        // stands 5.9 away. Change the speed, the life and that distance together.
                        Pictures = [FighterArt.Arrow], Burst = 1, Duration = 0.05f, Layer = Layers.Foreground, Life = 0.3f, Speed = 18,
                        Direction = 0, Size = 1,
                    },
                },
            },
        },
    };

    private static TextLook Plain(SKColor colour) => new() { Size = new TextSize(76, true), Colour = colour };

    /// <summary>
    /// The number pops from half size to 1.3, settles at 1, and keeps its full opacity until key
    /// 0.65 of the curve before it fades.
    /// </summary>
    private static Template Number(TextLook look, float above = 0) => new("Number", () => new SceneObject
    {
        Components =
        {
            new AdWorldLabel(look),
            new DunmereAdFloatingCombatText
            {
                startOffset = new(0, above), velocity = new(1.6f, 2.2f), lifetime = 0.7f, motionCurve = new((0, 0), (1, 1)),
                scaleCurve = new((0, 0.5f), (0.12f, 1.3f), (0.25f, 1), (1, 0.9f)), alphaCurve = new((0.65f, 1), (1, 0)),
            },
        },
    });
}
