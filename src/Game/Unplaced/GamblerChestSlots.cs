/*
 * Fills a row of chest cells from a list of values. Bind stores the menu and the values, and
 * SetVisibleSlots can then be called again alone to show more or fewer of them.
 */
namespace Dunmere;

/// <summary>A row of cells for forged values, whose taps go to the forge.</summary>
public sealed class GamblerChestSlots(params Chest[] cells) : Component
{
    private GamblerMenu? _menu;
    private IReadOnlyList<int> _values = [];

    public int MaxSlots { get; private set; }

    public void Bind(GamblerMenu? menu, IReadOnlyList<int>? values, int maxSlots, int visibleSlots)
    {
        (_menu, _values, MaxSlots) = (menu, values ?? [], Math.Max(maxSlots, 0));
        SetVisibleSlots(visibleSlots);
    }

    public void SetVisibleSlots(int count)
    {
        foreach (var (i, cell) in cells.Index())
        {
            cell.Active = i < count;
            // Hidden cells keep their old content until they are shown again.
            if (!cell.Active) continue;
            // A value of 0 or one past the end of the list gives an empty cell.
            var item = _values.ElementAtOrDefault(i) is not 0 and var value ? DataManager.instance?.BuildLootItemForDisplay(value) : null;
            cell.SetObject(item, i);
            cell.ApplyComparisonTo(DataManager.instance?.GetEquippedItemFor(item), true);
            (cell.useExternalHandler, cell.gamblerMenu) = (_menu is not null, _menu);
        }
    }
}
