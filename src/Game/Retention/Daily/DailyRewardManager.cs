using System.Diagnostics.CodeAnalysis;

namespace Dunmere;

/// <summary>Moves along the daily track and pays its days. Days on which the player stays away are not lost: the track waits.</summary>
public sealed class DailyRewardManager : RecurringRewards
{
    private const float LeastRollingHours = 0.1f;

    private static DailyRewardManager? _instance;

    public DailyRewardTrack? track;
    public string preferenceKey = PreferenceDailyRewardPersistence.DefaultKey;
    public bool allowClaimPastFree, allowClaimPastPremiumWithPremium;

    /// <summary>The next day comes some hours after a claim instead of at midnight.</summary>
    public bool useRollingInterval;
    public float rollingIntervalHours = 24;

    /// <summary>A source of its own, so that the track takes no draw from the loot.</summary>
    public IChanceSource random = new SeededChance();

    private IDailyRewardPersistence? _persistence;

    public event Action? OnStateChanged;
    public event Action<int>? OnDayClaimed;

    public static DailyRewardManager? instance => _instance.Alive();

    public DailyRewardSave Save { get; private set; } = new();
    public DailyRewardTrack? Track => track;
    public bool AllowClaimPastFree => allowClaimPastFree;
    public bool AllowClaimPastPremiumWithPremium => allowClaimPastPremiumWithPremium;

    private int Today => Save.currentDayIndex;

    /// <summary>In rolling mode, how long the next day still takes; none while it waits for a claim.</summary>
    private TimeSpan? RollingTimeLeft =>
        GetDayState(Today) is { freeClaimed: true } or { premiumClaimed: true }
            && UtcCalendar.FromTicks(Save.lastClaimDateTicks) is { } last
            ? TimeSpan.FromHours(Math.Max(LeastRollingHours, rollingIntervalHours)) - (TimeProvider.UtcNow - last)
            : null;

    public int GetCurrentDayIndex() => Today;
    public int GetEntryCount() => track is null ? 0 : Save.activePoolIndices.Count;
    public int GetTrackLength() => GetEntryCount();

    public DailyRewardEntry? GetEntry(int dayIndex) =>
        GetEntryCount() is > 0 and var count ? track!.EntryOf(Save, Math.Clamp(dayIndex, 0, count - 1)) : null;

    public DailyRewardEntry? GetEntryAt(int dayIndex) => GetEntry(dayIndex);
    public DailyRewardEntry? GetCurrentEntry() => GetEntry(Today);

    public bool IsClaimableFree() => CanClaimFreeAt(Today);
    public bool IsClaimablePremium() => CanClaimPremiumAt(Today);

    public bool CanClaimFreeAt(int dayIndex) => IsOpen(dayIndex, allowClaimPastFree) && !GetDayState(dayIndex).freeClaimed;

    public bool CanClaimPremiumAt(int dayIndex) =>
        Save.premiumUnlocked && IsOpen(dayIndex, allowClaimPastPremiumWithPremium) && !GetDayState(dayIndex).premiumClaimed;

    public bool TryGetDayState(int dayIndex, [NotNullWhen(true)] out DailyRewardDayState? state)
    {
        state = Save.dayStates.Find(candidate => candidate?.dayIndex == dayIndex);
        return state is not null;
    }

    /// <summary>Makes the state when the day has none yet.</summary>
    public DailyRewardDayState GetDayState(int dayIndex)
    {
        if (!TryGetDayState(dayIndex, out var state)) Save.dayStates.Add(state = new() { dayIndex = dayIndex });
        return state;
    }

    public void EnsureDayState() => GetDayState(Today);

    public DateTime GetNextResetUtc() => TimeProvider.UtcNow.Date.AddDays(1);

    public TimeSpan GetTimeToNextReset()
    {
        var left = useRollingInterval ? RollingTimeLeft : GetNextResetUtc() - TimeProvider.UtcNow;
        return left > TimeSpan.Zero ? left.Value : TimeSpan.Zero;
    }

