using System.Numerics;

namespace Dunmere;

/// <summary>The mole with the powder keg. He runs up and lets the fuse burn down: an arrow, ice or the dome has to be quicker.</summary>
public static class Sapper
{
    public static EnemyKind Kind { get; } = new("sapper")
    {
        Size = new Vector2(1.8f, 3.2f),
        Speed = 4.5f,
        Mind = () => Minds.Bomber(sight: 12, reach: 1.9f, "Keg"),
        Arms = () => [Arms.Blade(reach: 4.6f, height: 3.5f, new MeleeWeapon { WindUp = 0.06f, UseFeedbacks = Blast() }, "Keg")],
    };

    private static Feedbacks Blast() => new()
    {
        new QuakeFeedback(),
        new FlareFeedback(FighterArt.Cloud, FlareKind.Dust, above: 2, count: 6, size: 1.6f),
        new FlareFeedback(FighterArt.Flame, FlareKind.Splinter, above: 2.2f, count: 14, size: 1.5f),
    };
}
