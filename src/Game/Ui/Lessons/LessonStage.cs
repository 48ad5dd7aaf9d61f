namespace Dunmere;

/// <summary>The picture of a lesson while it is set up: the hero in a world, perhaps a foe, and what they are to play.</summary>
public sealed class LessonStage
{
    /// <summary>Heights in the picture.</summary>
    public const float Head = 84, Belt = 205;

    private readonly CharacterRig _hero = new("hero");

    public LessonStage(string world, float heroX, string? foe = null, float foeX = 0)
    {
        (HeroX, FoeX) = (heroX, foeX);
        Picture = new Showcase { Tones = World.Named(world).Colours };
        var width = Picture.Width;
        if (foe is not null) Picture.With(Foe = new CharacterRig(foe), foeX / width);
        Picture.With(_hero, heroX / width, new ShowcaseHero.Dresser());
        Picture.Children.Add(Skit);
    }

    public Showcase Picture { get; }
    public Skit Skit { get; } = new();
    public CharacterRig? Foe { get; }
    public float HeroX { get; }
    public float FoeX { get; }

    public static Art Icon(string name) => Icons.Get(name).Art;

    public void HeroPlays(float at, string motion) => Skit.Cue(at, () => _hero.Animator.Play(motion));

    public void FoePlays(float at, string motion) => Skit.Cue(at, () => Foe!.Animator.Play(motion));

    /// <summary>A blow of the hero that lands at this moment.</summary>
    public void Strike(float at, Art number, float size = 1)
    {
        HeroPlays(at - 0.15f, "Strike");
        Hit(at, number, size);
    }

    public void Hit(float at, Art number, float size = 1)
    {
        FoePlays(at, "Damage");
        Skit.Prop(FlareArt.Star, new(at, FoeX - 50, Belt, 50 * size), new(at + 0.26f, FoeX - 50, Belt, 130 * size));
        Rise(at, number, FoeX + 10, Head + 20, number.Size.Height * 0.85f);
    }

    /// <summary>Something pops up and floats away.</summary>
    public void Rise(float at, Art thing, float x, float y, float height) =>
        Skit.Prop(thing, new(at, x, y, height * 0.4f), new(at + 0.12f, x, y - 10, height), new(at + 0.85f, x, y - 48, height));

    /// <summary>Something is thrown in an arc, and is gone when it has arrived.</summary>
    public void Throw(float at, Art thing, float fromX, float toX, float height = 96) => Skit.Prop(thing,
        new(at, fromX, Belt - 20, height * 0.6f, -20),
        new(at + 0.35f, (fromX + toX) / 2, Head, height),
        new(at + 0.7f, toX, Belt - 10, height * 0.7f, 20));

    /// <summary>The hand comes, and presses at this moment.</summary>
    public void Click(float at, float x, float y)
    {
        // The finger's tip lies above and to the left of the hand's middle.
        var (handX, handY) = (x + 28, y + 42);
        Skit.Prop(FighterArt.Ring, new(at, x, y, 30), new(at + 0.35f, x, y, 150));
        Skit.Prop(PointingHand.Picture,
            new(at - 0.6f, handX + 50, handY + 50, 104), new(at - 0.1f, handX, handY, 104), new(at, handX, handY, 88),
            new(at + 0.45f, handX + 24, handY + 24, 104));
    }
}
