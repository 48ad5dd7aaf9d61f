using System.Collections;
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// Keeps the cells of the loot board in step with the economy. Stands on the panel that is to hold the board, and fills it.
/// </summary>
public sealed class ChestSlots : SlotRefresher
{
    private const float CellWidth = 180, CellHeight = 220, Gap = 24, PopDelay = 0.025f;

    private readonly Grid _grid = new("LootCells") { Gap = Gap };
    private readonly HashSet<LootItemData> _shown = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<LootItemData, SKRect> _places = new(ReferenceEqualityComparer.Instance);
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
        Object.Children.Add(new Label(static () => DataManager.instance?.chest.Count ?? 0)
        {
            Name = "LootCount", Size = 30, Colour = Palette.QuietText, Anchor = Anchor.TopRight, Margin = (0, -46, 12, 0),
        });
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
        _places.Clear();
        foreach (var cell in chest)
            if (cell.currentItem is { } item) _places[item] = cell.Rect;
        var popped = 0;
        for (var i = 0; i < chest.Count; i++)
        {
            var cell = chest[i];
            if (i >= items.Length)
            {
                cell.RemoveObject();
                continue;
            }
            var item = items[i];
            cell.SetObject(item, i);
            cell.ApplyComparisonTo(data.GetEquippedItemFor(item), true);
            if (_shown.Add(item)) PopIn(cell, popped++ * PopDelay);
            else if (_places.TryGetValue(item, out var place)) MoveUp(cell, place);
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

    /// <summary>The item glides from the cell in which it lay.</summary>
    private static void MoveUp(Chest cell, SKRect from)
    {
        var way = new Vector2(from.Left - cell.Rect.Left, from.Top - cell.Rect.Top);
        if (way == Vector2.Zero || cell.RectSize.IsEmpty) return;
        cell.Offset = way;
        cell.MoveTo(Vector2.Zero, 0.2f);
    }

    /// <summary>
    /// Lets the cells fill the width, and as many rows as fit. Empty places make up what the items leave of the visible part
    /// and of the last row.
    /// </summary>
    private void FillView()
    {
        var view = _scroll.RectSize;
        var columns = Math.Max(1, (int)((_scroll.ContentWidth + Gap + 0.5f) / (CellWidth + Gap)));
        var rows = Math.Max(1, (int)MathF.Round((view.Height + Gap) / (CellHeight + Gap)));
        _grid.Columns = columns;
        _grid.CellSize = new SKSize(
            Math.Max(CellWidth, MathF.Floor((_scroll.ContentWidth + Gap) / columns - Gap)),
            Math.Clamp(MathF.Floor((view.Height + Gap) / rows - Gap), CellHeight * 0.93f, CellHeight * 1.12f));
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
