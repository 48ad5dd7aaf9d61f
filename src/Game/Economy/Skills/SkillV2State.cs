namespace Dunmere;

/// <summary>The skills document of a save slot, as far as the economy reads it.</summary>
public sealed class SkillV2State
{
    private static string? _damaged;

    public int schemaVersion = 2;
    public List<SkillV2Entry>? skills = [];

    /// <summary>The active slot's document. Damaged text counts as absent and is reported once.</summary>
    public static SkillV2State? Load()
    {
        var text = SlotPrefs.GetString("SkillV2State");
        if (text.Length == 0 || text == _damaged) return null;
        var state = Json.TryRead<SkillV2State>(text, "The skills document");
        if (state is null) _damaged = text;
        return state;
    }
}

public sealed class SkillV2Entry
{
    public string id = "";
    public int level;
    public bool unlockedInRun;
    public bool activeInRun;
}
