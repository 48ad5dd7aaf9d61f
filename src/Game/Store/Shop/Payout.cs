namespace Dunmere;

/// <summary>Currency has arrived from the shop.</summary>
public static class Payout
{
    /// <summary>Tells the player, and renews every screen whose prices he may be able to pay now.</summary>
    public static void Announce(int coins, int crystals)
    {
        if (coins > 0)
        {
            RewardedPlate.instance?.ShowReward(coins);
            CoinsTopBar.instance?.Blink();
        }
        if (crystals > 0)
        {
            RewardedPlate.instance?.ShowCrystalReward(crystals);
            CrystalsTopBar.instance?.Blink();
        }
        UpgraderMenu.instance.Alive()?.ManualUpdate();
        RefreshPrices();
    }

    /// <summary>For whoever has changed what something costs or pays: the player sees it before he clicks.</summary>
    public static void RefreshPrices()
    {
        StoreCard.RefreshCards();
        if (MenuManager.instance.Alive() is not { } menus) return;
        if (menus.coinsShopMenu is { onScene: true } shop) shop.ManualUpdate();
        if (menus.promoMenu is PromoMenu { onScene: true } promo) promo.RefreshPitch();
        if (menus.speedupMenu is SpeedupMenu { onScene: true } speedup) speedup.RefreshPriceOnly();
        if (menus.generateMagicPopup is GenerateMagicPopup { onScene: true } brew) brew.ManualUpdate();
        if (menus.skillPopupMenu is SkillPopupMenu { onScene: true } skill) skill.RefreshUI();
        if (menus.gearOfferMenu is GearOfferMenu { onScene: true } offer) offer.RefreshPrices();
        if (menus.questsMenu is QuestMenu { onScene: true } quests) quests.RefreshRewards();
        GamblerMenu.RefreshAll();
        if (menus.loseMenu is LoseMenu { onScene: true } defeat) defeat.ManualUpdate();
    }
}
