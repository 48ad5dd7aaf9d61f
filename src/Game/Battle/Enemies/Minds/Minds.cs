namespace Dunmere;

/// <summary>One part of a champion's pattern: the object of a weapon, from how far he uses it, and for how long.</summary>
public sealed record Trick(string Weapon, float Reach, float Seconds)
{
    /// <summary>How far he jumps away first.</summary>
    public float HopsBack { get; init; }

    /// <summary>
    /// Makes it a rage: he gathers himself for all to see, strikes so often in a row, and pants for the rest of the time.
    /// </summary>
    public int Blows { get; init; }
}

/// <summary>The ways in which enemies think, to be put together with any body and weapon.</summary>
public static class Minds
{
    /// <summary>Waits until he sees the hero, comes, and fights from a distance that his weapon can reach.</summary>
    public static Brain Fighter(float sight, float reach) => new()
    {
        States =
        {
            new BrainState("Wait") { Changes = { { Sees(sight), "Come" } } },
            Come("Come", reach, then: "Fight"),
            new BrainState("Fight")
            {
                Actions = { new UseWeapon() },
                Changes = { { new AttacksNow(), "Fight" }, { Sees(reach + 0.5f), null, "Come" } },
            },
        },
    };

    /// <summary>
    /// Goes through his tricks in turn, always in the same order, so that a player can learn what comes next. A trick that
    /// ice has cut short is lost: he goes on with the one after it.
    /// </summary>
    public static Brain Champion(float sight, params Trick[] tricks)
    {
        var turn = new Turn();
        var choose = new BrainState("Choose");
        var brain = new Brain { States = { new BrainState("Wait") { Changes = { { Sees(sight), choose.Name } } }, choose } };
        foreach (var (i, trick) in tricks.Index())
        {
            string hop = $"Hop {i}", come = $"Come {i}", begin = $"Begin {i}", gather = $"Gather {i}", use = $"Use {i}";
            choose.Changes.Add(new IsTurn(turn, i), trick.HopsBack > 0 ? hop : come);
            brain.States.AddRange(
            [
                Timed(hop, new HopBack(trick.HopsBack), HopBack.Seconds, then: come),
                Come(come, trick.Reach, then: begin),
                Timed(begin, new PassTurn(turn, (i + 1) % tricks.Length), 0, then: trick.Blows > 0 ? gather : use),
                Timed(gather, new Gather(), Gather.Seconds, then: use),
                new BrainState(use)
                {
                    Actions = { trick.Blows > 0 ? new Rage(trick.Weapon, trick.Blows) : new Wield(trick.Weapon) },
                    Changes = { { new AttacksNow(), use }, { new WindsUp(), use }, { new StateTime(trick.Seconds), choose.Name } },
                },
            ]);
        }
        return brain;
    }

    /// <summary>Stays where he is and shoots as soon as he sees the hero.</summary>
    public static Brain Shooter(float sight) => new()
    {
        States =
        {
            new BrainState("Wait") { Actions = { new LookAtPlayer() }, Changes = { { Sees(sight), "Shoot" } } },
            new BrainState("Shoot") { Actions = { new LookAtPlayer(), new UseWeapon() }, Changes = { { Sees(sight + 1), null, "Wait" } } },
        },
    };

    /// <summary>Comes, gathers himself for all to see, and ends with his one blow.</summary>
    public static Brain Bomber(float sight, float reach, string weapon) => new()
    {
        States =
        {
            new BrainState("Wait") { Changes = { { Sees(sight), "Come" } } },
            Come("Come", reach, then: "Fuse"),
            Timed("Fuse", new Gather(), Gather.Seconds, then: "Blow"),
            Timed("Blow", new Rage(weapon, blows: 1), 0.2f, then: "End"),
            new BrainState("End") { Actions = { new Perish() } },
        },
    };

    /// <summary>Waits and travels below the ground, fights above it for a while, and goes down again.</summary>
    public static Brain Burrower(float sight, float reach) => new()
    {
        States =
        {
            new BrainState("Wait") { Actions = { new Burrow() }, Changes = { { Sees(sight), "Come" } } },
            new BrainState("Come")
            {
                Actions = { new Burrow(), new Chase { Distance = reach * 0.85f } },
                Changes = { { Sees(reach), "Fight" } },
            },
            Timed("Fight", new UseWeapon(), 1.6f, then: "Hide"),
            Timed("Hide", new Burrow(), 1.1f, then: "Come"),
        },
    };

    /// <summary>Lies still until the hero is almost upon him, bites without a warning, and fights on with his weapon "Lid".</summary>
    public static Brain Lurker()
    {
        var brain = Fighter(sight: 12, reach: 1.9f);
        brain.States.InsertRange(0,
        [
            new BrainState("Sleep") { Actions = { new Hold("Asleep") }, Changes = { { Sees(2.6f), "Snap" } } },
            Timed("Snap", new Rage("Lid", blows: 2), 0.7f, then: "Wait"),
        ]);
        return brain;
    }

    /// <summary>Does he see the hero, also behind him? From then on that is whom he chases.</summary>
    public static TargetLine Sees(float distance) => new() { Distance = distance, SeesBehind = true };

    private static BrainState Come(string name, float reach, string then) =>
        new(name) { Actions = { new Chase { Distance = reach * 0.85f } }, Changes = { { Sees(reach), then } } };

    private static BrainState Timed(string name, BrainAction action, float seconds, string then) =>
        new(name) { Actions = { action }, Changes = { { new StateTime(seconds), then } } };

    /// <summary>The trick that comes next. It is kept outside the brain, which forgets everything in the ice.</summary>
    private sealed class Turn
    {
        public int Next;
    }

    private sealed class IsTurn(Turn turn, int trick) : BrainDecision
    {
        public override bool Decide(Brain brain) => turn.Next == trick;
    }

    private sealed class PassTurn(Turn turn, int next) : BrainAction
    {
        public override void Act(Brain brain) => turn.Next = next;
    }

    private sealed class Hold(string motion) : BrainAction
    {
        public override void Enter(Brain brain) => brain.Character.Animator?.Play(motion);
        public override void Act(Brain brain) { }
        public override void Leave(Brain brain) => brain.Character.Animator?.Release(motion);
    }

    private sealed class Perish : BrainAction
    {
        public override void Act(Brain brain) => brain.Get<Health>()!.Kill();
    }

    private sealed class WindsUp : BrainDecision
    {
        public override bool Decide(Brain brain) => brain.Weapons?.Current?.Readiness is not null;
    }
}
