using System.Numerics;

namespace Dunmere;

/// <summary>Inches up to the hero and drinks: a bite that lands gives it back a third of its health, and each later one less.</summary>
public static class Leech
{
    public static EnemyKind Kind { get; } = new("leech")
    {
        Size = new Vector2(2.6f, 2),
        Speed = 2.4f,
        Medal = new Portrait(0x63C552, Middle: new(166, 316), Across: 270, "head", "face"),
        Mind = () => Minds.Fighter(sight: 12, reach: 1.9f),
        Arms = () => [Arms.Blade(reach: 4, height: 2.4f, new MeleeWeapon { WindUp = 0.07f })],
        Finish = DrinkOnTouch,
    };

    private static void DrinkOnTouch(SceneObject leech)
    {
        var health = leech.Get<FighterHealth>()!;
        var hearts = new FlareFeedback(FighterArt.Heart, FlareKind.Splinter, above: 2, count: 5, size: 1.2f);
        // It grows full, or a weak hero would fight it for ever.
        var bites = 0;
        leech.GetInChildren<DamageOnTouch>()!.Landed += victim =>
        {
            if (victim.IsInvulnerable || health.Current <= 0) return;
            health.Current = Math.Min(health.Maximum, health.Current + health.Maximum / (3 + bites++));
            health.UpdateHealthBar(show: true);
            hearts.Play(leech.WorldPosition);
        };
    }
}
