namespace AdDirector;

/// <summary>The staged hero at one point of his progress: what he looks like, wears, can do and owns.</summary>
public sealed class DunmereAdBuildSnapshot
{
    public string? snapshotId;
    public DunmereAdHeroVisual heroVisual = new();
    public DunmereAdEquipment equipped = new();
    public DunmereAdStats stats = new();
    public DunmereAdActiveEffect[] activeEffects = [];
    public DunmereAdItemStack[] inventory = [];
    public DunmereAdMagicState magic = new();
    public DunmereAdGlamourState glamour = new();
}

public sealed record DunmereAdHeroVisual
{
    public string? bodyId = "dm.hero.default";
    public string? hairId;
    public string? helmetId;
    public string? capeId;
    public string? beardId;
    public string? glassesId;
}

public sealed record DunmereAdActiveEffect
{
    public string? effectId;
    public string? label;
    public float visualDurationSeconds;
}

/// <summary>Currency, boxes or items of one id.</summary>
public sealed record DunmereAdItemStack
{
    public string? itemId;
    public int amount = 1;
}

public sealed record DunmereAdMagicState
{
    public int value;
    public int charges;
}

public sealed class DunmereAdGlamourState
{
    public string[] unlockedIds = [];

    /// <summary>By the number of the slot: hair, helmet, glasses, cape, beard. Blank where nothing is worn.</summary>
    public string[] equippedIds = [];
}
