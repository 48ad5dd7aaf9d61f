using SkiaSharp;

namespace Dunmere;

/// <summary>The card of a worn piece of gear. A tap takes it off and lays it on the loot board.</summary>
public sealed class Clothes : ItemCard
{
    private bool _isEmpty;

    /// <summary>The slot, which is the type of gear.</summary>
    public int id;

    public Clothes(string name = "") : base(name)
    {
        (Width, Height) = (124, 168);
        Label.Size = 24;
        Click = BT_UnEquip;
        RemoveObject();
    }

    public bool IsEmpty => _isEmpty;

    public void SetObject(LootItemData? item, int index, bool refreshCharacterUi)
    {
        if (DataManager.instance is not { } data || !data.TryGetGearType(item, out var type, out var power))
        {
            RemoveObject();
            return;
        }
        (id, _isEmpty, Interactable) = (index, false, true);
        DrawGear(data, type, power, item!.iconIndex, item.rarity, item.extra, rewrite: true);
        if (item.prestigeCarryEligible) LetShine(isPaid: true);
        if (refreshCharacterUi) MenuManager.instance.Alive()?.UpdateCharacterUI();
    }

    public void RemoveObject()
    {
        (_isEmpty, Interactable, HasFoot, Picture, Shine) = (true, false, false, null, null);
        ClearTags();
    }

    public void BT_UnEquip() => DataManager.instance?.RemoveClothes(id);

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_isEmpty) Kit.Inset(canvas, SKRect.Create(RectSize));
        else base.OnDraw(canvas);
    }
}
