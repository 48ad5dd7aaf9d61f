/*
 * Describes a flying enemy as data, whose body is its weapon and whose brain switches between
 * hovering and diving.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>Hums above the road and dives through whoever passes below.</summary>
public static class Wasp
{
    public static EnemyKind Kind { get; } = new("wasp")
    {
        Size = new Vector2(1.6f, 1.5f),
        Speed = 3,
        Flies = true,
        Mind = Mind,
        Arms = () => [Arms.Body(new Vector2(1.7f, 1.5f), new BodyAttack { Move = new Dive(seconds: 1.1f), Motion = "Strike" })],
    };

    /// <summary>
    /// Near ignores height, so flying high does not hide the hero. Dives begin within 7.5 and end
    /// beyond 9: at 8 none begins, but a running one goes on. AttacksNow stands first, to let a
    /// strike finish.
    /// </summary>
    private static Brain Mind() => new()
    {
        States =
        {
            new BrainState("Hover") { Actions = { new LookAtPlayer() }, Changes = { { new Near(7.5f), "Dive" } } },
            new BrainState("Dive")
            {
                Actions = { new LookAtPlayer(), new UseWeapon() },
                Changes = { { new AttacksNow(), "Dive" }, { new Near(9), null, "Hover" } },
            },
        },
    };
}
