namespace Dunmere;

/// <summary>Puts the hero, in what the player has given him, into the picture of a popup.</summary>
public static class ShowcaseHero
{
    public static Showcase WithHero(this Showcase picture, float across = 0.17f) =>
        picture.With(new CharacterRig("hero"), across, new Dresser());

    /// <summary>Dresses the figure on its object whenever that is shown.</summary>
    public sealed class Dresser : Component
    {
        protected override void OnEnabled() => Object.Get<CharacterRig>()!.ManualUpdate();
    }
}
