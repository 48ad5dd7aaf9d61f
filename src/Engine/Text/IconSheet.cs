namespace Engine;

/// <summary>The icons that a label may put between its words, by number. Each label names its own sheet.</summary>
public sealed class IconSheet(params Sprite?[] icons)
{
    public static readonly IconSheet Empty = new();

    /// <summary>The icon of a number, or none.</summary>
    public Sprite? this[int number] => number >= 0 && number < icons.Length ? icons[number] : null;
}
