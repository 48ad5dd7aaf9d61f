namespace Dunmere;

/// <summary>A shout that lets the ground tremble.</summary>
public static class Roar
{
    public static void Of(Character character)
    {
        var mouth = character.Box.Middle with { Y = character.Box.Top - character.Box.Size.Y / 4 };
        new RoarFeedback(character.Get<HitFeel>()?.Voice ?? 1).Play(mouth);
    }
}
