namespace Dunmere;

/// <summary>How the things in a stage know the hero.</summary>
public static class HeroTouch
{
    public static bool IsHero(this Collider other) => other.Object.Name.Contains(HeroObject.Name, StringComparison.Ordinal);
}
