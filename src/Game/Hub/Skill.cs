/*
 * Ties a SkillTile to the skill at place id. ManualUpdate asks SkillPopupMenu for the definition,
 * level and limits and writes picture, texts, price and buttons to the tile, with WriteEffect
 * wording the effects. It also leaves totals and showNoteWhenInactive behind for
 * BlinkAffectedStats and NoteUpdate, so it has to run once id is set. A click leads to the popup,
 * and changes of coins, crystals or skill points rebuild the tile while it is enabled.
 */
using vendrel.localization;

namespace Dunmere;

/// <summary>Fills a tile of the hub with one skill: what it gives, how far it is, and what the player can do with it.</summary>
public partial class Skill : Component
{
    private readonly SkillTile _tile;

    public Skill(SkillTile tile)
    {
        _tile = tile;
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
        // What the player can afford hangs on these balances. OnDisabled must remove the same four
        // handlers, or each enabling would add another call per change.
        Logic.CoinsChanged += HandleChanged;
        Logic.CrystalsChanged += HandleChanged;
        Logic.SkillPointsChanged += HandleChanged;
        Logic.SkillPointsTotalChanged += HandleChanged;
    }

    protected override void OnDisabled()
    {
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
        // A skill without an entry comes back with level 0. Raised to 1, it shows what its first
        // level would give.
        level = Math.Max(level, 1);
        _tile.IsActive = isActive;
        // With no definition the values reset above stay: totals are zero, so no stat blinks, and
        // no note is shown.
        if (!hasDefinition)
        {
            _tile.Text = "";
            NoteUpdate();
            return;
        }
        _tile.Picture = SkillPictures.Of(definition!);
        _tile.Title = definition!.titleKey;
        showNoteWhenInactive = definition.showNoteWhenInactive;
        totals = SkillPopupMenu.CalculateTotals(definition, level);

        var isOpen = SkillPopupMenu.CanOpenPopupForLegacySkill(id);
        var max = SkillPopupMenu.GetAccessibleMaxLevel(definition);
        var cost = Math.Max(definition.activateCostSkillPoints, 0);
        // A skill with a single level shows nothing here; level 2 of 5 shows 2/5, and level 5 of 5
        // the text for the highest level.
        _tile.LevelText = max <= 1 ? "" : level < max ? $"{DunmereTextFormat.FormatInteger(level)}/{DunmereTextFormat.FormatInteger(max)}" : SkillText.MaxLevel();
        _tile.Cost = cost;
        // Exactly enough is enough: with a cost of 2, two skill points will do. A negative cost
        // has been raised to 0 above.
        _tile.CanActivate = isOpen && !isActive && Logic.SkillPoints >= cost;
        // The context is asked for only when the skill is active and unlocked, and its out values
        // count only if the call succeeds.
        _tile.CanUpgrade = isActive && isUnlocked && SkillPopupMenu.TryGetUpgradeContext(id, out var canUpgrade, out _, out _, out var canAfford) && canUpgrade && canAfford;
        WriteEffect(definition);
        NoteUpdate();
    }

    /// <summary>The mark of skills that the player should not overlook.</summary>
    public void NoteUpdate() => _tile.HasNote = showNoteWhenInactive && !_tile.IsActive;

    /// <summary>
    /// A closed tile still clicks, but opens no popup.
    /// </summary>
    public void BT_Activate()
    {
        DataManager.instance?.Click();
        if (SkillPopupMenu.CanOpenPopupForLegacySkill(id)) MenuManager.instance.Alive()?.OpenSkillPopup(this);
    }

    public void BT_DeActivate() => BT_Activate();

    /// <summary>The popup has changed this skill.</summary>
    public void RefreshAfterSkillV2Action()
    {
        // The slots are updated before the blink, because the blink goes by the totals as they
        // stand at that moment.
        Object.GetInParents<SkillSlots>()?.ManualUpdate();
        BlinkAffectedStats();
    }

    /// <summary>
    /// Goes by all that the skill gives at its present level, not by what the last upgrade added.
    /// Several stats may blink at once.
    /// </summary>
    public void BlinkAffectedStats()
    {
        if (UpgraderMenu.instance.Alive() is not { } hub) return;
        if (totals.hpPercent != 0) hub.Blink(HeroStat.HP);
        if (totals.atkPercent != 0) hub.Blink(HeroStat.ATK);
        if (totals.defPercent != 0) hub.Blink(HeroStat.DEF);
        if (totals.critPercent != 0) hub.Blink(HeroStat.Crit);
        if (totals.regenPercent != 0) hub.Blink(HeroStat.Regen);
        if (totals.leechPercent != 0) hub.Blink(HeroStat.Leech);
        if (totals.burnPercent != 0) hub.Blink(HeroStat.Burn);
        if (totals.arrowFlat != 0) hub.Blink(HeroStat.Arrow);
    }

    private void WriteEffect(SkillDefinitionSO definition)
    {
        var lines = SkillText.Lines(totals, out var key);
        var hasSpell = totals.frozenCharges != 0 || totals.invincibleCharges != 0;
        var spells = new List<string>();
        if (totals.frozenCharges != 0) spells.Add(SkillText.Spell(totals.frozenCharges, totals.frozenDurationSeconds));
        if (totals.invincibleCharges != 0) spells.Add(SkillText.Spell(totals.invincibleCharges, totals.invincibleDurationSeconds));
        // Spells alone get a line each. One spell is described by its own name, two by a common
        // word.
        if (hasSpell && lines.Count == 0)
        {
            _tile.Text = string.Join('\n', spells);
            _tile.Description = spells.Count == 2 ? "Combined" : Localization.Get(totals.frozenCharges != 0 ? "frozen" : "invincible");
            return;
        }
        // Beside other effects the spells are appended to the same list, so they count in the
        // choice of description below.
        lines.AddRange(spells);
        _tile.Text = string.Join(' ', lines);
        // Two or more effects leave no room for one description: an HP line and one spell make
        // two, so it stays empty. A single effect uses the text of its key, and failing that the
        // definition's own description is taken.
        _tile.Description = lines.Count > 1 ? ""
            : lines.Count == 1 && key.Length > 0 ? Localization.Get(key)
            : definition.descriptionKey.Length > 0 ? Localization.Get(definition.descriptionKey)
            : "";
    }

    /// <summary>
    /// The argument is not used, as ManualUpdate reads the balances itself. Closed tiles are left
    /// alone.
    /// </summary>
    private void HandleChanged(int balance)
    {
        if (IsActiveAndEnabled && SkillPopupMenu.CanOpenPopupForLegacySkill(id)) ManualUpdate();
    }
}
