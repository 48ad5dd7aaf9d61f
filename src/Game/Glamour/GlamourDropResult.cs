namespace Dunmere;

/// <summary>What a roll or a chest gave.</summary>
public sealed class GlamourDropResult
{
    public GlamourItemDefinition? item;
    public bool isNew;

    /// <summary>The item's level after the drop.</summary>
    public int levelAfter;
}
