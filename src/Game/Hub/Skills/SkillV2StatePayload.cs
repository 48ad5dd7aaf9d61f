namespace Dunmere;

/// <summary>The player's progress in all skills, as it is stored for each save slot.</summary>
public sealed class SkillV2StatePayload
{
    public int schemaVersion = 2;
    public List<SkillV2EntryPayload> skills = [];
}

/// <summary>One skill of the player.</summary>
public sealed record SkillV2EntryPayload
{
    public string id = "";

    /// <summary>From 1; it outlives rebirths.</summary>
    public int level;

    public bool unlockedInRun;

    /// <summary>Its points are spent and its effects count.</summary>
    public bool activeInRun;

    public bool everActivated;
}
