using System.Collections;

namespace Dunmere;

/// <summary>Keeps the four cards of worn gear in step with the economy. Stands on the panel that is to hold them.</summary>
public sealed class ClothesSlots : SlotRefresher
{
    /// <summary>Sword, shield, armour and bow.</summary>
    public readonly Clothes[] slot = [new("WornSword", "atk"), new("WornShield", "def"), new("WornArmor", "armour"), new("WornBow", "bow")];

    /// <summary>Where the bow is to be shown off as soon as its picture is there.</summary>
    public Widget? FirstBowStage { get; set; }

    /// <summary>The card on the screen that shows worn gear of a type, or none.</summary>
    public static Clothes? CardOf(LootItemType type) => Scenes.Find<ClothesSlots>()?.slot[(int)type];

    protected override void OnCreated() => Object.Children.Add(new Row("WornGear") { Gap = 16, Pack = Align.Center, Children = { slot } });

    protected override IEnumerator C_ManualUpdate(DataManager data)
    {
        yield return EquipmentArtRuntime.AcquireArtForItems(data.equippedItems.OfType<LootItemData>(), EquipmentArtScope.Menu);
        if (!string.IsNullOrEmpty(EquipmentArtRuntime.LastError)) yield break;
        for (var i = 0; i < slot.Length; i++) slot[i].SetObject(data.GetClothes(i), i, refreshCharacterUi: false);
        if (FirstBowStage is { } stage && data.GetClothes((int)LootItemType.Bow) is { } bow)
            RewardShows.FirstBow(slot[(int)LootItemType.Bow], bow, stage);
        FirstBowStage = null;
        yield return EquipmentArtRuntime.ReconcileCurrent(data);
        if (string.IsNullOrEmpty(EquipmentArtRuntime.LastError) && EquipmentArtRuntime.AreEquippedVisualsReady)
            MenuManager.instance.Alive()?.UpdateCharacterUI();
    }
}
