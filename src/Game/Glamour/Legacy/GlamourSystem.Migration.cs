/*
 * Carries the looks from before the collection over into it. TryMigrateLegacyItems moves the
 * helmets first, then the haircut if the sprite collection is there, clears the old bonuses and
 * sets the flag that ends further runs. If the haircuts aren't there yet, the flag stays unset and
 * a later call goes through everything again, helmets included.
 */
namespace Dunmere;

/// <summary>Before the collection, the hero had a haircut by number and a row of helmets, with bonuses of their own.</summary>
public static partial class GlamourSystem
{
    private const string MigratedKey = "GlamourLegacyMigrated";

    /// <summary>Turns the old looks of a slot into items of the collection, once.</summary>
    public static void TryMigrateLegacyItems(bool refreshPresentation)
    {
        if (!IsInitialized || SlotPrefs.GetFlag(MigratedKey)) return;
        var (hasUnlockedHelmets, wearsHelmet) = MigrateHelmets();
        if (SpriteCollection.Active?.Hair is { } haircuts)
        {
            MigrateHaircut(haircuts);
            // A worn helmet that found no item in the collection is cleared from the old fields.
            if (!wearsHelmet && (Logic.Helmet.Length > 0 || Logic.HelmetActive != 0)) (Logic.Helmet, Logic.HelmetActive) = ("", 0);
            ClearLegacyBonuses();
            SlotPrefs.SetFlag(MigratedKey, true);
        }
        else
        {
            Log.Warning("[GlamourMigration] Character/SpriteCollection/Hair not ready, will retry later.");
            // Helmets already moved have to be saved; with none moved there is nothing to save or
            // announce.
            if (!hasUnlockedHelmets && !wearsHelmet) return;
        }
        SaveWithTotals();
        NotifyChanged(refreshPresentation, refreshCollectionUi: true);
    }

    private static void MigrateHaircut(List<SpriteGroup> haircuts)
    {
        var index = Logic.Haircut;
        string? id = null;
        if (haircuts.ElementAtOrDefault(index) is { } haircut)
        {
            id = FindDefinitionIdBySpriteId(haircut.Id, GlamourSlotType.Hair);
            Log.Info($"[GlamourMigration] Hair index={index} spriteId='{haircut.Id}' matchDefId='{id ?? "null"}'");
            UnlockByDefinitionId(id);
        }
        else
        {
            Log.Warning($"[GlamourMigration] Hair index out of range: {index} (count={haircuts.Count})");
        }
        // A haircut without an item falls back to number 0, and the default hair is equipped
        // instead.
        if (id is null && index != 0) Logic.Haircut = 0;
        Equip(id ?? FindDefinitionIdBySpriteId(Wardrobe.DefaultHair, GlamourSlotType.Hair), raiseEvent: false, notifyPresentation: false);
    }

    private static (bool HasUnlocked, bool WearsOne) MigrateHelmets()
    {
        var hasUnlocked = false;
        string? worn = null;
        // HelmetUnlocked is a count from the start of the list: 3 means the entries 0 to 2. A worn
        // helmet from beyond it isn't found.
        foreach (var helmet in (DataManager.instance?.helmets ?? []).Take(Logic.HelmetUnlocked))
        {
            // The |= calls the unlock for each helmet, where || would stop after the first
            // success.
            hasUnlocked |= UnlockBySpriteId(helmet.icon, GlamourSlotType.Helmet);
            if (helmet.icon == Logic.Helmet) worn = FindDefinitionIdBySpriteId(helmet.icon, GlamourSlotType.Helmet);
        }
        Equip(worn, raiseEvent: false, notifyPresentation: false);
        return (hasUnlocked, worn is not null);
    }

    private static bool UnlockBySpriteId(string spriteId, GlamourSlotType slot) =>
        UnlockByDefinitionId(FindDefinitionIdBySpriteId(spriteId, slot));

    private static void ClearLegacyBonuses()
    {
        if ((Logic.HPSkillHaircut, Logic.ATKSkillHaircut, Logic.DEFSkillHaircut) != (0, 0, 0))
            Logic.HPSkillHaircut = Logic.ATKSkillHaircut = Logic.DEFSkillHaircut = 0;
        // A fresh Helmets has zeros throughout, so this clears all eight bonuses.
        if (HelmetMap.IsAnyBonusActive) HelmetMap.SetBonuses(new HelmetMap.Helmets());
    }
}
