/*
 * Runs small scenes of box colliders through the frame loop and checks where bodies come to rest
 * and which trigger and press calls arrive. A test builds its objects with Ground and Walker,
 * hands them to Open, advances the game with Frames and then reads the objects themselves. Touch
 * and Button append a line for each call to the list they are given, here Seen, so the order of
 * the lines is the order of the calls.
 */
using System.Numerics;

namespace Engine.Tests;

public class PhysicsTests : EngineTest
{
    /// <summary>
    /// Turns edges into a centre and a size and leaves the object's position unset: Ground(4, 0, 5,
    /// 3) gives the offset (4.5, 1.5) and the size (1, 3).
    /// </summary>
    private static SceneObject Ground(float left, float bottom, float right, float top, bool oneWay = false) =>
        new("ground")
        {
            Components =
            {
                new Collider
                {
                    Offset = new((left + right) / 2, (bottom + top) / 2), Size = new(right - left, top - bottom), IsOneWay = oneWay,
                },
            },
        };

    /// <summary>
    /// The offset puts the object's position at the middle of the feet: the box reaches from x -
    /// 0.5 to x + 0.5 and from y to y + 2. Position.Y is therefore the height of the floor it
    /// stands on.
    /// </summary>
    private static SceneObject Walker(float x, float y, float speed = 0) => new("walker")
    {
        Position = new(x, y),
        Components = { new Collider { Offset = new(0, 1), Size = new(1, 2) }, new Body { Velocity = new(speed, 0) } },
    };

    [Fact]
    public void A_body_falls_lands_on_the_ground_and_stops_at_a_wall()
    {
        var walker = Walker(0, 3, speed: 5);
        Open(Ground(-10, -1, 10, 0), Ground(4, 0, 5, 3), walker);

        Frames(100);

        var body = walker.Get<Body>()!;
        Assert.True(body.IsGrounded);
        Assert.Equal(1, body.Wall);
        // The wall begins at x = 4 and half the walker's width is 0.5, hence 3.5.
        Assert.Equal(new Vector2(3.5f, 0), walker.Position);
    }

    [Theory]
    [InlineData(0.005f)]
    [InlineData(0.02f)]
    [InlineData(0.08f)]
    public void A_jump_is_as_high_at_every_speed_of_the_game(float step)
    {
        var walker = Walker(0, 0);
        Open(Ground(-10, -1, 10, 0), walker);
        Clock.PhysicsStep = step;
        Frames(2, step);

        walker.Get<Body>()!.Jump(3);
        var top = 0f;
        // Covers about one second of game time at each step length, 13 frames at 0.08, so that the
        // walker is down again for the last check.
        for (var i = 0; i < 1 / step; i++)
        {
            Frames(1, step);
            top = MathF.Max(top, walker.Position.Y);
        }

        // The height is read only between frames, so a peak within a step is missed. That is why
        // the range reaches further below 3 than above it.
        Assert.InRange(top, 2.85f, 3.01f);
        Assert.Equal(0, walker.Position.Y, 4);
    }

    [Fact]
    public void Low_steps_are_walked_over_without_leaving_the_ground()
    {
        var walker = Walker(-3, 0, speed: 5);
        // The third block lies on the second, so each of the two rises is 0.25 and the highest
        // floor is at 0.5.
        Open(Ground(-10, -1, 20, 0), Ground(0, 0, 2, 0.25f), Ground(0.5f, 0.25f, 1.5f, 0.5f), walker);
        var top = 0f;
        for (var i = 0; i < 60; i++)
        {
            Frames(1);
            top = MathF.Max(top, walker.Position.Y);
            Assert.True(i < 2 || walker.Get<Body>()!.IsGrounded);
        }

        Assert.Equal(0.5f, top, 3);
        Assert.Equal(0, walker.Position.Y, 3);
        Assert.True(walker.Position.X > 2.5f);
    }

    [Fact]
    public void A_thin_floor_carries_from_above_and_lets_through_from_below()
    {
        var walker = Walker(0, 0);
        // The underside is at 2, level with the head of the standing walker, so the jump can reach
        // the top at 2.2 only through the floor.
        Open(Ground(-10, -1, 10, 0), Ground(-2, 2, 2, 2.2f, oneWay: true), walker);
        Frames(2);

        walker.Get<Body>()!.Jump(3);
        Frames(60);

        Assert.Equal(2.2f, walker.Position.Y, 3);
    }

