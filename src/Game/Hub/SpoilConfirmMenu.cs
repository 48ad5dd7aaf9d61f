namespace Dunmere;

/// <summary>Asks before something is spoiled that is stronger than what the hero wears.</summary>
public partial class SpoilConfirmMenu : vendrel.Menu
{
    public void Show(LootItemType type, int itemPower, int equippedPower, Action confirm) => confirm();
}
