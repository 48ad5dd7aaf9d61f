using System.Numerics;

namespace Dunmere;

/// <summary>The hooded ghost with the lantern: floats over ditches and water, and swings its light at the hero.</summary>
public static class Wisp
{
    public static EnemyKind Kind { get; } = new("wisp", () =>
    {
        var o = EnemyObject.Create("wisp", new Vector2(1.7f, 3), speed: 2.6f,
            Minds.Fighter(sight: 12, reach: 1.5f),
            Arms.Blade(reach: 2.8f, height: 3, new MeleeWeapon { WindUp = 0.14f }));
        o.Get<Body>()!.Gravity = 0;
        return o;
    })
    { Flies = true };
}
