/*
 * Drops a hero onto a platform that vanishes, and checks that it still bears him for a while after
 * he lands and then lets him fall to the solid ground below.
 */
namespace Dunmere.Tests.Battle;

public sealed class HellDoorTests : GameTest
{
    [Fact]
    public void The_floor_flickers_and_carries_until_it_is_gone()
    {
        var stage = new Stage
        {
            world = "Lava",
            ground =
            [
                new() { left = -4, right = 4, top = 0 },
                new() { left = -2, right = 2, top = 4, form = GroundForm.Platform, vanishes = true },
            ],
        };
        var hero = new SceneObject("Player")
        {
            Position = new(0, 4.5f),
            Components = { new Collider { Offset = new(0, 1), Size = new(1, 2) }, new Body() },
        };
        Open(StageGroundObjects.Create(stage), hero);

        Until(() => hero.Get<Body>()!.IsGrounded);
        Assert.InRange(hero.Position.Y, 3.99f, 4.01f);
        // The platform's top is at 4, so his feet must stay there for 22 more frames before he
        // drops to 0.
        Frames(22);
        Assert.InRange(hero.Position.Y, 3.99f, 4.01f);
        Until(() => hero.Position.Y < 0.01f);
    }
}
