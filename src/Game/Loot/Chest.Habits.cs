namespace Dunmere;

/// <summary>What a quick hand does to one thing after the other on the same place, while the next ones move up.</summary>
public sealed partial class Chest
{
    private enum Habit { None, Collect, PutOn, Melt }

    private LootItemData? _presented;
    private Habit _habit;

    /// <summary>A click that was meant for the item before does nothing to this one, unless the hand just goes on.</summary>
    private void Present(LootItemData item)
    {
        var habit = HabitOf(item);
        if (item != _presented)
        {
            if (habit != _habit || habit == Habit.None || (habit == Habit.Melt && IsSwapping)) Renew();
            else if (habit == Habit.Melt) Renew(except: _spoil);
            else _spoil.Renew();
        }
        (_presented, _habit) = (item, habit);
    }

    /// <summary>What may be done to an item unread: nobody would regret it.</summary>
    private static Habit HabitOf(LootItemData item)
    {
        if (item.kind is LootItemKind.Coins or LootItemKind.Crystals) return Habit.Collect;
        if (item.kind != LootItemKind.Gear || DataManager.IsBought(item) || Data is not { } data) return Habit.None;
        if (data.GetEquippedItemFor(item) is not { } worn) return Habit.PutOn;
        var isStronger = data.ShouldConfirmSpoilStrongerItem(item, out _, out var power, out var wornPower);
        var hasMore = power == wornPower && item.extra is { } extra && GearText.Arrow(extra, worn.extra) == GearText.Better;
        return isStronger || hasMore ? Habit.None : Habit.Melt;
    }
}
