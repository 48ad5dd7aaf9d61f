namespace Dunmere;

/// <summary>Who holds art. Each holder counts once for every atlas that he needs.</summary>
public enum EquipmentArtScope
{
    Equipped,
    EquipPending,
    Menu,
    Combat,
    GlamourEquipped,
    GlamourHall,
    GlamourPopup,
    CampaignCurrent,
    CampaignPending,
    DirectGearShop,
    GamblerResult,
}
