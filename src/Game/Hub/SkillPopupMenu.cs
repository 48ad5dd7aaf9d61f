namespace Dunmere;

/// <summary>The skills' popup and its rules.</summary>
public partial class SkillPopupMenu : vendrel.Menu
{
    /// <summary>Makes the next use read the catalogue and the skills document again.</summary>
    public static void InvalidateRuntimeCaches() { }
}
