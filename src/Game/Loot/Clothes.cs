namespace Dunmere;

/// <summary>The card of a worn piece of gear. A tap takes it off and lays it on the loot board.</summary>
public sealed class Clothes : ItemCard
{
    /// <summary>The slot, which is the type of gear.</summary>
    public int id;

    public Clothes(string name = "") : base(name)
    {
        (Width, Height) = (124, 168);
        Label.Size = 24;
        Label.MinSize = 14;
        Click = BT_UnEquip;
        RemoveObject();
    }

    public void SetObject(LootItemData? item, int index, bool refreshCharacterUi)
    {
        if (DataManager.instance is not { } data || !data.TryGetGearType(item, out var type, out var power))
        {
            RemoveObject();
            return;
        }
        id = index;
        Clear(isEmpty: false);
        DrawGear(data, type, power, item!.iconIndex, item.rarity, item.extra, rewrite: true);
        if (item.prestigeCarryEligible) LetShine(isPaid: true);
        if (refreshCharacterUi) MenuManager.instance.Alive()?.UpdateCharacterUI();
    }

    public void RemoveObject() => Clear(isEmpty: true);

    public void BT_UnEquip() => DataManager.instance?.RemoveClothes(id);
}
