namespace Dunmere;

/// <summary>Gear that the shop sells for real money: how it is rolled, and how it reaches the board.</summary>
public sealed partial class DataManager
{
    /// <summary>Gear that beats what the hero wears; none when a number of tries gives none.</summary>
    public LootItemData? CreateDirectPaidGearOffer(DirectGearOfferShopTierConfig? tier, bool forceBow)
    {
        if (string.IsNullOrEmpty(tier?.purchase_name)) return null;
        var channel = new PaidGearOfferChannelConfig
        {
            enabled = true,
            ttl_minutes = 0,
            min_level_bonus = tier.min_level_bonus,
            max_level_bonus = tier.max_level_bonus,
            sword_weight = tier.sword_weight,
            shield_weight = tier.shield_weight,
            armor_weight = tier.armor_weight,
            bow_weight = tier.bow_weight,
        };
        var paidTier = new PaidGearOfferTierConfig
        {
            id = tier.id,
            purchase_name = tier.purchase_name,
            max_world = int.MaxValue,
            crystal_price = 0,
            min_level_bonus = tier.min_level_bonus,
            max_level_bonus = tier.max_level_bonus,
        };
        var tries = forceBow ? 8 : Math.Max(2 * BuildGearOfferTypes(channel).Count, 1);
        for (var i = 0; i < tries; i++)
        {
            var level = GetPaidRebirthOfferBaseLootLevel();
            var offer = forceBow
                ? CreateLockedGearOfferForType("paid", channel, LootItemType.Bow, level, GetDropQualitySettings(), "direct_shop", paidTier)
                : CreateLockedGearOffer("paid", channel, "direct_shop", level, paidTier);
            if (IsLockedGearOfferUpgrade(offer)) return offer;
        }
        return null;
    }

    /// <summary>Lays bought gear on the board, once for each delivery however often the store reports it.</summary>
    public bool DeliverDirectPaidGearOffer(LootItemData? capturedOffer, string deliveryId)
    {
        // While other progress is taken over, the board is not saved: the order must stay open.
        if (ResetGuard.IsResetting || capturedOffer?.gearOffer is not { } offer || deliveryId.Length == 0) return false;
        var marker = SlotPrefs.Key("PaidGearDelivered.", deliveryId);
        if (Prefs.GetInt(marker) == 1 || HasCommerceDelivery(deliveryId)) return true;

        var item = Json.Read<LootItemData>(Json.Write(capturedOffer))!;
        item.kind = LootItemKind.Gear;
        item.gearOffer = null;
        item.prestigeCarryEligible = true;
        item.prestigeCarryCount = 0;
        item.commerceDeliveryId = deliveryId;
        NormalizeTypedLootItem(item);
        chest.Insert(0, item);
        SaveBoard();
        Prefs.SetInt(marker, 1);
        Prefs.Save();
        // The shop lets its pictures go when it closes, and the board shows this one from now on.
        EquipmentArtRuntime.TryRetainPreparedItemIcon(item, EquipmentArtScope.Menu);
        // It lies at the beginning. Behind the shop the board goes back there, but never under the player's finger.
        if (MenuPresentationGate.IsBlockingSurfaceShowing) Hub?.chestSlots?.Scroll.VerticalPosition = 1;
        Hub?.UpdateSlots();
        TrackGearOffer("gear_offer_claimed", item, offer, "iap", 0);
        return true;
    }

    public bool HasCommerceDelivery(string deliveryId) => FindCommerceDelivery(deliveryId) is not null;

    public LootItemData? FindCommerceDelivery(string deliveryId) =>
        chest.Concat(equippedItems).FirstOrDefault(item => item?.commerceDeliveryId == deliveryId);

    /// <summary>The hero's level, or what his farthest stage asks for when that is more.</summary>
    private int GetPaidRebirthOfferBaseLootLevel()
    {
        var level = Math.Max(Logic.Level, 1);
        return Math.Max(level, stageLootLevelSettings?.GetRandomLevel(GetCurrentRebirthCycleStage(), level) ?? level);
    }
}
