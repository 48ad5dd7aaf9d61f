/*
 * Keeps running sums of earned and spent coins and crystals as integer entries of the active save
 * slot. A grant or a cost goes to the Register method of its source, which drops amounts of zero
 * or less and adds the rest through the matching property; the setter then stores the new sum
 * through SetLedger, which never lets it fall below zero. The Register methods touch neither the
 * balances nor the two earned and two spent totals, so a caller that registers a source has not
 * moved any money. Reading an earned total can write as well: the first read stores a starting
 * value taken from the balance.
 */
namespace Dunmere;

/// <summary>
/// Lifetime sums of what was earned and spent, by source. The balances feed the totals by themselves; whoever grants or
/// spends a currency registers the amount once more under its source. Ledgers never change a balance.
/// </summary>
public static partial class Logic
{
    /// <summary>
    /// The getter may store the seed before it returns. With a balance of 500 and no entry yet,
    /// adding 20 through this property reads and stores 500, then writes 520.
    /// </summary>
    public static int CoinsEarnedTotal { get => SeedEarnedTotal("Coins"); set => SetLedger("CoinsEarnedTotal", value); }
    public static int CoinsEarnedAds { get => SlotPrefs.GetInt("CoinsEarnedAds"); set => SetLedger("CoinsEarnedAds", value); }
    public static int CoinsEarnedGameplayBattle
    {
        get => SlotPrefs.GetInt("CoinsEarnedGameplayBattle");
        set => SetLedger("CoinsEarnedGameplayBattle", value);
    }
    public static int CoinsEarnedGameplayLoot
    {
        get => SlotPrefs.GetInt("CoinsEarnedGameplayLoot");
        set => SetLedger("CoinsEarnedGameplayLoot", value);
    }
    public static int CoinsEarnedQuests { get => SlotPrefs.GetInt("CoinsEarnedQuests"); set => SetLedger("CoinsEarnedQuests", value); }
    public static int CoinsEarnedDaily { get => SlotPrefs.GetInt("CoinsEarnedDaily"); set => SetLedger("CoinsEarnedDaily", value); }

    /// <summary>Kept under two names, since older saves have only the second.</summary>
    public static int CoinsEarnedArena
    {
        // The second entry is only the default for when the first is absent. A save with 300 under
        // the second name alone reads as 300; registering 50 more then writes 350 under both, and
        // from there on the first name answers.
        get => SlotPrefs.GetInt("CoinsEarnedArena", SlotPrefs.GetInt("CoinsEarnedArenaTotal"));
        set
        {
            // Both entries get the same clamped sum. Were only the first written, a reader of the
            // second name would stay at the old value.
            SetLedger("CoinsEarnedArena", value);
            SetLedger("CoinsEarnedArenaTotal", value);
        }
    }

    /// <summary>
    /// This and the ads bonus below split the arena sum into parts. They are stored by themselves,
    /// and nothing here checks that they add up to CoinsEarnedArena.
    /// </summary>
    public static int CoinsEarnedArenaBase
    {
        get => SlotPrefs.GetInt("CoinsEarnedArenaBase");
        set => SetLedger("CoinsEarnedArenaBase", value);
    }
    public static int CoinsEarnedArenaAdsBonus
    {
        get => SlotPrefs.GetInt("CoinsEarnedArenaAdsBonus");
        set => SetLedger("CoinsEarnedArenaAdsBonus", value);
    }
    public static int CoinsEarnedAdsShop { get => SlotPrefs.GetInt("CoinsEarnedAdsShop"); set => SetLedger("CoinsEarnedAdsShop", value); }
    public static int CoinsEarnedExchange
    {
        get => SlotPrefs.GetInt("CoinsEarnedExchange");
        set => SetLedger("CoinsEarnedExchange", value);
    }
    public static int CoinsEarnedIap { get => SlotPrefs.GetInt("CoinsEarnedIap"); set => SetLedger("CoinsEarnedIap", value); }

    /// <summary>
    /// Unlike the earned total, this one has no seed: without an entry it falls back to the default
    /// of GetInt, whatever the balance was.
    /// </summary>
    public static int CoinsSpentTotal { get => SlotPrefs.GetInt("CoinsSpentTotal"); set => SetLedger("CoinsSpentTotal", value); }
    public static int CoinsSpentLevelUp { get => SlotPrefs.GetInt("CoinsSpentLevelUp"); set => SetLedger("CoinsSpentLevelUp", value); }
    public static int CoinsSpentGambler { get => SlotPrefs.GetInt("CoinsSpentGambler"); set => SetLedger("CoinsSpentGambler", value); }
    public static int CoinsSpentGlamour { get => SlotPrefs.GetInt("CoinsSpentGlamour"); set => SetLedger("CoinsSpentGlamour", value); }
    public static int CoinsSpentSkill { get => SlotPrefs.GetInt("CoinsSpentSkill"); set => SetLedger("CoinsSpentSkill", value); }

