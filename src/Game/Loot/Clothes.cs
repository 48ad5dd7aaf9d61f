using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>The card of a worn piece of gear. A tap takes it off and lays it on the loot board.</summary>
public sealed class Clothes : ItemCard
{
    private readonly Silhouette _missing;
    private LootItemData? _presented;

    /// <summary>The slot, which is the type of gear.</summary>
    public int id;

    /// <param name="shape">The icon whose shape shows what belongs here.</param>
    public Clothes(string name, string shape) : base(name, foot: 42)
    {
        (Width, Height, NamesStats, PictureMargin) = (124, 168, false, 4);
        Children.Add(_missing = new Silhouette(shape) { Width = 92, Height = 92 });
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
        // A click that was meant for the piece before does not take this one off.
        if (item != _presented) Renew();
        _presented = item;
        Clear(isEmpty: false);
        _missing.Active = false;
        DrawGear(data, type, power, item!.iconIndex, item.rarity, item.extra, rewrite: true);
        if (item.prestigeCarryEligible) LetShine(isPaid: true);
        if (refreshCharacterUi) MenuManager.instance.Alive()?.UpdateCharacterUI();
    }

    public void RemoveObject()
    {
        Clear(isEmpty: true);
        _missing.Active = true;
    }

    /// <summary>Sends a piece here from where it lay. The card's window stays empty until it has arrived.</summary>
    public void Fetch(Sprite picture, Widget from)
    {
        LootFx.Fly(picture, from, this);
        Image.Scale = Vector2.Zero;
        Tween.Run(Image, 0.12f, t => Image.Scale = new Vector2(1.2f - 0.2f * t), TweenChannel.Scale).After(FlyingPieces.FlightSeconds);
    }

    public void BT_UnEquip()
    {
        UpgraderMenu.instance.Alive()?.chestSlots?.ShowTakenOff(DataManager.instance?.GetClothes(id));
        DataManager.instance?.RemoveClothes(id);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (IsEmpty) Kit.Inset(canvas, SKRect.Create(RectSize));
        else base.OnDraw(canvas);
    }
}
