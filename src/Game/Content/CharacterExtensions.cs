namespace Dunmere;

/// <summary>Dresses a figure in what the player has put on. It loads nothing: looks that aren't there stay away.</summary>
public static class CharacterExtensions
{
    private const string HelmetMark = "Helmet.";

    public static void ManualUpdate(this CharacterRig character)
    {
        if (SpriteCollection.Active is not { } looks) return;
        character.ResetEquipment();

        var hair = SpriteIdOf(GlamourSlotType.Hair);
        SetBodyById(character, RigLayer.Hair, looks.Hair, hair.Length > 0 ? hair : Wardrobe.DefaultHair);
        character.SetBody(RigLayer.Eyes, looks.Eyes[2]);
        character.SetBody(RigLayer.Head, looks.Heads[0]);
        if (SpriteIdOf(GlamourSlotType.Beard) is { Length: > 0 } beard) SetBodyById(character, RigLayer.Beard, looks.Beards, beard);
        else character.SetBody(RigLayer.Beard, null);

        EquipById(character, RigLayer.Helmet, looks.Helmets, SpriteIdOf(GlamourSlotType.Helmet));
        EquipById(character, RigLayer.Cape, looks.Capes, SpriteIdOf(GlamourSlotType.Cape));
        EquipById(character, RigLayer.Glasses, looks.Glasses, SpriteIdOf(GlamourSlotType.Glasses));

        EquipById(character, RigLayer.Armor, looks.Armor, Logic.ArmorID.Length > 0 ? Logic.ArmorID : Wardrobe.Rags);
        EquipById(character, RigLayer.MeleeWeapon1H, looks.MeleeWeapon1H, Logic.SwordID);
        EquipById(character, RigLayer.Shield, looks.Shields, Logic.ShieldID);
        foreach (var mask in character.Object?.AllInChildren<ParticleSpriteMask>().ToArray() ?? []) mask.RefreshMasks();
    }

    /// <summary>Shows a cosmetic item in place of what is worn in its slot. Hair is tried on without a helmet.</summary>
    public static void TryOn(this CharacterRig character, GlamourItemDefinition item)
    {
        if (SpriteCollection.Active is not { } looks) return;
        if (item.slot == GlamourSlotType.Hair) character.Unequip(RigLayer.Helmet);
        switch (item.slot)
        {
            case GlamourSlotType.Hair: SetBodyById(character, RigLayer.Hair, looks.Hair, item.spriteId); break;
            case GlamourSlotType.Beard: SetBodyById(character, RigLayer.Beard, looks.Beards, item.spriteId); break;
            case GlamourSlotType.Helmet: EquipById(character, RigLayer.Helmet, looks.Helmets, item.spriteId); break;
            case GlamourSlotType.Glasses: EquipById(character, RigLayer.Glasses, looks.Glasses, item.spriteId); break;
            case GlamourSlotType.Cape: EquipById(character, RigLayer.Cape, looks.Capes, item.spriteId); break;
        }
    }

    /// <summary>Gives the figure the player's bow. It is seen only while he shoots.</summary>
    public static void EquipBow(this CharacterRig character)
    {
        if (SpriteCollection.Active is { } looks) EquipById(character, RigLayer.Bow, looks.Bows, Logic.BowID);
    }

    /// <summary>The look of a cosmetic item; empty for an unknown one.</summary>
    public static string GetGlamourSpriteId(string? glamourItemId) =>
        string.IsNullOrEmpty(glamourItemId) ? "" : GlamourSystem.GetDefinition(glamourItemId)?.spriteId ?? "";

    /// <summary>What follows a mark in an id; empty without the mark.</summary>
    public static string ExtractSlotKey(string? spriteId, string? marker) =>
        spriteId is not null && marker is not null && spriteId.IndexOf(marker, StringComparison.Ordinal) is var at and >= 0
            ? spriteId[(at + marker.Length)..]
            : "";

    public static void SetBodyById(CharacterRig? character, RigLayer layer, List<SpriteGroup>? looks, string? id)
    {
        if (character is null || looks is null || string.IsNullOrEmpty(id)) return;
        if (looks.Find(look => look.Id == id) is { } found) character.SetBody(layer, found);
        else Log.Warning($"[Glamour] Missing sprite for body {layer} id={id}");
    }

    public static void EquipById(CharacterRig? character, RigLayer layer, List<SpriteGroup>? looks, string? id)
    {
        if (character is null || looks is null || string.IsNullOrEmpty(id)) return;
        // The same helmet may stand in the list under another prefix.
        var key = ExtractSlotKey(id, HelmetMark);
        var found = layer != RigLayer.Helmet ? looks.Find(look => look.Id == id)
            : key.Length > 0 ? looks.Find(look => ExtractSlotKey(look.Id, HelmetMark) == key)
            : null;
        if (found is null) character.Unequip(layer);
        else character.Equip(layer, found);
    }

    private static string SpriteIdOf(GlamourSlotType slot) => GetGlamourSpriteId(GlamourSystem.GetEquippedId(slot));
}
