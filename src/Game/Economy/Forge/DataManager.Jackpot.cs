namespace Dunmere;

/// <summary>What makes crystal rolls of the forge better: a growing jackpot, and two tries each for the first three.</summary>
public sealed partial class DataManager
{
    private const string CrystalJackpotCountKey = "CrystalJackpotCount";
    private const string CrystalJackpotTargetKey = "CrystalJackpotTarget";
    private const string CrystalIntroRollCountKey = "CrystalIntroRollCount";
    private const int CrystalIntroBonusRolls = 3;
    private const int TopRarity = 4;

    public bool TryGetCrystalJackpotSettings([NotNullWhen(true)] out DropRewardSettings.JackpotSettings? settings)
    {
        settings = dropRewardSettings?.crystalJackpot;
        return settings is { enabled: true };
    }

    /// <summary>Certain once the drawn number of rolls is reached; before that a chance that grows with each miss.</summary>
    public bool ShouldTriggerCrystalJackpot(DropRewardSettings.JackpotSettings? settings)
    {
        if (settings is not { enabled: true }) return false;
        var count = GetCrystalJackpotCount();
        if (count >= GetCrystalJackpotTarget(settings)) return true;
        var chance = count < settings.startAfter
            ? settings.baseChance
            : Math.Min(settings.maxChance, settings.baseChance + settings.growthPerMiss * (count - settings.startAfter + 1));
        return Chance.Value < SingleMath.Clamp01(chance);
    }

    public void UpdateCrystalJackpotState(DropRewardSettings.JackpotSettings? settings, LootItemData item)
    {
        if (settings is not { enabled: true }) return;
        if (item.rarity >= TopRarity) ResetCrystalJackpot(settings);
        else SetCrystalJackpotCount(GetCrystalJackpotCount() + 1);
    }

    public static int GetCrystalJackpotCount() => SlotPrefs.GetInt(CrystalJackpotCountKey);
    public static void SetCrystalJackpotCount(int value) => SlotPrefs.SetInt(CrystalJackpotCountKey, Math.Max(value, 0));

    public static int GetCrystalJackpotTarget(DropRewardSettings.JackpotSettings settings)
    {
        var (low, high) = TargetBounds(settings);
        var target = SlotPrefs.GetInt(CrystalJackpotTargetKey);
        return target >= low && target <= high ? target : DrawTarget(low, high);
    }

    public static void ResetCrystalJackpot(DropRewardSettings.JackpotSettings settings)
    {
        SetCrystalJackpotCount(0);
        var (low, high) = TargetBounds(settings);
        DrawTarget(low, high);
    }

    public static bool ShouldApplyCrystalIntroBonus() => SlotPrefs.GetInt(CrystalIntroRollCountKey) < CrystalIntroBonusRolls;
    public static void IncrementCrystalIntroBonusCount() =>
        SlotPrefs.SetInt(CrystalIntroRollCountKey, SlotPrefs.GetInt(CrystalIntroRollCountKey) + 1);

    public LootItemData? CreateCrystalIntroBonusItem(DropRewardSettings.RewardSettings profile,
        bool forceLegendary, bool forceMagic, int lootLevel) =>
        RollForgeItem(profile, lootLevel, forceLegendary, forceMagic, out _, out _, out _);

    public static bool IsCrystalIntroBonusBetter(LootItemData? candidate, LootItemData? current)
    {
        if (candidate is null || current is null) return candidate is not null;
        return candidate.rarity == current.rarity ? candidate.amount > current.amount : candidate.rarity > current.rarity;
    }

    private static (int Low, int High) TargetBounds(DropRewardSettings.JackpotSettings settings)
    {
        var low = Math.Max(settings.minRolls, 1);
        return (low, Math.Max(settings.maxRolls, low));
    }

    private static int DrawTarget(int low, int high)
    {
        var target = Chance.Range(low, high + 1);
        SlotPrefs.SetInt(CrystalJackpotTargetKey, target);
        return target;
    }
}
