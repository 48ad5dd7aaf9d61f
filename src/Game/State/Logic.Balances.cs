namespace Dunmere;

/// <summary>What the player owns. A balance that changes tells its listeners; no setter clamps, but a full purse stays full.</summary>
public static partial class Logic
{
    public static event Action<int>? CoinsChanged;
    public static event Action<int>? CrystalsChanged;
    public static event Action<int>? StarDustChanged;
    public static event Action<int>? PrestigeCurrencyChanged;
    public static event Action<int>? SkillPointsChanged;
    public static event Action<int>? SkillPointsTotalChanged;

    public static int Coins
    {
        get => SlotPrefs.GetInt("Coins");
        set => SetCountedBalance("Coins", value, CoinsChanged);
    }

    public static int Crystals
    {
        get => SlotPrefs.GetInt("Crystals");
        set => SetCountedBalance("Crystals", value, CrystalsChanged);
    }

    public static int StarDust
    {
        get => SlotPrefs.GetInt("StarDust");
        set => SetBalance("StarDust", value, StarDustChanged);
    }

    public static int PrestigeCurrency
    {
        get => SlotPrefs.GetInt("PrestigeCurrency");
        set => SetBalance("PrestigeCurrency", value, PrestigeCurrencyChanged);
    }

    public static int SkillPoints
    {
        get => SlotPrefs.GetInt("SkillPoints");
        set => SetBalance("SkillPoints", value, SkillPointsChanged);
    }

    public static int SkillPointsTotal
    {
        get => SlotPrefs.GetInt("SkillPointsTotal");
        set => SetBalance("SkillPointsTotal", value, SkillPointsTotalChanged);
    }

    /// <summary>Coins gathered in a greed run, paid out when its loot box is opened.</summary>
    public static int GreedLootCoins { get => SlotPrefs.GetInt("GreedLootCoins"); set => SetLedger("GreedLootCoins", value); }

    /// <summary>The number of the crystal pack bought last; 0 for none.</summary>
    public static int LastCrystalPackBought
    {
        get => SlotPrefs.GetInt("LastCrystalPackBought");
        set => SetLedger("LastCrystalPackBought", value);
    }

    /// <summary>Tells all listeners the present balances, after balances were written around their setters.</summary>
    public static void NotifyCurrencyChanged()
    {
        CoinsChanged?.Invoke(Coins);
        CrystalsChanged?.Invoke(Crystals);
        StarDustChanged?.Invoke(StarDust);
        PrestigeCurrencyChanged?.Invoke(PrestigeCurrency);
        SkillPointsChanged?.Invoke(SkillPoints);
        SkillPointsTotalChanged?.Invoke(SkillPointsTotal);
    }

    private static void SetBalance(string name, int value, Action<int>? changed)
    {
        var old = SlotPrefs.GetInt(name);
        value = KeepFull(old, value);
        if (value == old) return;
        SlotPrefs.SetInt(name, value);
        changed?.Invoke(value);
    }

    private static void SetCountedBalance(string name, int value, Action<int>? changed)
    {
        var old = SlotPrefs.GetInt(name);
        value = KeepFull(old, value);
        if (value == old || ResetGuard.IsResetting) return;
        SeedEarnedTotal(name);
        if (value > old) AddTo(SlotPrefs.Key(name, "EarnedTotal"), value - old);
        else AddTo(SlotPrefs.Key(name, "SpentTotal"), old - value);
        SetBalance(name, value, changed);
    }

    /// <summary>Who adds to a balance may get past the greatest number, and the sum has come round at the other end.</summary>
    private static int KeepFull(int old, int value) => old > 0 && value < int.MinValue + old ? int.MaxValue : value;

    private static void AddTo(string key, int amount) =>
        Prefs.SetInt(key, (int)Math.Clamp((long)Prefs.GetInt(key) + amount, int.MinValue, int.MaxValue));

    internal static void ResetEvents()
    {
        CoinsChanged = CrystalsChanged = StarDustChanged = PrestigeCurrencyChanged = null;
        SkillPointsChanged = SkillPointsTotalChanged = null;
    }
}
