namespace Dunmere;

/// <summary>Dresses a figure by places in the lists of all looks.</summary>
public static class HeroUpgrader
{
    /// <param name="mouth">The mouth is drawn with the head, so this chooses the head.</param>
    /// <param name="helmet">0 takes it off, as with the cape; any other number leaves the figure's own.</param>
    public static void ManualUpdate(CharacterRig character, int hair, int mouth, int eyes, int helmet,
        int cape, int armor, int sword, int shield)
    {
        if (SpriteCollection.Active is not { } looks) return;
        character.ResetEquipment();
        character.SetBody(RigLayer.Hair, looks.Hair[hair]);
        character.SetBody(RigLayer.Head, looks.Heads[mouth]);
        character.SetBody(RigLayer.Eyes, looks.Eyes[eyes]);
        if (helmet == 0) character.Unequip(RigLayer.Helmet);
        if (cape == 0) character.Unequip(RigLayer.Cape);
        character.Equip(RigLayer.Armor, looks.Armor[armor]);
        character.Equip(RigLayer.MeleeWeapon1H, looks.MeleeWeapon1H[sword]);
        character.Equip(RigLayer.Shield, looks.Shields[shield]);
    }
}
