/*
 * Builds a stand-alone scene named Battle out of a backdrop, a moving camera and a row of
 * fighters, with none of the game's own fighting in it. Each fighter is a parent object with one
 * child for each body part. Sway turns the parts and Wander shifts the camera from the clock in
 * each frame, so the picture keeps changing without any input.
 */
using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Dunmere.Benchmarks;

/// <summary>The village with twenty fighters in parts that move all the time, their health bars, dust and an interface.</summary>
internal static class BattleBench
{
    private const int Fighters = 20;
    /// <summary>
    /// The place in this list becomes the sprite's Order within its fighter, so moving a name
    /// changes the layering as well.
    /// </summary>
    private static readonly string[] Parts =
    [
        "cape", "back-arm", "shield", "back-leg-upper", "back-leg-lower", "front-leg-upper", "front-leg-lower", "torso",
        "hair-back", "head", "eyes", "hair", "helmet", "sword", "front-forearm", "front-arm", "pauldron",
    ];

    public static void Define() => Scenes.Define("Battle", scene =>
    {
        var backdrop = VillageBackdrop.Create();
        backdrop.Position = new Vector2(0, VillageScene.Ground);
        scene.Add(backdrop);
        scene.Add(new SceneObject("Camera") { Components = { new Camera(), new Wander() } });
        for (var i = 0; i < Fighters; i++) scene.Add(Fighter(i));
    });

    /// <summary>
    /// The number spreads the row from -11 to 9.9 and fills the health bars from 0.3 to 0.68.
    /// </summary>
    private static SceneObject Fighter(int number)
    {
        var fighter = new SceneObject($"Fighter {number}")
        {
            Position = new Vector2(-11 + number * 1.1f, VillageScene.Ground),
            Scale = new Vector2(0.6f),
            Components =
            {
                new RenderGroup { Order = number },
                new Particles { Pictures = [BackdropProps.Shadow(20)], Rate = 12, Duration = 0, Life = 0.5f },
                new DrawingRenderer((canvas, _) => Kit.Bar(canvas, SKRect.Create(-90, -420, 180, 20), 0.3f + 0.02f * number, Palette.HeroHealth)) { Order = 100 },
            },
        };
        // All parts share one offset, so the sprites themselves must hold where each sits on the
        // body. The phase differs from part to part, which keeps them from turning in step.
        for (var i = 0; i < Parts.Length; i++)
            fighter.Children.Add(new SceneObject(Parts[i])
            {
                Position = new Vector2(-256, 480) / Sprite.PixelsPerUnit,
                Components = { new SpriteRenderer(ArtLibrary.Sprite("hero#" + Parts[i])) { Order = i }, new Sway { Phase = number + i } },
            });
        return fighter;
    }

    private sealed class Sway : Component
    {
        public float Phase;
        protected override void OnFrame() => Object.Rotation = 2 * MathF.Sin((float)Clock.Time * 4 + Phase);
    }

    /// <summary>
    /// Swings between -2 and 2 about once in 6.3 seconds, and overwrites the whole position.
    /// </summary>
    private sealed class Wander : Component
    {
        protected override void OnFrame() => Object.Position = new Vector2(2 * MathF.Sin((float)Clock.Time), 0);
    }
}
