namespace Dunmere;

/// <summary>Skill points, and the kills that earn them. Once every skill is active, kills pay currency instead.</summary>
public sealed partial class DataManager
{
    private const string SkillPointKillCarryKey = "SkillPointKillCarry";

    public static event Action? SkillPointAdded;
    public static event Action? SkillPointKillProgressChanged;
    public static event Action? SkillPointKillRewardReady;
    public static event Action? SkillPointKillRewarded;

    /// <param name="setPending">The hub has yet to show the point.</param>
    public static void AddSkillPoint(bool setPending)
    {
        Logic.SkillPoints++;
        Logic.SkillPointsTotal++;
        DunmereAnalyticsEvents.SendEvent("Progression_SkillPoint",
            $"skill_points_total={Logic.SkillPointsTotal};{DunmereAnalyticsEvents.Context}");
        if (setPending) SlotPrefs.SetInt("SkillPointRewardPending", 1);
        SkillPointAdded?.Invoke();
    }

    /// <summary>A kill in a stage of the campaign. On stages below the best one, only a share of it counts.</summary>
    public void RecordSkillPointKill()
    {
        if (IsSkillPointKillMaxed() || IsSkillPointKillPending()) return;
        var kills = 1;
        if (GetReplayLevelDifference() == 0) SetSkillPointKillCarry(0);
        else
        {
            var carry = GetSkillPointKillCarry() + SingleMath.Clamp01(GetSkillPointKillReplayMultiplier());
            // The sum of shares such as 0.1 may end just below the whole.
            kills = (int)MathF.Floor(carry + 0.0001f);
            SetSkillPointKillCarry(carry - kills);
        }
        if (kills > 0)
        {
            var count = Math.Max(Logic.SkillPointKillCount, 0) + kills;
            var required = GetSkillPointKillRequired();
            Logic.SkillPointKillCount = Math.Min(count, required);
            if (count >= required)
            {
                Logic.SkillPointKillPending = 1;
                SetSkillPointKillCarry(0);
                SkillPointKillRewardReady?.Invoke();
            }
        }
        SkillPointKillProgressChanged?.Invoke();
    }

    /// <summary>Kills for the next reward; 0 while kills earn nothing.</summary>
    public int GetSkillPointKillRequired() => GetResolvedSkillPointKillConfig()?.GetRequiredKills(Logic.SkillPointKillIndex) ?? 0;

    public static bool IsSkillPointKillPending() => Logic.SkillPointKillPending == 1;

    /// <summary>No further kill counts: all points that the skills could use are earned.</summary>
    public bool IsSkillPointKillMaxed() =>
        GetResolvedSkillPointKillConfig() is not { enabled: true } config
        || (Logic.SkillPointKillIndex >= GetSkillPointKillRewardLimit() && !ShouldUseOverflowRewards() && GetMoneyReward(config) is null);

    public bool ShouldUseOverflowRewards() => AreAllSkillsActivatedForKillOverflow();

    public bool TryGetNextSkillPointKillReward(out SkillPointKillRewardType type, out int amount)
    {
        (type, amount) = (SkillPointKillRewardType.SkillPoint, 1);
        if (GetResolvedSkillPointKillConfig() is not { enabled: true } config) return false;
        if (GetMoneyReward(config) is not { } reward) return true;
        type = reward.type == "crystals" ? SkillPointKillRewardType.Crystals : SkillPointKillRewardType.Coins;
        amount = Math.Max(reward.amount, 0);
        return true;
    }

    /// <summary>What the next kills earn when another point would have no use, though the last ones may not be spent yet.</summary>
    private SkillPointKillSettings.RemoteOverflowRewardEntry? GetMoneyReward(SkillPointKillSettings.RemoteConfig config) =>
        Logic.SkillPoints + SkillPopupMenu.CalculateUsedActivationSkillPointsFromV2State() >= GetSkillPointKillRewardLimit()
            ? config.GetOverflowReward(Logic.SkillPointKillIndex)
            : null;

    public bool ClaimSkillPointKillReward()
    {
        if (IsSkillPointKillMaxed() || !IsSkillPointKillPending()) return false;
        TryGetNextSkillPointKillReward(out var type, out var amount);
        switch (type)
        {
            case SkillPointKillRewardType.Crystals:
                Logic.RegisterCrystalsEarnedGameplayBattle(amount);
                Logic.Crystals += amount;
                break;
            case SkillPointKillRewardType.Coins:
                Logic.RegisterCoinsEarnedGameplayBattle(amount);
                Logic.Coins += amount;
                break;
            default:
                AddSkillPoint(false);
                break;
        }
        Logic.SkillPointKillPending = Logic.SkillPointKillCount = 0;
        Logic.SkillPointKillIndex = Math.Max(Logic.SkillPointKillIndex, 0) + 1;
        SetSkillPointKillCarry(0);
        SkillPointKillRewarded?.Invoke();
        SkillPointKillProgressChanged?.Invoke();
        return true;
    }

    /// <summary>The points that activating every skill takes.</summary>
    public int GetSkillPointKillRewardLimit() => (skillCatalogV2?.skills ?? [])
        .Where(skill => skill is { legacyIndex: >= 0 })
        .DistinctBy(skill => skill.legacyIndex)
        .Sum(skill => Math.Max(skill.activateCostSkillPoints, 0));

    public bool AreAllSkillsActivatedForKillOverflow()
    {
        var hasAny = false;
        foreach (var skill in skillCatalogV2?.skills ?? [])
        {
            if (skill is not { legacyIndex: >= 0 }) continue;
            if (!SkillPopupMenu.CanOpenPopupForLegacySkill(skill.legacyIndex)
                || !SkillPopupMenu.TryGetEntryForLegacyIndex(skill.legacyIndex, out var level, out var isUnlocked, out var isActive)
                || level <= 0 || !isUnlocked || !isActive) return false;
            hasAny = true;
        }
        return hasAny;
    }

    /// <summary>The part of a kill, 0 to 1, that waits for the next one.</summary>
    public static float GetSkillPointKillCarry() => SingleMath.Clamp01(SlotPrefs.GetFloat(SkillPointKillCarryKey));

    public static void SetSkillPointKillCarry(float value) => SlotPrefs.SetFloat(SkillPointKillCarryKey, SingleMath.Clamp01(value));
}
