namespace Dunmere;

/// <summary>Fills a tile with one fixed skill, as a picture for a lesson.</summary>
public sealed class TutorialSkillFill : Component
{
    public Skill? targetSkill;
    public int legacySkillIndex;
    public bool makeNonInteractable = true;

    public void Apply()
    {
        if (targetSkill is null) return;
        targetSkill.id = legacySkillIndex;
        targetSkill.Tile.IsOpen = true;
        targetSkill.ManualUpdate();
        if (makeNonInteractable) targetSkill.Tile.Interactable = false;
    }

    protected override void OnEnabled() => Apply();
}
