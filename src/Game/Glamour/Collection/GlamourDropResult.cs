namespace Dunmere;

/// <summary>What a roll or a chest gave.</summary>
public sealed class GlamourDropResult
{
    public GlamourItemDefinition? item;

    /// <summary>The live state: later drops change it.</summary>
    public GlamourItemState? state;

    public bool isNew;
    public bool leveledUp;

    /// <summary>Levels have no end, so no copy is ever turned into star dust.</summary>
    public bool overflowConverted;

    /// <summary>The item was chosen to help a nearly complete collection along.</summary>
    public bool collectionCatchupApplied;

    public int starDustAwarded;

    /// <summary>A new item had the level -1 before.</summary>
    public int levelBefore, levelAfter;

    public int copiesBefore, copiesAfter;
    public float valueBefore, valueAfter;

    /// <summary>Copies needed to leave the level that the item has now.</summary>
    public int copiesToNext;
}
