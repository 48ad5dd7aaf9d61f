/*
 * Runs the hall from opening to closing. Enabling subscribes to the collection, balance and
 * language events, draws the menu at once and starts the routine that acquires the icons; when
 * they are in, _artReady turns true and the list is built again. Later events come back through
 * RefreshMenu or narrower updates. Disabling undoes this and releases the icon scope last. While
 * _busy is set, closing, taking off and item clicks do nothing, and applied drops cause no redraw.
 */
using System.Collections;
using vendrel;

namespace Dunmere;

/// <summary>
/// The hall of the glamour collection: all looks in sections, what they add up to, what the hero wears, and the chests to
/// roll for more. The icons of the whole catalogue are loaded for as long as it is open.
/// </summary>
public sealed partial class GlamourHallMenu : Menu
{
    private Routine? _popupRoutine;
    /// <summary>
    /// Rises on enabling and again on disabling and goes into the log lines, so that openings can
    /// be told apart: the first logs 1, closing makes it 2, the next logs 3.
    /// </summary>
    private int _artRequestVersion;
    /// <summary>
    /// _artReady holds from the end of a successful load until the hall is disabled; _isHeroStale
    /// asks OnFrame for one redraw of the hero.
    /// </summary>
    private bool _artReady, _isHeroStale;

    private static GlamourItemDetailWindow? DetailWindow => MenuManager.instance.Alive()?.glamourDetailWindow;

    public void BT_Close()
    {
        if (_busy) return;
        DataManager.instance?.Click();
        Hide();
    }

    public void BT_UnequipHair() => TakeOff(GlamourSlotType.Hair);
    public void BT_UnequipHelmet() => TakeOff(GlamourSlotType.Helmet);
    public void BT_UnequipGlasses() => TakeOff(GlamourSlotType.Glasses);
    public void BT_UnequipCape() => TakeOff(GlamourSlotType.Cape);
    public void BT_UnequipBeard() => TakeOff(GlamourSlotType.Beard);
    public void BT_UnequipAll() => TakeOff(null);