    /// <summary>
    /// The name in the setter must stay equal to the one SeedEarnedTotal puts together from
    /// "Crystals" and "EarnedTotal". If they differed, sums would be written to one entry and read
    /// from another.
    /// </summary>
    public static int CrystalsEarnedTotal { get => SeedEarnedTotal("Crystals"); set => SetLedger("CrystalsEarnedTotal", value); }
    public static int CrystalsEarnedAds { get => SlotPrefs.GetInt("CrystalsEarnedAds"); set => SetLedger("CrystalsEarnedAds", value); }
    public static int CrystalsEarnedGameplayBattle
    {
        get => SlotPrefs.GetInt("CrystalsEarnedGameplayBattle");
        set => SetLedger("CrystalsEarnedGameplayBattle", value);
    }
    public static int CrystalsEarnedGameplayLoot
    {
        get => SlotPrefs.GetInt("CrystalsEarnedGameplayLoot");
        set => SetLedger("CrystalsEarnedGameplayLoot", value);
    }
    public static int CrystalsEarnedQuests
    {
        get => SlotPrefs.GetInt("CrystalsEarnedQuests");
        set => SetLedger("CrystalsEarnedQuests", value);
    }
    public static int CrystalsEarnedDaily
    {
        get => SlotPrefs.GetInt("CrystalsEarnedDaily");
        set => SetLedger("CrystalsEarnedDaily", value);
    }
    public static int CrystalsEarnedAdsShop
    {
        get => SlotPrefs.GetInt("CrystalsEarnedAdsShop");
        set => SetLedger("CrystalsEarnedAdsShop", value);
    }
    public static int CrystalsEarnedIap { get => SlotPrefs.GetInt("CrystalsEarnedIap"); set => SetLedger("CrystalsEarnedIap", value); }

    /// <summary>
    /// Assigning replaces the sum, so whoever adds to it has to read it first, as the compound
    /// assignments in the Register methods do for the single sources.
    /// </summary>
    public static int CrystalsSpentTotal { get => SlotPrefs.GetInt("CrystalsSpentTotal"); set => SetLedger("CrystalsSpentTotal", value); }
    public static int CrystalsSpentGambler
    {
        get => SlotPrefs.GetInt("CrystalsSpentGambler");
        set => SetLedger("CrystalsSpentGambler", value);
    }
    public static int CrystalsSpentGlamour
    {
        get => SlotPrefs.GetInt("CrystalsSpentGlamour");
        set => SetLedger("CrystalsSpentGlamour", value);
    }
    public static int CrystalsSpentSkill { get => SlotPrefs.GetInt("CrystalsSpentSkill"); set => SetLedger("CrystalsSpentSkill", value); }
    public static int CrystalsSpentSpeedup
    {
        get => SlotPrefs.GetInt("CrystalsSpentSpeedup");
        set => SetLedger("CrystalsSpentSpeedup", value);
    }
    public static int CrystalsSpentResurrect
    {
        get => SlotPrefs.GetInt("CrystalsSpentResurrect");
        set => SetLedger("CrystalsSpentResurrect", value);
    }
    public static int CrystalsSpentExchange
    {
        get => SlotPrefs.GetInt("CrystalsSpentExchange");
        set => SetLedger("CrystalsSpentExchange", value);
    }
    public static int CrystalsSpentGearOffer
    {
        get => SlotPrefs.GetInt("CrystalsSpentGearOffer");
        set => SetLedger("CrystalsSpentGearOffer", value);
    }

    /// <summary>
    /// The pattern of the Register methods: read the sum, add, and write it back through the
    /// property. A sum of 120 becomes 150 for an amount of 30. For 0 or -30 nothing is written at
    /// all, so a correction cannot be booked as a negative amount.
    /// </summary>
    public static void RegisterCoinsEarnedGameplayBattle(int amount) { if (amount > 0) CoinsEarnedGameplayBattle += amount; }
    public static void RegisterCoinsEarnedGameplayLoot(int amount) { if (amount > 0) CoinsEarnedGameplayLoot += amount; }
    public static void RegisterCoinsEarnedAds(int amount) { if (amount > 0) CoinsEarnedAds += amount; }
    public static void RegisterCoinsEarnedQuests(int amount) { if (amount > 0) CoinsEarnedQuests += amount; }
    public static void RegisterCoinsEarnedDaily(int amount) { if (amount > 0) CoinsEarnedDaily += amount; }
    public static void RegisterCoinsEarnedAdsShop(int amount) { if (amount > 0) CoinsEarnedAdsShop += amount; }
    public static void RegisterCoinsEarnedExchange(int amount) { if (amount > 0) CoinsEarnedExchange += amount; }
    public static void RegisterCoinsEarnedIap(int amount) { if (amount > 0) CoinsEarnedIap += amount; }

