namespace Dunmere;

/// <summary>The skills' popup and its rules.</summary>
public partial class SkillPopupMenu : vendrel.Menu
{
    /// <summary>Makes the next use read the catalogue and the skills document again.</summary>
    public static void InvalidateRuntimeCaches() { }

    /// <summary>The tile of a skill is open: two open for each skill point.</summary>
    public static bool CanOpenPopupForLegacySkill(int legacyIndex) => false;

    public static bool TryGetEntryForLegacyIndex(int legacyIndex, out int level, out bool unlockedInRun, out bool activeInRun)
    {
        (level, unlockedInRun, activeInRun) = (0, false, false);
        return false;
    }
}
