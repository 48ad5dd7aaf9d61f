namespace Dunmere;

/// <summary>Which boosters are in force: bought for ever, counted in battles, or running by the clock.</summary>
public static class Boosters
{
    public static bool IsDoubleDamageActive =>
        IsActive(Logic.Iap1, DataManager.instance?.useTimerDoubleDamage, DataManager.RuntimeDoubleDamageActive, "doubleDamage_active");

    public static bool IsDoubleHPActive =>
        IsActive(Logic.Iap2, DataManager.instance?.useTimerDoubleHP, DataManager.RuntimeDoubleHPActive, "doubleHP_active");

    public static bool IsXpBoostActive =>
        IsActive(Logic.IapXp, DataManager.instance?.useTimerXPBoost, DataManager.RuntimeXpBoostActive, "xpBoost_active");

    private static bool IsActive(bool isBought, bool? runsByTime, bool isCounted, string timer) =>
        isBought || (runsByTime == true ? Logic.GetTimer(timer) != TimeSpan.Zero : isCounted);
}
