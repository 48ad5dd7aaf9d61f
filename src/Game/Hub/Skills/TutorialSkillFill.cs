/*
 * Shows one chosen skill in a tile each time the component is enabled, and by default makes the
 * tile deaf to presses.
 */
namespace Dunmere;

/// <summary>Fills a tile with one fixed skill, as a picture for a lesson.</summary>
public sealed class TutorialSkillFill : Component
{
    public Skill? targetSkill;
    public int legacySkillIndex;
    public bool makeNonInteractable = true;
    /// <summary>
    /// Has an effect only while makeNonInteractable is true as well.
    /// </summary>
    public bool disableAllButtonsUnderSkill = true;

    public void Apply()
    {
        if (targetSkill is null) return;
        targetSkill.id = legacySkillIndex;
        targetSkill.Tile.IsOpen = true;
        targetSkill.ManualUpdate();
        if (!makeNonInteractable) return;
        // Must come after IsOpen, whose setter makes the tile interactable again.
        targetSkill.Tile.Interactable = false;
        if (!disableAllButtonsUnderSkill) return;
        foreach (var button in targetSkill.Tile.AllWidgets<Pressable>()) button.Interactable = false;
    }

    protected override void OnEnabled() => Apply();
}
