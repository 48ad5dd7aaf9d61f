namespace Engine;

/// <summary>Who stands where in a fight.</summary>
public static class Targets
{
    /// <summary>The player's character, when he is there and alive.</summary>
    public static Character? Player
    {
        get
        {
            foreach (var character in Character.All)
                if (character is { Type: CharacterType.Player, IsAlive: true }) return character;
            return null;
        }
    }

    /// <summary>Free space between two bodies on the x axis; 0 when they overlap.</summary>
    public static float Gap(Character a, Character b) =>
        MathF.Max(0, MathF.Max(b.Box.Left - a.Box.Right, a.Box.Left - b.Box.Right));
}