    public void ManualUpdate() => RefreshMenu(preserveScrollPosition: true);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Object is Canvas canvas) canvas.IsOpaque = true;
    }

    protected override void OnEnabled()
    {
        _artRequestVersion++;
        TellArtFlow("enable", $" initialized={GlamourSystem.IsInitialized}");
        GlamourSystem.Changed += ManualUpdate;
        GlamourSystem.EquipmentChanged += RefreshEquippedEntries;
        GlamourSystem.DropApplied += HandleDropApplied;
        Logic.CoinsChanged += HandleBalanceChanged;
        Logic.CrystalsChanged += HandleBalanceChanged;
        DunmereLanguagePresentation.LanguageChanged += ManualUpdate;
        LoadSortMode();
        // The hero isn't drawn here, since the visuals of what is worn may still be loading;
        // OnFrame does it once they are ready.
        _isHeroStale = true;
        ManualUpdate();
        PlayEntrance();
        StartRoutine(C_PrepareArtAndRefresh());
    }

    protected override void OnDisabled()
    {
        TellArtFlow("disable", $" artReady={_artReady}");
        // Has to be false before UpdateUnequipButtons runs below, so that the worn slots are shown
        // without icons that are about to be released.
        _artReady = false;
        _artRequestVersion++;
        GlamourSystem.Changed -= ManualUpdate;
        GlamourSystem.EquipmentChanged -= RefreshEquippedEntries;
        GlamourSystem.DropApplied -= HandleDropApplied;
        Logic.CoinsChanged -= HandleBalanceChanged;
        Logic.CrystalsChanged -= HandleBalanceChanged;
        DunmereLanguagePresentation.LanguageChanged -= ManualUpdate;
        // Ends a load still under way, which could otherwise set _artReady after closing. The list
        // is cleared before the scope is released, as its cells hold icons from it.
        StopAllRoutines();
        ClearList();
        UpdateUnequipButtons();
        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.GlamourHall);
    }

    protected override void OnFrame()
    {
        WatchNewEntries();
        if (!_isHeroStale || !EquipmentArtRuntime.AreEquippedVisualsReady) return;
        _isHeroStale = false;
        _hero.ManualUpdate();
    }

    private IEnumerator C_PrepareArtAndRefresh()
    {
        TellArtFlow("prepare_begin");
        // cancelled names the stage the routine is in and becomes null once the load is through,
        // so the finally block logs just the early exits. The version is kept from the start
        // because disabling raises the field before such an exit is logged.
        var (version, cancelled) = (_artRequestVersion, (string?)"while_initializing");
        try
        {
            while (!GlamourSystem.IsInitialized) yield return null;
            TellArtFlow("system_ready");
            cancelled = "after_load";
            yield return EquipmentArtRuntime.AcquireAllGlamourIcons(EquipmentArtScope.GlamourHall);
            cancelled = null;
        }
        finally
        {
            if (cancelled is not null) TellArtFlow($"prepare_cancelled_{cancelled}", $" currentVersion={_artRequestVersion}", version);
        }
        // After a failed load _artReady stays false and the list isn't built again.
        if (EquipmentArtRuntime.LastError is { Length: > 0 } error)
        {
            Log.Error($"[GlamourArtFlow] phase=menu_prepare_failed requestVersion={_artRequestVersion} error={error}");
            yield break;
        }
        _artReady = true;
        TellArtFlow("prepare_complete");
        RefreshMenu(preserveScrollPosition: false);
    }

    private void TellArtFlow(string phase, string more = "", int? version = null) =>
        Log.Info($"[GlamourArtFlow] phase=menu_{phase} requestVersion={version ?? _artRequestVersion}{more}");

    private void RefreshMenu(bool preserveScrollPosition)
    {
        UpdateTotals();
        UpdateCurrency();
        UpdateSortLabel();
        QueueRebuildList(preserveScrollPosition);
    }

    private void UpdateTotals()
    {
        _totals.Write();
        _newItemsBadge.Active = GlamourSystem.HasNewItems();
        var items = GlamourSystem.GetAllItems().ToList();
        _ownedCount.Text = DunmereTextFormat.FormatShare(items.Count(GlamourSystem.IsOwned), items.Count);
    }

    private void UpdateCurrency()
    {
        UpdateRollButtons();
        UpdateUnequipButtons();
    }

    private void UpdateUnequipButtons()
    {
        foreach (var slot in _worn) slot.Show(hasIcons: _artReady);
    }

    private void HandleBalanceChanged(int balance) => UpdateCurrency();

    /// <summary>The hall doesn't give away what its own rolls have yet to show.</summary>
    private void HandleDropApplied(GlamourDropResult result)
    {
        if (!_busy) ManualUpdate();
    }

    private void RefreshEquippedEntries()
    {
        _isHeroStale = true;
        _figure.Punch(1.06f, 0.22f);
        UpdateTotals();
        UpdateUnequipButtons();
        QueueRebuildList(preserveScrollPosition: true);
    }

    /// <param name="slot">None for all of them.</param>
    private void TakeOff(GlamourSlotType? slot)
    {
        if (_busy) return;
        if (slot is { } one) GlamourSystem.TakeOff(one);
        else GlamourSystem.UnequipAll();
        DataManager.instance?.Click();
        SoundManager.Play(Sounds.Unequip);
    }

    /// <summary>While a roll runs, the popup's art is the roll's.</summary>
    private void HandleItemClick(GlamourItemDefinition item)
    {
        // A click is ignored while an earlier popup is still loading; a null or finished routine
        // lets it through.
        if (!_busy && _popupRoutine is not { IsDone: false } && DetailWindow is { } window) _popupRoutine = StartRoutine(C_ShowItem());

        IEnumerator C_ShowItem()
        {
            using var art = EquipmentArtRuntime.BeginGlamourPopup(item.id);
            yield return art;
            // A request that failed or is no longer current opens nothing. State and equipment are
            // read after the wait, so the window shows them as they are then.
            if (art is { Succeeded: true, IsCurrent: true })
                window.ShowItem(item, GlamourSystem.GetState(item.id), GlamourSystem.IsEquipped(item));
        }
    }
}
