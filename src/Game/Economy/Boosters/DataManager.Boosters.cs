namespace Dunmere;

/// <summary>Boosters run by time or by a number of battles, as the remote configuration says.</summary>
public sealed partial class DataManager
{
    /// <summary>So many charges mark a booster that was bought for good.</summary>
    private const int PermanentBoosterCount = 10;

    public BoosterCoinPricesConfig? boosterCoinPricesConfig;
    public BoosterUIConfig? boosterUIConfig;

    /// <summary>The crystals for hurrying a booster that has no ladder in the settings.</summary>
    public int[] levelCrystals = [5], skillCrystals = [12], chestCrystals = [8], damageCrystals = [6], hpCrystals = [6], xpCrystals = [6];

    public bool useTimerXPBoost;
    public bool useTimerDoubleHP;
    public bool useTimerDoubleDamage;

    /// <summary>Takes new remote values over. A booster that now runs by time loses the charges it had left.</summary>
    public void ApplyBoosterTimers(DunmereRemoteTuning tuning)
    {
        TakeBoosterTimers(tuning);
        if (useTimerDoubleDamage && Logic.DoubleDamageCount != PermanentBoosterCount)
        {
            Logic.DoubleDamageCount = 0;
            RuntimeDoubleDamageActive = false;
        }
        if (useTimerDoubleHP && Logic.DoubleHPCount != PermanentBoosterCount)
        {
            Logic.DoubleHPCount = 0;
            RuntimeDoubleHPActive = false;
        }
        if (useTimerXPBoost && Logic.BoostXPCount != PermanentBoosterCount)
        {
            Logic.BoostXPCount = 0;
            RuntimeXpBoostActive = false;
        }
    }

    private void TakeBoosterTimers(DunmereRemoteTuning tuning)
    {
        useTimerDoubleDamage = tuning.booster_doubleDamage_use_timer;
        useTimerDoubleHP = tuning.booster_doubleHP_use_timer;
        useTimerXPBoost = tuning.booster_xp_use_timer;
    }
}
