namespace Dunmere;

/// <summary>What the player has collected and wears. Stored as it is.</summary>
public sealed class GlamourSaveData
{
    public int version = 3;
    public List<GlamourItemState> items = [];
    public string? equippedHairId;
    public string? equippedHelmetId;
    public string? equippedGlassesId;
    public string? equippedCapeId;
    public string? equippedBeardId;
    public int coinRollsSinceNewItem;
    public int crystalRollsSinceNewItem;
    public int totalRollsSinceNewItem;
    public int collectionCatchupTriggers;
    public List<string> pendingSetRewardIds = [];
    public List<string> grantedSetRewardIds = [];
}

public sealed class GlamourItemState
{
    public string? id;

    /// <summary>-1 for an item that the player doesn't own; 0 is the first level.</summary>
    public int level = -1;

    /// <summary>Copies collected toward the next level.</summary>
    public int copies;

    public bool isNew;
}
