/*
 * Plays small motions on an Animator in an open scene and steps frames of 0.02 seconds to see
 * which motion runs, when its operations are called and what may replace it.
 */
namespace Engine.Tests;

public class AnimatorTests : EngineTest
{
    /// <summary>
    /// The motion passed first is the one the tests expect at rest. Its operations write to Seen,
    /// which shows their order and number.
    /// </summary>
    private Animator Opened(params Motion[] motions)
    {
        var animator = new Animator
        {
            Motions = motions,
            Operations = { ["Begin"] = () => Seen.Add("begun"), ["Open"] = () => Seen.Add("opened") },
        };
        Open(new SceneObject("o") { Components = { animator } });
        return animator;
    }

    [Fact]
    public void A_trigger_plays_once_calls_its_operations_and_returns_to_rest()
    {
        var animator = Opened(new Motion("Idle", 1) { Loops = true },
            new Motion("Collected", 0.1f) { Calls = [(0, "Begin"), (0.05f, "Open")], Apply = (o, t) => o.Rotation = t });

        // A trigger without a motion is passed over without an error.
        animator.SetTrigger("Unknown");
        animator.SetTrigger("Collected");
        Frames(1);
        Assert.Equal("Collected", animator.Playing?.Name);
        Frames(5);

        Assert.Equal("Idle", animator.Playing?.Name);
        Assert.Equal(["begun", "opened"], Seen);
        // Apply gets the share of the motion that has passed, not seconds: six frames make 0.12 of
        // 0.1 seconds, yet the last value is exactly 1.
        Assert.Equal(1, animator.Object.Rotation);
    }

    [Fact]
    public void A_flag_replaces_the_resting_motion()
    {
        var animator = Opened(new Motion("closed", 1) { Stays = true }, new Motion("open", 0.1f) { Stays = true });
        animator.SetBool("open", true);
        Frames(20);
        Assert.Equal("open", animator.Playing?.Name);
        animator.SetBool("open", false);
        // The change back shows at once, without a frame in between.
        Assert.Equal("closed", animator.Playing?.Name);
    }

    [Fact]
    public void A_higher_rank_is_not_interrupted_and_speed_0_and_a_hold_stand_still()
    {
        var animator = Opened(new Motion("Idle", 1) { Loops = true }, new Motion("Hurt", 0.2f), new Motion("Death", 0.2f)
        {
            Rank = 1, Stays = true,
        });
        animator.Play("Death");
        Assert.False(animator.Play("Hurt"));
        Frames(2);
        var time = animator.Time;

        // Three frames of 0.02 seconds use up the hold, so the standstill that follows is due to
        // the speed of 0 alone.
        animator.Hold(0.06f);
        Frames(3);
        Assert.Equal(time, animator.Time);
        animator.Speed = 0;
        Frames(3);
        Assert.Equal(time, animator.Time);

        animator.Rebind();
        Assert.Equal("Idle", animator.Playing?.Name);
    }
}
