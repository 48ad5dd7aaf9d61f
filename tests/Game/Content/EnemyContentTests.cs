/*
 * Takes EnemyAddressableRuntime through its exchange of stages: prepare loads a manifest and its
 * templates, activate puts them in use while the old stage is kept, and commit or rollback lets
 * one of the two go. Stages are numbered from 0 in the calls and from 1 in the asset names and
 * messages. Held counts the open handles, so every path can be checked for leaks.
 */
using Entry = Dunmere.EnemyAddressableStageManifest.Entry;

namespace Dunmere.Tests;

/// <summary>The exchange of battle content, seen on the enemies of the campaign.</summary>
public sealed class EnemyContentTests : GameTest
{
    public EnemyContentTests()
    {
        // Two ids share one template, so a loaded stage costs two loads and two handles: its
        // manifest and the template.
        for (var number = 1; number <= 3; number++)
            Define(number, new Entry { id = "Grunt", prefab = "enemy-grunt" }, new Entry { id = "Guard", prefab = "enemy-grunt" });
        Assets.Define("enemy-grunt", () => new Template("Grunt", () => new SceneObject("Grunt")));
    }

    private static void Define(int number, params Entry?[] entries) => Define(number, number, entries);

    /// <summary>
    /// The number in the address and the one declared inside can differ, which the test of mistakes
    /// uses.
    /// </summary>
    private static void Define(int number, int declared, params Entry?[] entries) =>
        Assets.Define($"enemy-stage-{number:00}",
            () => new EnemyAddressableStageManifest { playerFacingStage = declared, entries = entries });

    private static int Held => Enumerable.Range(1, 5).Sum(n => Assets.HandlesOf($"enemy-stage-{n:00}")) + Assets.HandlesOf("enemy-grunt");

    private static void Prepare(int stage) => Run(EnemyAddressableRuntime.PrepareStage(stage));

    /// <summary>
    /// The full exchange in its required order; the tests that need a stage in use begin with it.
    /// </summary>
    private static void Enter(int stage)
    {
        Prepare(stage);
        Assert.True(EnemyAddressableRuntime.ActivatePreparedStage(stage));
        Assert.True(EnemyAddressableRuntime.CommitActivatedStage(stage));
    }

    [Fact]
    public void A_stage_serves_its_enemies_by_exact_id_from_one_load_a_template()
    {
        Assert.False(EnemyAddressableRuntime.TryGetPrefab("Grunt", out _));
        Enter(0);
        Assert.Equal(2, Assets.Loads);
        Assert.True(EnemyAddressableRuntime.TryGetPrefab("Grunt", out var grunt));
        Assert.True(EnemyAddressableRuntime.TryGetPrefab("Guard", out var guard));
        Assert.Same(grunt, guard);
        // Ids are compared with their case, and an empty one finds nothing.
        Assert.False(EnemyAddressableRuntime.TryGetPrefab("grunt", out _));
        Assert.False(EnemyAddressableRuntime.TryGetPrefab("", out _));

        Prepare(0);
        // Still 2: preparing the stage already in use loads nothing.
        Assert.Equal(2, Assets.Loads);
        EnemyAddressableRuntime.ReleaseCurrentStage();
        Assert.Equal(0, Held);
    }

    [Fact]
    public void A_rollback_restores_the_old_stage_and_a_commit_lets_it_go()
    {
        Enter(0);
        Prepare(1);
        Assert.True(EnemyAddressableRuntime.ActivatePreparedStage(1));
        // Activating the same stage again is accepted and changes nothing.
        Assert.True(EnemyAddressableRuntime.ActivatePreparedStage(1));
        Prepare(2);
        // Stage 2 may be prepared while stage 1 awaits its commit, but not activated: there is
        // room for one old stage to return to.
        Assert.False(EnemyAddressableRuntime.ActivatePreparedStage(2));
        Assert.Equal("A previous enemy stage is still awaiting commit or rollback.", EnemyAddressableRuntime.LastError);
        Assert.False(EnemyAddressableRuntime.CommitActivatedStage(0));

        EnemyAddressableRuntime.RollbackActivatedStage(1);
        Assert.Equal(0, EnemyAddressableRuntime.LoadedZeroBasedStage);
        // Works without a new Prepare, because the rollback of stage 1 left the prepared stage 2
        // alone.
        Assert.True(EnemyAddressableRuntime.ActivatePreparedStage(2));
        Assert.True(EnemyAddressableRuntime.CommitActivatedStage(2));
        Assert.Equal(2, EnemyAddressableRuntime.LoadedZeroBasedStage);
        // One manifest and one template, so stages 0 and 1 have both been given back.
        Assert.Equal(2, Held);
    }

