using System.Numerics;

namespace Dunmere;

/// <summary>
/// Lets items seem to travel over the loot board, although each cell only ever shows what lies at its place: new ones pop
/// in, the others slide along the rows as beads on one string.
/// </summary>
internal sealed class BoardMotion
{
    private const float PopSeconds = 0.24f, PopStagger = 0.016f, LatestPop = 0.2f, SlideSeconds = 0.2f, Tiny = 0.01f;

    /// <summary>No window shows more cells at once.</summary>
    private const int MostPops = 28;

    private readonly Dictionary<LootItemData, (int Place, float Shift, float Scale)> _before = new(ReferenceEqualityComparer.Instance);

    private (LootItemData Find, Fanfare Show)? _greeted;

    /// <summary>Everything pops in, as when the board is opened.</summary>
    public static void Deal(List<Chest> cells)
    {
        for (var i = 0; i < Math.Min(cells.Count, MostPops); i++)
            if (!cells[i].IsEmpty) Pop(cells[i], Tiny, i);
    }

    /// <summary>Notes where each item is seen, also in the middle of a movement.</summary>
    public void Remember(List<Chest> cells)
    {
        _before.Clear();
        foreach (var cell in cells)
            if (cell.currentItem is { } item && !IsClaimed(cell, item)) _before[item] = (cell.id, cell.Offset.X, cell.Scale.X);
    }

    /// <summary>What was only offered until now is as new as a find.</summary>
    private static bool IsClaimed(Chest cell, LootItemData item) =>
        cell.currentType == Chest.Type.lockedGearOffer && item.kind == LootItemKind.Gear;

    /// <summary>Starts each of the redrawn cells where its item was seen last. The rarest of the new ones gets a show.</summary>
    /// <param name="pitch">From one cell to the next in a row.</param>
    /// <param name="takenOff">What the player has just laid here himself is no find.</param>
    public void Start(List<Chest> cells, float pitch, Scroll board, LootItemData? takenOff)
    {
        var popped = 0;
        Chest? rarest = null;
        foreach (var cell in cells)
        {
            if (cell.currentItem is not { } item) continue;
            if (!_before.TryGetValue(item, out var was))
            {
                Rest(cell);
                if (popped < MostPops) Pop(cell, Tiny, popped++);
                if (RewardShows.IsRare(item) && item != takenOff && !cell.IsSwapping && board.Shows(cell)
                    && (rarest is null || item.rarity > rarest.currentItem!.rarity)) rarest = cell;
            }
            else if (was.Place != cell.id)
            {
                Rest(cell);
                cell.Offset = new Vector2(Math.Clamp((was.Place - cell.id) * pitch + was.Shift, -2 * pitch, 2 * pitch), 0);
                cell.MoveTo(Vector2.Zero, SlideSeconds);
                if (was.Scale < 1) Pop(cell, was.Scale, 0);
                if (_greeted is var (find, show) && find == item) show.Source = cell;
            }
        }
        if (rarest?.currentItem is { } rare) _greeted = (rare, RewardShows.RareFind(rarest, rare, board));
    }

    private static void Pop(Chest cell, float from, int turn)
    {
        cell.Scale = new Vector2(from);
        cell.ScaleTo(1, PopSeconds).With(Ease.Overshoot).After(Math.Min(turn * PopStagger, LatestPop));
    }

    /// <summary>Ends what the cell did for the item that it showed before.</summary>
    private static void Rest(Chest cell)
    {
        if (cell.Offset != Vector2.Zero) Tween.Cancel(cell, TweenChannel.Place);
        if (cell.Scale != Vector2.One) Tween.Cancel(cell, TweenChannel.Scale);
        (cell.Offset, cell.Scale) = (Vector2.Zero, Vector2.One);
    }
}
