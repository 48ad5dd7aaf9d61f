namespace Dunmere;

/// <summary>One part of a champion's pattern: the object of a weapon, from how far he uses it, and for how long.</summary>
public sealed record Trick(string Weapon, float Reach, float Seconds)
{
    /// <summary>How far he jumps away first.</summary>
    public float HopsBack { get; init; }
}

/// <summary>The ways in which enemies think, to be put together with any body and weapon.</summary>
public static class Minds
{
    /// <summary>Waits until he sees the hero, comes, and fights from a distance that his weapon can reach.</summary>
    public static Brain Fighter(float sight, float reach) => new()
    {
        States =
        {
            new BrainState("Wait") { Changes = { { new TargetLine { Distance = sight, SeesBehind = true }, "Come" } } },
            new BrainState("Come")
            {
                Actions = { new Chase { Distance = reach * 0.85f } },
                Changes = { { new TargetLine { Distance = reach, SeesBehind = true }, "Fight" } },
            },
            new BrainState("Fight")
            {
                Actions = { new UseWeapon() },
                Changes =
                {
                    { new AttacksNow(), "Fight" },
                    { new TargetLine { Distance = reach + 0.5f, SeesBehind = true }, null, "Come" },
                },
            },
        },
    };

    /// <summary>Goes through his tricks in turn, always in the same order, so that a player can learn what comes next.</summary>
    public static Brain Champion(float sight, params Trick[] tricks)
    {
        var brain = new Brain
        {
            States = { new BrainState("Wait") { Changes = { { new TargetLine { Distance = sight, SeesBehind = true }, Opening(0) } } } },
        };
        foreach (var (i, trick) in tricks.Index())
        {
            if (trick.HopsBack > 0)
                brain.States.Add(new BrainState($"Hop {i}")
                {
                    Actions = { new HopBack(trick.HopsBack) },
                    Changes = { { new StateTime(HopBack.Seconds / 2), $"Come {i}" } },
                });
            brain.States.Add(new BrainState($"Come {i}")
            {
                Actions = { new Chase { Distance = trick.Reach * 0.85f } },
                Changes = { { new TargetLine { Distance = trick.Reach, SeesBehind = true }, $"Use {i}" } },
            });
            brain.States.Add(new BrainState($"Use {i}")
            {
                Actions = { new Wield(trick.Weapon) },
                Changes = { { new AttacksNow(), $"Use {i}" }, { new StateTime(trick.Seconds), Opening((i + 1) % tricks.Length) } },
            });
        }
        return brain;

        string Opening(int i) => tricks[i].HopsBack > 0 ? $"Hop {i}" : $"Come {i}";
    }

    /// <summary>Stays where he is and shoots as soon as he sees the hero.</summary>
    public static Brain Shooter(float sight) => new()
    {
        States =
        {
            new BrainState("Wait")
            {
                Actions = { new LookAtPlayer() },
                Changes = { { new TargetLine { Distance = sight, SeesBehind = true }, "Shoot" } },
            },
            new BrainState("Shoot")
            {
                Actions = { new LookAtPlayer(), new UseWeapon() },
                Changes = { { new TargetLine { Distance = sight + 1, SeesBehind = true }, null, "Wait" } },
            },
        },
    };
}