    [Fact]
    public void A_rollback_without_activation_only_drops_what_was_prepared()
    {
        Enter(0);
        Prepare(1);
        EnemyAddressableRuntime.RollbackActivatedStage(1);
        Assert.Equal((0, false), (EnemyAddressableRuntime.LoadedZeroBasedStage, EnemyAddressableRuntime.HasPreparedStage));
        Assert.False(EnemyAddressableRuntime.ActivatePreparedStage(2));
        // Index 2 is told as stage 3, and the refusal leaves stage 0 in use with its two handles.
        Assert.Equal("[EnemyAddressables] Stage 3 was not prepared before scene activation.", Assert.Single(Errors));
        Assert.Equal(2, Held);
    }

    [Fact]
    public void Preparing_again_joins_and_another_stage_takes_over()
    {
        var first = Start(EnemyAddressableRuntime.PrepareStage(0));
        var joined = Start(EnemyAddressableRuntime.PrepareStage(0));
        // Both calls wait for the one load of the manifest; the template is not asked for yet.
        Assert.Equal(1, Assets.Loads);
        Prepare(1);
        // The callers that were overtaken must end too, and without an error, or whoever waits for
        // them would hang.
        Assert.True(first.IsDone && joined.IsDone);
        Assert.True(EnemyAddressableRuntime.IsPreparedOrCurrent(1));
        Assert.False(EnemyAddressableRuntime.IsPreparedOrCurrent(0));
        Assert.None(Errors);
        Assert.Equal(2, Held);
    }

    [Fact]
    public void A_preparation_that_is_given_up_half_way_can_start_anew()
    {
        Assets.Fault = _ => AssetFault.Hang;
        // Stopped while the load hangs. The next Prepare must begin a load of its own instead of
        // joining one that nobody drives any more.
        Start(EnemyAddressableRuntime.PrepareStage(0)).Stop();
        Assets.Fault = null;
        Prepare(0);
        Assert.True(EnemyAddressableRuntime.HasPreparedStage);
        Assert.Equal(2, Held);
    }

    /// <summary>
    /// The key chooses the damage in the test below, the message is what must be reported. Entries
    /// are counted from 0, stages from 1.
    /// </summary>
    public static TheoryData<string, string> Mistakes => new()
    {
        { "missing", "Failed to load enemy-stage-05. There is no asset at 'enemy-stage-05'." },
        { "number", "enemy-stage-05 declares stage 4 instead of 5." },
        { "empty id", "enemy-stage-05 contains an invalid entry at index 1." },
        { "twice", "enemy-stage-05 contains duplicate enemy id Grunt." },
        { "template", "Failed to load an enemy prefab for stage 5. There is no asset at 'enemy-ghost'." },
    };

    [Theory]
    [MemberData(nameof(Mistakes))]
    public void A_mistake_in_a_manifest_is_named_and_leaves_nothing_behind(string mistake, string message)
    {
        Entry grunt = new() { id = "Grunt", prefab = "enemy-grunt" };
        // For "missing" no asset is defined at all. For "number" the second entry is null as well,
        // yet the message speaks of the stage: the declared number is checked before the entries.
        if (mistake != "missing")
            Define(5, mistake == "number" ? 4 : 5, grunt, mistake switch
            {
                "empty id" => new Entry { prefab = "enemy-grunt" },
                "twice" => grunt,
                "template" => new Entry { id = "Ghost", prefab = "enemy-ghost" },
                _ => null,
            });
        Prepare(4);
        Assert.Equal(message, EnemyAddressableRuntime.LastError);
        Assert.Equal("[EnemyAddressables] " + message, Assert.Single(Errors));
        Assert.False(EnemyAddressableRuntime.IsPreparedOrCurrent(4));
        // Holds also for "template", where the manifest has been loaded before the failure.
        Assert.Equal(0, Held);
    }
}
