/*
 * Renders each enemy that has a mind with and without his ice, in two poses and facing both ways,
 * and compares the two pictures pixel by pixel. A pixel of the figure that looks the same in both
 * is not covered.
 */
using SkiaSharp;

namespace Dunmere.Tests.Battle;

public sealed class IceTests : BattleTest
{
    [Theory]
    [InlineData("Ready", 0.4f)]
    [InlineData("Strike", 0.15f)]
    public void Ice_covers_all_of_an_enemy_with_what_he_holds_and_whichever_way_he_looks(string motion, float moment)
    {
        using var host = new HeadlessHost(480, 300);
        Open(new SceneObject("Camera") { Position = new(0, 4), Components = { new Camera { ClearColour = SKColors.Lime, Zoom = 8 } } });
        var alive = EnemyKinds.All.Where(kind => kind.Mind is not null);
        Assert.None(alive.Where(kind => StandsOutside(kind.Create())).Select(kind => $"{kind.Id} stands out of his ice."));

        bool StandsOutside(SceneObject enemy)
        {
            var (model, ice) = (enemy.Find("Model")!, enemy.Find("Ice")!);
            // Only the figure and its ice are moved to a scene object of their own, so nothing
            // else of the enemy gets into the pictures.
            var place = new SceneObject("Place") { Children = { model, ice } };
            Scenes.Active!.Add(place);
            var figure = model.Get<CharacterRig>()!;
            figure.Animator.Play(motion, moment);
            // The pose is held still, so that the ice is the only difference between the two
            // pictures.
            figure.Animator.Speed = 0;
            host.Step();
            var isOutside = false;
            foreach (var side in (int[])[1, -1])
            {
                model.Scale = model.Scale with { X = side };
                var bare = Pixels();
                ice.Active = true;
                // What shows the same colour through the ice as without it is not behind it.
                isOutside |= bare.Zip(Pixels()).Any(pixel => pixel.First != SKColors.Lime && pixel.First == pixel.Second);
                ice.Active = false;
            }
            // The step after this lets the removal take effect before the next enemy is drawn in
            // the same place.
            place.Destroy();
            host.Step();
            return isOutside;
        }

        SKColor[] Pixels()
        {
            using var look = host.Look();
            using var pixels = SKBitmap.FromImage(look);
            return pixels.Pixels;
        }
    }
}
