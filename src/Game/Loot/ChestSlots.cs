using System.Collections;
using System.Numerics;

namespace Dunmere;

/// <summary>
/// Keeps the cells of the loot board in step with the economy. Stands on the panel that is to hold the board, and fills it.
/// </summary>
public sealed class ChestSlots : SlotRefresher
{
    private const float CellWidth = 180, CellHeight = 220, Gap = 24, PopDelay = 0.025f;

    private readonly Grid _grid = new("LootCells") { Gap = Gap, CellSize = new(CellWidth, CellHeight) };
    private readonly HashSet<LootItemData> _shown = new(ReferenceEqualityComparer.Instance);
    private Scroll _scroll = null!;
    private float _nextOfferCleanupAt;

    /// <summary>The cells in the order of the board. There are always enough for all that lies on it.</summary>
    public List<Chest> chest = [];

    public Scroll Scroll => _scroll;

    /// <summary>Plays the sound of an opened chest; false when no cell has one.</summary>
    public bool PlayLootChestOpenSound() => chest.Exists(static cell => cell.PlayLootChestOpenSound());

    protected override void OnCreated()
    {
        // The board takes the place that it is given: its own wish must not grow with the number of cells.
        Object.Children.Add(_scroll = new Scroll("LootBoard") { Width = CellWidth, Height = CellHeight, Anchor = Anchor.Stretch, Content = _grid });
        _scroll.RectChanged += FillView;
    }

    protected override void OnEnabled()
    {
        // Everything pops in anew each time the board is opened.
        _shown.Clear();
        ManualUpdate();
    }

    protected override void OnFrame()
    {
        if (Clock.RealTime < _nextOfferCleanupAt) return;
        _nextOfferCleanupAt = (float)Clock.RealTime + 1;
        if (DataManager.instance?.RemoveInactiveLockedGearOffers() is true) ManualUpdate();
    }

    protected override IEnumerator C_ManualUpdate(DataManager data)
    {
        data.RemoveInactiveLockedGearOffers();
        var items = data.chest.ToArray();
        foreach (var item in items) data.MigrateLootItem(item, -1);

        yield return EquipmentArtRuntime.AcquireArtForItems(items, EquipmentArtScope.Menu);
        if (!string.IsNullOrEmpty(EquipmentArtRuntime.LastError)) yield break;
        if (IsPending || !items.AsSpan().SequenceEqual(data.chest.ToArray(), ReferenceEqualityComparer.Instance))
        {
            IsPending = true;
            yield break;
        }
        Draw(data, items);
        yield return EquipmentArtRuntime.ReconcileCurrent(data);
    }

    private void Draw(DataManager data, LootItemData[] items)
    {
        while (chest.Count < items.Length) AddCell();
        var before = chest.ToDictionary(cell => cell, cell => cell.currentItem);
        var popped = 0;
        for (var i = 0; i < chest.Count; i++)
        {
            var cell = chest[i];
            if (i >= items.Length)
            {
                cell.RemoveObject();
                continue;
            }
            cell.SetObject(items[i], i);
            cell.ApplyComparisonTo(data.GetEquippedItemFor(items[i]), true);
            if (_shown.Add(items[i])) PopIn(cell, popped++ * PopDelay);
        }
        _shown.IntersectWith(items);
        FillView();
    }

    private static void PopIn(Chest cell, float delay)
    {
        // Nobody sees the later ones, and nobody should wait for them.
        if (delay > 0.4f) return;
        cell.Scale = new Vector2(0.01f);
        cell.ScaleTo(1, 0.26f).With(Ease.Overshoot).After(delay);
    }

    /// <summary>Empty places fill the visible part and the last row, so that the board looks like one.</summary>
    private void FillView()
    {
        var columns = Math.Max(1, (int)((_scroll.ContentWidth + Gap + 0.5f) / (CellWidth + Gap)));
        var rows = Math.Max(1, (int)((_scroll.RectSize.Height + Gap) / (CellHeight + Gap)));
        var items = DataManager.instance?.chest.Count ?? 0;
        var wanted = Math.Max(columns * rows, (items + columns - 1) / columns * columns);
        while (chest.Count < wanted) AddCell();
        for (var i = 0; i < chest.Count; i++) chest[i].Active = i < wanted;
    }

    private void AddCell()
    {
        var cell = new Chest($"Loot{chest.Count}");
        chest.Add(cell);
        _grid.Children.Add(cell);
    }
}
