using System.Numerics;

namespace Dunmere;

/// <summary>A biting bud across the road. Its thorns prick whoever takes the sword to it, unless it is frozen.</summary>
public static class Snapper
{
    public static EnemyKind Kind { get; } = new("snapper")
    {
        Size = new Vector2(2.2f, 3.4f),
        Medal = new Portrait(0xF0475C, Middle: new(236, 214), Across: 310, "jaw", "head", "face"),
        Mind = () => Minds.Shooter(sight: 2.6f),
        Arms = () => [Arms.Blade(reach: 4.2f, height: 3.4f, new MeleeWeapon())],
        Finish = PrickBack,
    };

    private static void PrickBack(SceneObject plant) => plant.Get<FighterHealth>()!.DamageTaken += taken =>
    {
        if (plant.Get<Character>()!.Condition == ConditionState.Frozen) return;
        if (taken.Hit.Instigator?.GetInParents<MeleeWeapon>()?.Owner?.Get<Health>() is not { } swordsman) return;
        var bite = plant.GetInChildren<DamageOnTouch>()!;
        swordsman.Damage(Math.Max(1, bite.Damage / 2), plant, 0.06f, 0, Vector2.Zero);
    };
}
