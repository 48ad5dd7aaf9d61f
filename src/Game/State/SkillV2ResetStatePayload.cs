namespace Dunmere;

/// <summary>What a rebirth and the freeze refund need to know of the skills document.</summary>
public sealed class SkillV2ResetStatePayload
{
    public List<SkillV2ResetEntryPayload> skills = [];

    /// <summary>The skills of a slot; none when there is no document or it is damaged.</summary>
    public static SkillV2ResetStatePayload? Of(string slotPrefix) =>
        Json.TryRead<SkillV2ResetStatePayload>(Prefs.GetString(slotPrefix + "SkillV2State"), "The skills document");
}

public sealed class SkillV2ResetEntryPayload
{
    public string id = "";
    public int level;
    public bool unlockedInRun;
    public bool activeInRun;
}
