namespace Dunmere;

/// <summary>
/// A cell of the loot board: shows one item of whatever kind, and takes the taps on it. The same cell serves wherever an
/// item is shown as on the board.
/// </summary>
public sealed partial class Chest : ItemCard
{
    /// <summary>What a cell shows. The order differs from that of <see cref="LootItemType"/>.</summary>
    public enum Type
    {
        sword,
        armor,
        shield,
        bow,
        coins,
        crystals,
        lootContainer,
        potion,
        lockedGearOffer,
        rewardedCurrencyOffer,
        glamourChest,
    }

    private readonly Presence _presence;

    /// <summary>The place on the board that was drawn last. A tap asks the board itself where the item lies now.</summary>
    public int id;

    /// <summary>The board's own record of what is shown.</summary>
    public LootItemData? currentItem;
    public Type currentType;

    /// <summary>Power of gear, size of a pile, level of a box.</summary>
    public int currentPower;
    public LootItemExtra? currentExtra;
    public bool isMagicLootbox;

    /// <summary>Lets the cell say whether its item is better than what the hero wears.</summary>
    public bool allowComparisonArrows = true;

    public Chest(string name = "") : base(name, Kit.CardFoot)
    {
        Click = BT_Equip;
        _spoil.Click = BT_Spoil;
        Children.Add(_spoil);
        Components.Add(_presence = new Presence(this));
        RemoveObject();
    }

    public int SlotId => id;
    public int CurrentPower => currentPower;
    public Type CurrentType => currentType;

    /// <summary>Empties the cell.</summary>
    public void RemoveObject() => Reset(Type.sword, 0, id, isEmpty: true);

    private static DataManager? Data => DataManager.instance;
    private static UpgraderMenu? Hub => UpgraderMenu.instance.Alive();
    private static MenuManager? Menus => MenuManager.instance.Alive();

    /// <summary>Runs the cell's routines, and ends them with it.</summary>
    private sealed class Presence(Chest cell) : Component
    {
        protected override void OnDisabled() => cell.LetGo();
        protected override void OnDestroyed() => cell.LetGo();
    }
}
