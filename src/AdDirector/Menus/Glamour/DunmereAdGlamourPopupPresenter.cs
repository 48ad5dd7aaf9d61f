/*
 * Fills the popup for one look and hands the player's choice back to the presenter. The presenter
 * calls Show with the look, its state and whether it is worn; OK and Equip then go to
 * HandlePopupOk and ApplyGlamourVisual, which decide when the popup closes. Show can run again
 * while the popup is open, as it does after Equip, so it sets each text and button anew and
 * restarts the pulse.
 */
using static AdDirector.DunmereAdGlamourConfigReader;

namespace AdDirector;

/// <summary>Shows one look with its bonus, to be confirmed or worn.</summary>
public sealed class DunmereAdGlamourPopupPresenter : AdGlamourView
{
    public Image? frame;
    public Label? statNextLevelLabel, multiRollCounterLabel, equipButtonLabel;
    public Pressable? okButton, equipButton;
    public Animator? levelAnimator, statsAnimator;
    public string? levelBlinkTrigger = "blink", statsBlinkTrigger = "blink";
    public SceneObject? popupScaleTarget;
    public float popupScalePunch = 1.04f;
    public float popupScaleAnimDuration = 0.12f;

    private Routine? _scaleRoutine;
    /// <summary>
    /// The scale at rest, read once before the first pulse. Reading it anew for each pulse could
    /// take a half-grown popup for the normal size.
    /// </summary>
    private Vector2? _baseScale;

    public DunmereAdGlamourDefinition? ProductionDefinition => Definition;

    public void Show(
        DunmereAdGlamourPresenter? presenter, DunmereAdGlamourDefinition? definition, DunmereAdGlamourItemState? state, bool equipped)
    {
        // Comes first, because the pulse at the end starts only if the object is active in the
        // hierarchy.
        Object.Active = true;
        Fill(presenter, definition, state);
        var level = state?.level ?? -1;
        frame?.Sprite = presenter?.ResolveRarityFrame(definition);
        statLabel.ShowText(definition is null ? "" : $"Ownership Bonus: {StatLine(definition, level)}");
        // Needs an owned look with a level still above it. With three levels, level 1 shows the
        // bonus of level 2, while level 2 leaves the line empty. A null definition makes the
        // comparison false.
        statNextLevelLabel.ShowText(
            level >= 0 && level + 1 < definition?.levels.Count ? $"Next Level Bonus: {StatLine(definition, level + 1)}" : "");
        equippedRoot.Show(equipped);
        okButton.Show(true);
        equipButton.Show(definition is not null);
        // A worn look keeps its button visible but disabled; without a look the button is hidden
        // altogether.
        equipButton?.Interactable = definition is not null && !equipped;
        equipButtonLabel.ShowText(equipped ? "EQUIPPED" : "EQUIP");
        HideWhatOnlyTheGameUses();

        levelAnimator.Fire(levelBlinkTrigger);
        statsAnimator.Fire(statsBlinkTrigger);
        // Two pulses at once would both write the same scale.
        _scaleRoutine?.Stop();
        if (Object.ActiveInHierarchy) _scaleRoutine = StartRoutine(C_Pulse());
    }

    public void Hide()
    {
        _scaleRoutine?.Stop();
        Object.Active = false;
    }

    public void HandleOk() => Presenter?.HandlePopupOk();
    public void HandleEquip() => Presenter?.ApplyGlamourVisual(Definition);
    public void BT_Ok() => HandleOk();
    public void BT_Equip() => HandleEquip();

    protected override void FindParts()
    {
        base.FindParts();
        frame ??= Part("frame").Picture();
        statLabel ??= Part("Effect", "CurretnLevel") as Label;
        statNextLevelLabel ??= Part("NextLevel") as Label;
        multiRollCounterLabel ??= Part("Counter", "count") as Label;
        okButton ??= Part("BT_Close", "BT_Ok") as Pressable;
        equipButton ??= Part("BT_Equip") as Pressable;
        equipButtonLabel ??= equipButton.First<Label>();
        popupScaleTarget ??= Object;
        okButton?.Click += HandleOk;
        equipButton?.Click += HandleEquip;
    }

    private static string StatLine(DunmereAdGlamourDefinition definition, int level)
    {
        // An unowned look has level -1 and is shown with the bonus of level 0. ValueAt adds up the
        // steps: with 5, 3 and 2, level 1 gives 8.
        var value = definition.ValueAt(Math.Max(level, 0));
        // Some stats are translated under a key other than their id. An id that isn't listed is
        // shown untranslated.
        var stat = definition.statId switch
        {
            "HP" or "ATK" or "DEF" or "CRIT" or "LEECH" or "BURN" => GetLocalizedValue(definition.statId),
            "ARROW" => GetLocalizedValue("ARW"),
            "REGEN" => GetLocalizedValue("HEAL"),
            "GOLDFIND" => GetLocalizedValue("GOLD"),
            _ => definition.statId,
        };
        return $"{stat} {(definition.statIsPercent ? FormatPercent(value) : FormatWholeNumber((int)MathF.Round(value)))}";
    }

    private void HideWhatOnlyTheGameUses()
    {
        multiRollCounterLabel.ShowText("");
        // Goes through the whole tree, as several parts may bear these names. Badges are switched
        // off, while a "count" label is only emptied.
        foreach (var part in Object.Tree())
        {
            var name = part.Name.ToLowerInvariant();
            if (name is "new" or "note_red") part.Active = false;
            else if (name == "count") (part as Label).ShowText("");
        }
    }

    private IEnumerator C_Pulse()
    {
        var target = popupScaleTarget!;
        var rest = _baseScale ??= target.Scale;
        try
        {
            // The factor is 1 at t = 0, popupScalePunch at 0.5 and 1 again at the end. The lower
            // bound keeps a zero or negative duration away from Animate.
            yield return AdMenuParts.Animate(Math.Max(popupScaleAnimDuration, 0.01f),
                t => target.Scale = rest * float.Lerp(popupScalePunch, 1, Math.Abs(2 * t - 1)));
        }
        finally
        {
            target.Scale = rest;
        }
    }
}