    [Fact]
    public void The_fastest_fall_never_goes_through_the_ground()
    {
        var walker = Walker(0, 300);
        Open(Ground(-10, -0.1f, 10, 0), walker);
        // At this step a body faster than 0.1 / 0.08 = 1.25 units a second moves further in one
        // step than the ground is thick.
        Clock.PhysicsStep = 0.08f;
        Frames(80, 0.08);
        Assert.Equal(0, walker.Position.Y, 3);
    }

    [Fact]
    public void A_throw_covers_its_distance_and_not_more()
    {
        var walker = Walker(0, 0);
        Open(Ground(-10, -1, 10, 0), walker);
        walker.Get<Body>()!.Throw(-0.5f, 0.14f);
        Frames(4);
        // Read while the throw is still going on. The 20 frames after it show that the body stops
        // at its distance instead of sliding on.
        Assert.InRange(walker.Position.X, -0.48f, -0.3f);
        Frames(20);
        Assert.Equal(-0.5f, walker.Position.X, 4);
    }

    [Fact]
    public void A_trigger_tells_both_sides_once_when_something_comes_and_once_when_it_goes()
    {
        var zone = new SceneObject("zone") { Position = new(3, 1), Components = { new Collider { IsTrigger = true }, new Touch(Seen) } };
        var walker = Walker(0, 0, speed: 5);
        walker.Add(new Touch(Seen));
        Open(Ground(-10, -1, 20, 0), zone, walker);

        Frames(100);

        Assert.Equal(["zone meets walker", "walker meets zone", "zone leaves walker", "walker leaves zone"], Seen);
    }

    [Fact]
    public void A_trigger_that_is_switched_off_and_on_again_finds_again_what_stands_in_it()
    {
        var area = new Collider { IsTrigger = true };
        var zone = new SceneObject("zone") { Position = new(0, 1), Components = { area, new Touch(Seen) } };
        Open(Ground(-10, -1, 20, 0), zone, Walker(0, 0));
        Frames(3);
        area.Enabled = false;
        Frames(3);
        area.Enabled = true;
        Frames(3);

        Assert.Equal(["zone meets walker", "zone leaves walker", "zone meets walker"], Seen);
    }

    [Fact]
    public void What_is_fast_and_small_touches_all_on_its_way()
    {
        var arrow = new SceneObject("arrow")
        {
            Position = new(-50, 1),
            Components = { new Collider { IsTrigger = true, IsSwept = true, Size = new(0.2f, 0.1f) }, new Touch(Seen) },
        };
        Open(Ground(-10, -1, 20, 0), Walker(0, 0), Walker(2, 0), arrow);
        Frames(2);
        // Neither the old place nor the new one overlaps a walker, so only the sweep between the
        // two can find them.
        arrow.Position = new(50, 1);
        Frames(1);

        Assert.Equal(2, Seen.Count(s => s == "arrow meets walker"));
    }

    [Fact]
    public void A_press_reaches_all_that_listens_on_the_nearest_object_and_not_the_zone_in_front_of_it()
    {
        var (enemy, farther) = (Walker(0, 0), Walker(0.7f, 0));
        enemy.Add(new Button(Seen, "ice"));
        enemy.Add(new Button(Seen, "note"));
        farther.Add(new Button(Seen, "farther"));
        // The zone covers both presses. At (5, 1) it is the only thing hit, and the press counts
        // as unanswered.
        var zone = new SceneObject("zone") { Components = { new Collider { IsTrigger = true, Size = new(20, 20) }, new Touch(Seen) } };
        Open(Ground(-10, -1, 20, 0), enemy, farther, zone);
        Frames(2);
        // The zone has written down the walkers that it met during the two frames.
        Seen.Clear();

        Assert.False(Physics.Press(new(5, 1)));
        // The point lies in both walkers' boxes, 0.3 from the middle of the enemy and 0.4 from
        // that of the farther one.
        Assert.True(Physics.Press(new(0.3f, 1)));
        Assert.Equal(["ice", "note"], Seen);
    }

    private sealed class Touch(List<string> seen) : Component
    {
        protected override void OnTriggerEnter(Collider other)
        {
            if (other.Object.Name != "ground") seen.Add($"{Object.Name} meets {other.Object.Name}");
        }
        protected override void OnTriggerExit(Collider other)
        {
            if (other.Object.Name != "ground") seen.Add($"{Object.Name} leaves {other.Object.Name}");
        }
    }

    /// <summary>
    /// Writes its own name instead of the object's, so that two buttons on one object can be told
    /// apart.
    /// </summary>
    private sealed class Button(List<string> seen, string name) : Component
    {
        protected override void OnPointerDown() => seen.Add(name);
    }
}
