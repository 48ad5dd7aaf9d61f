namespace Dunmere;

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
                Changes = { { new AttacksNow(), "Fight" }, { new TargetLine { Distance = reach + 0.5f, SeesBehind = true }, null, "Come" } },
            },
        },
    };

    /// <summary>Stays where he is and shoots as soon as he sees the hero.</summary>
    public static Brain Shooter(float sight) => new()
    {
        States =
        {
            new BrainState("Wait") { Actions = { new LookAtPlayer() }, Changes = { { new TargetLine { Distance = sight, SeesBehind = true }, "Shoot" } } },
            new BrainState("Shoot")
            {
                Actions = { new LookAtPlayer(), new UseWeapon() },
                Changes = { { new TargetLine { Distance = sight + 1, SeesBehind = true }, null, "Wait" } },
            },
        },
    };
}