    /// <summary>
    /// Each of the three amounts is tested alone, so one that is zero does not hold back the
    /// others. For 150, 100 and 50 three sums grow; for 100, 100 and 0 the bonus entry is left
    /// untouched. The caller has to pass a total that fits its parts.
    /// </summary>
    public static void RegisterCoinsEarnedArena(int totalAmount, int baseAmount, int adsBonusAmount)
    {
        // This goes through the property with two names, so one call updates both arena entries.
        if (totalAmount > 0) CoinsEarnedArena += totalAmount;
        if (baseAmount > 0) CoinsEarnedArenaBase += baseAmount;
        if (adsBonusAmount > 0) CoinsEarnedArenaAdsBonus += adsBonusAmount;
    }

    /// <summary>
    /// Costs are passed as positive numbers. A price of 30 given as -30 would be ignored and
    /// missing from the sum.
    /// </summary>
    public static void RegisterCoinsSpentLevelUp(int amount) { if (amount > 0) CoinsSpentLevelUp += amount; }
    public static void RegisterCoinsSpentGambler(int amount) { if (amount > 0) CoinsSpentGambler += amount; }
    public static void RegisterCoinsSpentGlamour(int amount) { if (amount > 0) CoinsSpentGlamour += amount; }
    public static void RegisterCoinsSpentSkill(int amount) { if (amount > 0) CoinsSpentSkill += amount; }

    /// <summary>
    /// Crystals follow the same rule as coins, in entries of their own. An exchange between the two
    /// therefore needs two calls, one for the crystals spent and one for the coins earned.
    /// </summary>
    public static void RegisterCrystalsEarnedGameplayBattle(int amount) { if (amount > 0) CrystalsEarnedGameplayBattle += amount; }
    public static void RegisterCrystalsEarnedGameplayLoot(int amount) { if (amount > 0) CrystalsEarnedGameplayLoot += amount; }
    public static void RegisterCrystalsEarnedAds(int amount) { if (amount > 0) CrystalsEarnedAds += amount; }
    public static void RegisterCrystalsEarnedQuests(int amount) { if (amount > 0) CrystalsEarnedQuests += amount; }
    public static void RegisterCrystalsEarnedDaily(int amount) { if (amount > 0) CrystalsEarnedDaily += amount; }
    public static void RegisterCrystalsEarnedAdsShop(int amount) { if (amount > 0) CrystalsEarnedAdsShop += amount; }
    public static void RegisterCrystalsEarnedIap(int amount) { if (amount > 0) CrystalsEarnedIap += amount; }

    public static void RegisterCrystalsSpentGambler(int amount) { if (amount > 0) CrystalsSpentGambler += amount; }
    public static void RegisterCrystalsSpentGlamour(int amount) { if (amount > 0) CrystalsSpentGlamour += amount; }
    public static void RegisterCrystalsSpentSkill(int amount) { if (amount > 0) CrystalsSpentSkill += amount; }
    public static void RegisterCrystalsSpentSpeedup(int amount) { if (amount > 0) CrystalsSpentSpeedup += amount; }
    public static void RegisterCrystalsSpentResurrect(int amount) { if (amount > 0) CrystalsSpentResurrect += amount; }
    public static void RegisterCrystalsSpentExchange(int amount) { if (amount > 0) CrystalsSpentExchange += amount; }
    public static void RegisterCrystalsSpentGearOffer(int amount) { if (amount > 0) CrystalsSpentGearOffer += amount; }

    /// <summary>
    /// The setters above all end here, so the lower bound of zero holds for whatever is assigned:
    /// -5 is stored as 0.
    /// </summary>
    private static void SetLedger(string name, int value) => SlotPrefs.SetInt(name, Math.Max(0, value));

    /// <summary>The earned total, which starts with the balance that was there before ledgers were kept.</summary>
    private static int SeedEarnedTotal(string currency)
    {
        // The full key is built once, so that the test, the seed and the read below are sure to
        // mean the same entry.
        var key = SlotPrefs.Key(currency, "EarnedTotal");
        // Presence is tested, not the value, because 0 is a valid sum: a total stored as 0 must
        // not be seeded again when the balance later stands at 80. A negative balance gives a seed
        // of 0. The total has to be read before a grant raises the balance: if 500 had already
        // become 520, the seed would hold the new 20, and adding them would give 540.
        if (!Prefs.Has(key)) Prefs.SetInt(key, Math.Max(0, SlotPrefs.GetInt(currency)));
        return Prefs.GetInt(key);
    }
}
