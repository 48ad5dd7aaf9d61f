/*
 * Describes an enemy with a single attack, in which the body itself is the weapon.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>Paws the ground and charges, through the hero and on.</summary>
public static class Boar
{
    /// <summary>
    /// The charge may start from 7 but covers 11, so it carries about 4 units past where the hero
    /// stood.
    /// </summary>
    public static EnemyKind Kind { get; } = new("boar")
    {
        Size = new Vector2(2.6f, 2.1f),
        Speed = 7.5f,
        Medal = new Portrait(0x63C552, Middle: new(170, 330), Across: 330, "head", "face"),
        Mind = () => Minds.Fighter(sight: 13, reach: 7),
        Arms = () => [Arms.Body(new Vector2(2.8f, 2), new BodyAttack { Move = new Charge(speed: 12, distance: 11), Motion = "Run" })],
    };
}
