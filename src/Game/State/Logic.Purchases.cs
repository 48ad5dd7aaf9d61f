namespace Dunmere;

/// <summary>Currency that was paid for with real money.</summary>
public static partial class Logic
{
    /// <summary>
    /// Pays out a purchase once for each receipt, into the active slot, and saves. False when that receipt was paid out
    /// before. No listener is told; see <see cref="NotifyCurrencyChanged"/>. Another hero gets what he has bought when he is played.
    /// </summary>
    public static bool TrySavePurchaseWallet(string receiptKey, int coins, int crystals, int crystalPackIndex, string? buyer = null)
    {
        if (string.IsNullOrWhiteSpace(receiptKey)) throw new ArgumentException("Purchase receipt key is required.");
        if (coins < 0 || crystals < 0)
            throw new ArgumentOutOfRangeException(null, "Purchase currency cannot be negative.");
        if (Prefs.GetInt(receiptKey) == 1) return false;

        if ((buyer ?? progressSlot) == progressSlot)
        {
            SavePurchasedCurrency("Coins", coins);
            SavePurchasedCurrency("Crystals", crystals);
            if (crystalPackIndex >= 0) LastCrystalPackBought = crystalPackIndex;
        }
        PaidOrders.Add(receiptKey, coins, crystals, buyer: buyer);
        Prefs.Save();
        return true;
    }

    internal static void SavePurchasedCurrency(string currency, int amount)
    {
        if (amount == 0) return;
        SeedEarnedTotal(currency);
        AddTo(SlotPrefs.Key(currency, "EarnedTotal"), amount);
        SetLedger(currency + "EarnedIap", SlotPrefs.GetInt(currency + "EarnedIap") + amount);
        AddTo(SlotPrefs.Key(currency), amount);
    }
}
