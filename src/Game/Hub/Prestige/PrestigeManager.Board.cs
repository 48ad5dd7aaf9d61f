/*
 * Holds the chosen perk and carries the player's progress to the board. BindView gathers the
 * buttons of a view and clears the selection; choosing, letting go and buying all end in
 * RefreshAll, which updates the bound buttons, the tooltip and the connection lines. The tooltip
 * may be missing, and the rest still works.
 */
namespace Dunmere;

/// <summary>The chosen perk, and keeping the board in step with the player's perks.</summary>
public sealed partial class PrestigeManager
{
    private PrestigeMenuContent? _view;
    private string? _selectedPerkId;

    public List<PrestigePerkButton> buttons = [];
    public PrestigePerkTooltip? tooltip;

    public void BindView(PrestigeMenuContent view)
    {
        _view = view;
        buttons = [.. view.buttonsRoot.AllWidgets<PrestigePerkButton>()];
        foreach (var button in buttons) button.Init();
        ClearSelection();
    }

    public void UnbindView(PrestigeMenuContent view)
    {
        // A view that is no longer the bound one is ignored, so unbinding an old board late can't
        // empty the list of its successor.
        if (_view != view) return;
        (_view, _selectedPerkId) = (null, null);
        buttons.Clear();
    }

    /// <summary>Choosing the chosen perk again lets it go.</summary>
    public void SelectPerk(string? id)
    {
        _selectedPerkId = string.IsNullOrEmpty(id) || id == _selectedPerkId ? null : id;
        RefreshAll();
    }

    public void ClearSelection() => SelectPerk(null);

    public void TryUpgradeSelected() => TryUpgrade(_selectedPerkId);

    public void RefreshAll()
    {
        // One balance is read for the whole pass, so buttons and tooltip judge prices by the same
        // number.
        prestigeCurrency = Logic.PrestigeCurrency;
        DataManager.instance?.SyncPrestigeEffectsToLogic();

        var statesById = new Dictionary<string, PrestigePerkState>();
        foreach (var button in buttons)
        {
            if (button.perkData is not { } perk) continue;
            var level = GetLevel(perk.ID);
            // At the highest level this asks for one level more, which GetCostForLevel clamps to
            // the last; the button hides that price.
            var cost = perk.GetCostForLevel(level + 1);
            var state = statesById[perk.ID] = GetState(perk, level);
            button.UpdateState(state, level, cost, perk.ID == _selectedPerkId, prestigeCurrency >= cost);
        }

        // An id that matches no perk ends in the default text, just as no selection does.
        if (FindPerk(_selectedPerkId) is { } chosen)
        {
            var level = GetLevel(chosen.ID);
            tooltip?.UpdateForPerk(chosen, GetState(chosen, level), chosen.GetCostForLevel(level + 1), prestigeCurrency);
        }
        else
        {
            tooltip?.SetDefault();
        }

        foreach (var drawer in Scenes.FindAll<PrestigeConnectionDrawer>(includeInactive: true))
        {
            drawer.Rebuild();
            drawer.UpdateLineColors(statesById);
        }
    }
}
