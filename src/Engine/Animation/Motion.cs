namespace Engine;

/// <summary>A named stretch of movement that an <see cref="Animator"/> plays.</summary>
public class Motion(string name, float length)
{
    public string Name { get; } = name;

    /// <summary>Seconds from the first to the last moment.</summary>
    public float Length { get; } = length;

    public bool Loops { get; init; }

    /// <summary>Stays at its last moment until something else is played.</summary>
    public bool Stays { get; init; }

    /// <summary>A running motion gives way to one of the same rank or above, not to a lower one.</summary>
    public int Rank { get; init; }

    /// <summary>Moves the animator's object; gets the share of the length that has passed.</summary>
    public Action<SceneObject, float>? Apply { get; init; }

    /// <summary>Operations that are called on the way, by name.</summary>
    public IReadOnlyList<(float At, string Operation)> Calls { get; init; } = [];
}
