using System.Numerics;

namespace Dunmere;

/// <summary>Drifts after the hero, higher than sword or arrow go, and strikes whenever he has stopped below it.</summary>
public static class Cloud
{
    public static EnemyKind Kind { get; } = new("cloud")
    {
        Size = new Vector2(3, 2),
        Voice = 1.2f,
        Speed = 4.5f,
        Flies = true,
        Mind = Mind,
        Arms = () => [Arms.Launcher("Lightning", Lightning())],
    };

    private static Brain Mind() => new()
    {
        States =
        {
            new BrainState("Wait") { Changes = { { new Near(10), "Follow" } } },
            new BrainState("Follow") { Actions = { new Drift(leash: 40) }, Changes = { { new Near(0.8f), "Strike" } } },
            new BrainState("Strike") { Actions = { new UseWeapon() }, Changes = { { new Near(1.6f), null, "Follow" } } },
        },
    };

    private static ProjectileWeapon Lightning() => new()
    {
        Projectile = Bolt,
        Muzzle = Vector2.Zero,
        Angle = -90,
        WindUp = 0.06f,
        UseFeedbacks = new SoundFeedback(Sounds.Thud),
    };

    private static SceneObject Bolt()
    {
        var bolt = Shots.Create("Bolt", ArtLibrary.Get("cloud#shot"), height: 1.6f, new Projectile
        {
            Speed = 46,
            Seconds = 0.3f,
            HitFeedbacks = Shots.Splinters(FighterArt.Spark, size: 0.5f),
        });
        // Long enough to be seen in the moment that it lasts.
        bolt.Children[0].Scale = new Vector2(2, 1.5f);
        return bolt;
    }
}
