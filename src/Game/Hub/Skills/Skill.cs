/*
 * Keeps one SkillTile in step with the skill whose place is id. ManualUpdate gathers definition,
 * level and limits from SkillPopupMenu, has SkillText word the effect, and writes it all to the
 * tile. The totals it stores decide later which stats BlinkAffectedStats lights up in the hub, so
 * id must be set and ManualUpdate run before that. Clicks open the popup, which answers through
 * RefreshAfterSkillV2Action; changes of balance come in by the Logic events while the component is
 * enabled.
 */
namespace Dunmere;

/// <summary>Fills a tile of the hub with one skill: what it gives, how far it is, and what the player can do with it.</summary>
public sealed class Skill : Component
{
    private readonly SkillTile _tile;

    public Skill(SkillTile tile)
    {
        _tile = tile;
        // Activating and deactivating share this one handler: the popup decides what can be done.
        tile.Click = BT_Activate;
    }

    /// <summary>The place of the skill among all of them.</summary>
    public int id;

    /// <summary>What the skill gives at its present level.</summary>
    public SkillV2Totals totals;

    public bool showNoteWhenInactive;

    public SkillTile Tile => _tile;

    protected override void OnEnabled()
    {
        Logic.CoinsChanged += HandleChanged;
        Logic.CrystalsChanged += HandleChanged;
        Logic.SkillPointsChanged += HandleChanged;
        Logic.SkillPointsTotalChanged += HandleChanged;
    }

    protected override void OnDisabled()
    {
        // Mirrors OnEnabled handler for handler. One left behind would keep this component
        // referenced by Logic and called after it is disabled.
        Logic.CoinsChanged -= HandleChanged;
        Logic.CrystalsChanged -= HandleChanged;
        Logic.SkillPointsChanged -= HandleChanged;
        Logic.SkillPointsTotalChanged -= HandleChanged;
    }

    /// <summary>Rebuilds all texts of the tile.</summary>
    public void ManualUpdate()
    {
        (totals, showNoteWhenInactive) = (default, false);
        var hasDefinition = SkillPopupMenu.TryGetDefinitionByLegacyIndex(id, out var definition);
        SkillPopupMenu.TryGetEntryForLegacyIndex(id, out var level, out var isUnlocked, out var isActive);
        // Level 0 means no entry was found; the tile then describes level 1, so the player sees
        // what he would get.
        level = Math.Max(level, 1);
        _tile.IsActive = isActive;
        // Both texts are emptied, and because the totals were reset first, a former skill's stats
        // can't blink any more.
        if (!hasDefinition)
        {
            _tile.Say("", "");
            NoteUpdate();
            return;
        }
        _tile.Picture = SkillPictures.Of(definition!);
        _tile.Title = definition!.titleKey;
        showNoteWhenInactive = definition.showNoteWhenInactive;
        totals = SkillPopupMenu.CalculateTotals(definition, level);

        var max = SkillPopupMenu.GetAccessibleMaxLevel(definition);
        // With max 1 there is no progress to show; with max 3, levels 1 and 2 show as a share and
        // level 3 as the highest.
        _tile.LevelText = max <= 1 ? ""
            : level < max ? DunmereTextFormat.FormatShare(level, max)
            : SkillText.MaxLevel();
        _tile.Cost = definition.activateCostSkillPoints;
        _tile.CanActivate = SkillPopupMenu.CanActivate(id);
        // The order of the tests matters: the out values are read only after the call has returned
        // true, and inactive or locked skills never get that far.
        _tile.CanUpgrade = isActive && isUnlocked
            && SkillPopupMenu.TryGetUpgradeContext(id, out var canUpgrade, out _, out _, out var canAfford) && canUpgrade && canAfford;
        var (effect, description) = SkillText.OnTile(definition, totals);
        _tile.Say(effect, description);
        NoteUpdate();
    }

    /// <summary>The mark of skills that the player should not overlook.</summary>
    public void NoteUpdate() => _tile.HasNote = showNoteWhenInactive && !_tile.IsActive;

    public void BT_Activate()
    {
        DataManager.instance?.Click();
        if (SkillPopupMenu.CanOpenPopupForLegacySkill(id)) MenuManager.instance.Alive()?.OpenSkillPopup(this);
    }

    public void BT_DeActivate() => BT_Activate();

    /// <summary>The popup has changed this skill.</summary>
    public void RefreshAfterSkillV2Action()
    {
        // Updating the slots comes first, so that the blink at the end works with the totals left
        // by that update.
        Object.GetInParents<SkillSlots>()?.ManualUpdate();
        _tile.Punch(1.12f, 0.3f);
        BlinkAffectedStats();
    }

    public void BlinkAffectedStats()
    {
        // The hub may be gone or never made; then there is nothing to light up.
        if (UpgraderMenu.instance.Alive() is not { } hub) return;
        // A total of 0 means that the skill leaves this stat alone at its present level. Negative
        // values would blink too.
        if (totals.hpPercent != 0) hub.Blink(HeroStat.HP);
        if (totals.atkPercent != 0) hub.Blink(HeroStat.ATK);
        if (totals.defPercent != 0) hub.Blink(HeroStat.DEF);
        if (totals.critPercent != 0) hub.Blink(HeroStat.Crit);
        if (totals.regenPercent != 0) hub.Blink(HeroStat.Regen);
        if (totals.leechPercent != 0) hub.Blink(HeroStat.Leech);
        if (totals.burnPercent != 0) hub.Blink(HeroStat.Burn);
        if (totals.arrowFlat != 0) hub.Blink(HeroStat.Arrow);
    }

    private void HandleChanged(int balance)
    {
        // Whether the tile is open is asked anew at each change, so a skill point that opens it
        // also gets it redrawn.
        if (IsActiveAndEnabled && SkillPopupMenu.CanOpenPopupForLegacySkill(id)) ManualUpdate();
    }
}
