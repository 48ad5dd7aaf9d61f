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
        StoreCard.RefreshCards();
        UpgraderMenu.instance.Alive()?.ManualUpdate();
        if (MenuManager.instance.Alive() is not { } menus) return;
        if (menus.speedupMenu is SpeedupMenu { onScene: true } speedup) speedup.RefreshPriceOnly();
        GamblerMenu.RefreshAll();
        if (menus.loseMenu is LoseMenu { onScene: true } defeat) defeat.ManualUpdate();
    }
}