    public bool ClaimFree(int? dayIndex = null) => Claim(dayIndex, isPremium: false);
    public bool ClaimPremium(int? dayIndex = null) => Claim(dayIndex, isPremium: true);

    public void UnlockPremium()
    {
        Save.premiumUnlocked = true;
        SaveChange();
        OnStateChanged?.Invoke();
    }

    public override void DebugApplyResets() => ApplyResetIfNeeded();

    /// <summary>Moves on by one day at most.</summary>
    public void ApplyResetIfNeeded()
    {
        InitialiseTrack();
        var now = TimeProvider.UtcNow;
        // A claim that lies ahead was made while the clock ran fast. It counts as made now, so that the next day comes.
        if (Save.lastClaimDateTicks > now.Ticks)
        {
            Save.lastClaimDateTicks = now.Ticks;
            SaveChange();
        }
        var last = UtcCalendar.FromTicks(Save.lastClaimDateTicks);
        var isNewDay = useRollingInterval ? RollingTimeLeft <= TimeSpan.Zero : last?.Date < now.Date;
        if (last is not null && !isNewDay) return;
        if (isNewDay) AdvanceDay();
        Save.lastClaimDateTicks = now.Ticks;
        EnsureDayState();
        if (isNewDay) OnStateChanged?.Invoke();
        SaveChange();
    }

    public void ClearState()
    {
        _persistence?.Clear();
        Load();
    }

    /// <summary>The cloud has brought another state, and the scene goes on.</summary>
    internal void TakeCopy()
    {
        Load();
        OnStateChanged?.Invoke();
    }

    /// <summary>Not while the store holds another state than this scene: the old track would overwrite the one that came.</summary>
    public void SaveState()
    {
        if (!ResetGuard.IsResetting) _persistence?.Save(Save);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _instance = this;
        _persistence = persistenceComponent as IDailyRewardPersistence ?? new PreferenceDailyRewardPersistence(preferenceKey);
        Load();
    }

    private void Load()
    {
        Save = _persistence?.Load() ?? new();
        if (Save.trackId.Length == 0 && track is not null) Save.trackId = track.trackId;
        Save.currentDayIndex = Math.Max(0, Today);
        ApplyResetIfNeeded();
    }

    private void InitialiseTrack()
    {
        if (track is null) return;
        var isNew = track.EnsurePoolSequence(Save, random);
        Save.currentDayIndex = Math.Max(0, Math.Min(Today, GetEntryCount() - 1));
        if (isNew) SaveChange();
    }

    private void AdvanceDay()
    {
        if (track is null || GetEntryCount() == 0) return;
        if (Today + 1 < GetEntryCount())
        {
            Save.currentDayIndex++;
        }
        else if (track.loop)
        {
            track.GenerateFromPool(Save, random);
            Save.currentDayIndex = 0;
        }
        var today = GetDayState(Today);
        today.freeClaimed = today.premiumClaimed = false;
    }

    private bool IsOpen(int dayIndex, bool allowsPast) =>
        dayIndex >= 0 && dayIndex < GetEntryCount() && (dayIndex == Today || dayIndex < Today && allowsPast);

    private bool Claim(int? dayIndex, bool isPremium)
    {
        // A claim stamps the date. Made just after midnight for the old day, it would cost the player the new one.
        ApplyResetIfNeeded();
        var day = dayIndex ?? Today;
        if (!(isPremium ? CanClaimPremiumAt(day) : CanClaimFreeAt(day)) || GetEntry(day) is not { } entry) return false;
        Grant(isPremium ? entry.premiumRewards : entry.freeRewards, RewardGrantContext.Daily, DataManager.ApplyDailyCoinsRewardMultiplier);
        if (isPremium) GetDayState(day).premiumClaimed = true;
        else GetDayState(day).freeClaimed = true;
        (Save.lastClaimDateTicks, Save.claimedBy) = (TimeProvider.UtcNow.Ticks, DailyRewardSave.NameOf(Logic.progressSlot));
        SaveChange();
        OnDayClaimed?.Invoke(day);
        OnStateChanged?.Invoke();
        return true;
    }

    private void SaveChange()
    {
        if (autoSave) SaveState();
    }
}
