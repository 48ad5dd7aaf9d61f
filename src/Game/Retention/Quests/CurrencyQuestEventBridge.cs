namespace Dunmere;

/// <summary>Watches the balances and tells the quests of spending, so that the many places that spend need not.</summary>
public static class CurrencyQuestEventBridge
{
    private static bool _initialized;
    private static int _lastCoins, _lastCrystals;

    public static void Initialize()
    {
        if (_initialized) return;
        _initialized = true;
        TakeBalances();
        Logic.CoinsChanged += OnCoinsChanged;
        Logic.CrystalsChanged += OnCrystalsChanged;
        AppState.Quitting += Shutdown;
    }

    public static void Shutdown()
    {
        Logic.CoinsChanged -= OnCoinsChanged;
        Logic.CrystalsChanged -= OnCrystalsChanged;
        AppState.Quitting -= Shutdown;
        _initialized = false;
    }

    /// <summary>Another slot or a cloud copy brings other balances without an event, and the difference was not spent.</summary>
    public static void TakeBalances() => (_lastCoins, _lastCrystals) = (Logic.Coins, Logic.Crystals);

    /// <summary>Collected coins are reported by whoever grants them.</summary>
    private static void OnCoinsChanged(int coins)
    {
        var spent = _lastCoins - coins;
        _lastCoins = coins;
        if (spent > 0) QuestEventBus.Raise("spend_coins", spent);
    }

    private static void OnCrystalsChanged(int crystals)
    {
        var gained = crystals - _lastCrystals;
        _lastCrystals = crystals;
        if (gained != 0) QuestEventBus.Raise(gained > 0 ? "collect_crystals" : "spend_crystals", Math.Abs(gained));
    }
}
