/*
 * Checks how the battle speed drives the clock and the physics step, and how a change of screen
 * shape is announced. Speed and step must move together, since the step is 0.02 seconds times the
 * speed.
 */
namespace Dunmere.Tests;

public sealed class SpeedTests : EconomyTest
{
    [Theory]
    [InlineData(0, 4, 0.1)]
    [InlineData(10, 4, 4)]
    [InlineData(10, 0, 4)]
    [InlineData(2.5, 4, 2.5)]
    public void Physics_steps_grow_with_the_speed(float asked, float cap, float speed)
    {
        Economy.maxTimeSpeed = cap;
        Economy.baseFixedDeltaTime = 0;
        Economy.ApplyTimeSpeed(asked);
        // The speed is held between 0.1 and the cap. A cap of 0 acts as 4, and a base step of 0 as
        // 0.02.
        Assert.Equal((speed, speed), (Economy.timeSpeed, Clock.TimeScale));
        Assert.Equal(0.02f * speed, Clock.PhysicsStep);
    }

    [Fact]
    public void A_fast_battle_slows_down_on_a_weak_device()
    {
        Economy.ApplyTimeSpeed(2);
        Frames(5, 0.1);
        // Five frames of 0.1 seconds cost half a unit of speed; ten more bring it down to 1.
        Assert.Equal(1.5f, Economy.timeSpeed);
        Frames(10, 0.1);
        Assert.Equal(1, Economy.timeSpeed);
        Economy.ApplyTimeSpeed(2);
        Frames(300, 0.01);
        Assert.Equal(2, Economy.timeSpeed);
    }

    [Fact]
    public void A_new_economy_starts_from_the_normal_physics_step()
    {
        Economy.ApplyTimeSpeed(4);
        Start();
        Assert.Equal((1, 0.02f), (Economy.timeSpeed, Clock.PhysicsStep));
    }

    [Fact]
    public void Only_a_change_of_form_is_told()
    {
        var told = new List<bool>();
        DataManager.TabletModeChanged += told.Add;
        Screen.Report(2400, 1080);
        _ = Economy;
        foreach (var (width, height) in new[] { (1080, 2400), (2048, 1536), (1536, 2048), (0, 0) })
        {
            Screen.Report(width, height);
            Frames(1);
        }
        // The event is static, so the handler comes off before the assertion can throw.
        DataManager.TabletModeChanged -= told.Add;
        Assert.Equal([true, false], told);
    }
}
