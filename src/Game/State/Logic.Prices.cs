/*
 * Keeps the prices of the active slot in the preference store and lowers part of them once a day.
 * Each property is a direct view of one slot entry, so a write is seen by the next read and no
 * copy is held here. ApplyDailyPriceDecay takes one off each decaying price, then stamps the slot
 * with the day so that later calls on that day change nothing.
 */
namespace Dunmere;

/// <summary>Prices that climb with each purchase; most of them fall by a step on each day of play.</summary>
public static partial class Logic
{
    public static int PriceLevelCurrent
    {
        get => SlotPrefs.GetInt("PriceLevelCurrent");
        set => SlotPrefs.SetInt("PriceLevelCurrent", value);
    }
    public static int PriceSkillCurrent
    {
        get => SlotPrefs.GetInt("PriceSkillCurrent");
        set => SlotPrefs.SetInt("PriceSkillCurrent", value);
    }
    public static int PriceChestCurrent
    {
        get => SlotPrefs.GetInt("PriceChestCurrent");
        set => SlotPrefs.SetInt("PriceChestCurrent", value);
    }
    public static int PriceDamageCurrent
    {
        get => SlotPrefs.GetInt("PriceDamageCurrent");
        set => SlotPrefs.SetInt("PriceDamageCurrent", value);
    }
    public static int PriceHPCurrent { get => SlotPrefs.GetInt("PriceHPCurrent"); set => SlotPrefs.SetInt("PriceHPCurrent", value); }
    public static int PriceXPCurrent { get => SlotPrefs.GetInt("PriceXPCurrent"); set => SlotPrefs.SetInt("PriceXPCurrent", value); }
    public static int PriceResurrectCurrent
    {
        get => SlotPrefs.GetInt("PriceResurrectCurrent");
        set => SlotPrefs.SetInt("PriceResurrectCurrent", value);
    }
    public static int PriceMagicCurrent
    {
        get => SlotPrefs.GetInt("PriceMagicCurrent");
        set => SlotPrefs.SetInt("PriceMagicCurrent", value);
    }

    /// <summary>
    /// The haircut, helmet and gambler prices are left out of ApplyDailyPriceDecay, so they keep
    /// their value from day to day.
    /// </summary>
    public static int PriceHaircutCurrent
    {
        get => SlotPrefs.GetInt("PriceHaircutCurrent");
        set => SlotPrefs.SetInt("PriceHaircutCurrent", value);
    }
    public static int PriceHelmetCurrent
    {
        get => SlotPrefs.GetInt("PriceHelmetCurrent");
        set => SlotPrefs.SetInt("PriceHelmetCurrent", value);
    }
    public static int PriceGamblerCurrent
    {
        get => SlotPrefs.GetInt("PriceGamblerCurrent");
        set => SlotPrefs.SetInt("PriceGamblerCurrent", value);
    }

    /// <summary>One step down for each price, once on a day (UTC) of play, however many days have passed.</summary>
    public static void ApplyDailyPriceDecay()
    {
        var today = UtcToday;
        // The stamp is a slot entry, so each hero has his own daily step. Only equality is tested:
        // after five days away a price of 7 drops to 6, not to 2.
        if (SlotPrefs.GetInt("daily_price_decay_day") == today) return;
        PriceLevelCurrent = Decayed(PriceLevelCurrent);
        PriceSkillCurrent = Decayed(PriceSkillCurrent);
        PriceChestCurrent = Decayed(PriceChestCurrent);
        PriceDamageCurrent = Decayed(PriceDamageCurrent);
        PriceHPCurrent = Decayed(PriceHPCurrent);
        PriceXPCurrent = Decayed(PriceXPCurrent);
        PriceResurrectCurrent = Decayed(PriceResurrectCurrent);
        PriceMagicCurrent = Decayed(PriceMagicCurrent);
        SlotPrefs.SetInt("daily_price_decay_day", today);

        // A price of 1 goes to 0 and then stays there; a stored value below 0 comes back as 0.
        static int Decayed(int step) => Math.Max(0, step - 1);
    }
}
