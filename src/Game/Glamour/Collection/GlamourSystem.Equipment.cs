namespace Dunmere;

/// <summary>What the hero wears: one item in each slot.</summary>
public static partial class GlamourSystem
{
    /// <summary>The item with the hair that the hero was born with; empty when the catalogue has none.</summary>
    public static string DefaultHairId => GetDefinitionBySpriteId(Wardrobe.DefaultHair, GlamourSlotType.Hair);

    /// <summary>
    /// The id of what is worn in a slot, empty for nothing. A look that has left the catalogue stays stored: it may come back. Until then
    /// the hero has his own hair.
    /// </summary>
    public static string GetEquippedId(GlamourSlotType slot) =>
        StoredId(slot) is var id && (id.Length == 0 || Definitions.ContainsKey(id)) ? id
        : slot == GlamourSlotType.Hair ? DefaultHairId
        : "";

    private static string StoredId(GlamourSlotType slot) => slot switch
    {
        GlamourSlotType.Hair => _save?.equippedHairId,
        GlamourSlotType.Helmet => _save?.equippedHelmetId,
        GlamourSlotType.Glasses => _save?.equippedGlassesId,
        GlamourSlotType.Cape => _save?.equippedCapeId,
        GlamourSlotType.Beard => _save?.equippedBeardId,
        _ => null,
    } ?? "";

    public static bool IsEquipped(GlamourItemDefinition item) => GetEquippedId(item.slot) == item.id;

    /// <param name="raiseEvent">Quests and achievements hear of it.</param>
    /// <param name="notifyPresentation">The hero and the screens show it.</param>
    public static void Equip(string? id, bool raiseEvent, bool notifyPresentation)
    {
        if (!IsInitialized || GetDefinition(id) is not { } item || GetState(id) is not { level: >= 0 } state) return;
        var isChanged = !IsEquipped(item);
        SetEquippedId(item.slot, item.id);
        state.isNew = false;
        if (raiseEvent && isChanged) ReportEquipped(item);
        if (notifyPresentation) SaveAndShowEquipment();
        else Save();
    }

    public static void Unequip(GlamourSlotType slot)
    {
        if (!IsInitialized) return;
        SetEquippedId(slot, "");
        SaveAndShowEquipment();
    }

    public static void UnequipAll()
    {
        if (!IsInitialized) return;
        foreach (var slot in Enum.GetValues<GlamourSlotType>()) SetEquippedId(slot, "");
        SaveAndShowEquipment();
    }

    /// <summary>As the player does it: under a wig comes the hero's own hair.</summary>
    public static void TakeOff(GlamourSlotType slot)
    {
        if (slot == GlamourSlotType.Hair && DefaultHairId is { Length: > 0 } hair) Equip(hair, raiseEvent: true, notifyPresentation: true);
        else Unequip(slot);
    }

    /// <summary>The id of the item with exactly this look; empty for none.</summary>
    public static string GetDefinitionBySpriteId(string spriteId, GlamourSlotType slot) =>
        Definitions.Values.FirstOrDefault(item => item.slot == slot && item.spriteId == spriteId)?.id ?? "";

    /// <summary>Also finds hair and helmets whose look once stood under another prefix.</summary>
    private static string? FindDefinitionIdBySpriteId(string? spriteId, GlamourSlotType slot)
    {
        if (string.IsNullOrEmpty(spriteId)) return null;
        var exact = GetDefinitionBySpriteId(spriteId, slot) is { Length: > 0 } id ? id : null;
        var key = ExtractSlotKey(spriteId, slot);
        if (key.Length == 0 || (slot == GlamourSlotType.Hair && exact is not null)) return exact;
        return Definitions.Values.FirstOrDefault(item => item.slot == slot && ExtractSlotKey(item.spriteId, slot) == key)?.id ?? exact;
    }

    private static string ExtractSlotKey(string spriteId, GlamourSlotType slot) =>
        slot is GlamourSlotType.Hair or GlamourSlotType.Helmet ? CharacterExtensions.ExtractSlotKey(spriteId, $"{slot}.") : "";

    private static void SetEquippedId(GlamourSlotType slot, string id)
    {
        switch (slot)
        {
            case GlamourSlotType.Hair: _save!.equippedHairId = id; break;
            case GlamourSlotType.Helmet: _save!.equippedHelmetId = id; break;
            case GlamourSlotType.Glasses: _save!.equippedGlassesId = id; break;
            case GlamourSlotType.Cape: _save!.equippedCapeId = id; break;
            case GlamourSlotType.Beard: _save!.equippedBeardId = id; break;
        }
    }

    private static void ReportEquipped(GlamourItemDefinition item)
    {
        RaiseQuestEvent("cosmetic_equip");
        var social = SocialManager.instance.Alive();
        if (item.slot == GlamourSlotType.Helmet) social?.ReportAchievement("helmet1");
        else if (item is { slot: GlamourSlotType.Hair, spriteId: not Wardrobe.DefaultHair }) social?.ReportAchievement("hairdress1");
    }

    private static void SaveAndShowEquipment()
    {
        Save();
        NotifyChanged(refreshCharacter: true, refreshCollectionUi: false);
        EquipmentChanged?.Invoke();
    }
}
