namespace Dunmere;

/// <summary>How the hub shows that gear and stats have changed.</summary>
public sealed partial class UpgraderMenu
{
    /// <summary>A stat change that floats up after a delay in real seconds.</summary>
    public void AddFxPower(string name, int power, float delay) { }

    public void AddFxPower(string name, float power, bool isPercent, float delay) { }

    public void Blink(HeroStat stat) { }

    public void BT_EquipSword() { }
    public void BT_EquipShield() { }
    public void BT_EquipArmor() { }
    public void BT_EquipBow() { }
    public void BT_RemoveSword() { }
    public void BT_RemoveShield() { }
    public void BT_RemoveArmor() { }
    public void BT_RemoveBow() { }
}
