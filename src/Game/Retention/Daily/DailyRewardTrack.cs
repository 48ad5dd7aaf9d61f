namespace Dunmere;

/// <summary>What one day of the track pays.</summary>
public sealed class DailyRewardEntry
{
    /// <summary>Empty for the number of the day.</summary>
    public string dayLabel = "";

    public List<RewardEntry?> freeRewards = [];

    /// <summary>Empty for a day without a premium lane.</summary>
    public List<RewardEntry?> premiumRewards = [];
}

public sealed class DailyRewardEntryAsset
{
    public DailyRewardEntry reward = new();
}

/// <summary>The days of the daily reward: the initial pool once and in order, then the loop pool in cycles.</summary>
public sealed class DailyRewardTrack
{
    public const string File = "settings/daily_rewards.json";
    private const int LongestCycle = 366;

    public string trackId = "default";

    /// <summary>Without it the track stays on its last day.</summary>
    public bool loop = true;

    public bool shuffleOnLoop = true;

    /// <summary>Days in a cycle. At 0 it is what is left of the initial pool, or else the whole loop pool.</summary>
    public int poolCycleLength;

    public List<DailyRewardEntryAsset?> initialPool = [], loopPool = [];

    public static DailyRewardTrack? Authored() => AssetFiles.ReadOrNone<DailyRewardTrack>(File, static track => track.Check());

    public IEnumerable<RewardEntry?> Rewards =>
        initialPool.Concat(loopPool).SelectMany(day => day!.reward.freeRewards.Concat(day.reward.premiumRewards));

    /// <summary>The entry of a day of the saved cycle; none when the pools have no such entry.</summary>
    public DailyRewardEntry? EntryOf(DailyRewardSave save, int day) =>
        (save.activeFromInitial[day] ? initialPool : loopPool).ElementAtOrDefault(save.activePoolIndices[day])?.reward;

    /// <summary>Gives a save a cycle when it has none, or one that the pools no longer hold. True when it made one.</summary>
    public bool EnsurePoolSequence(DailyRewardSave save, IChanceSource? chance = null)
    {
        var days = save.activePoolIndices.Count;
        var isValid = days == save.activeFromInitial.Count
            && Enumerable.Range(0, days).All(day => EntryOf(save, day) is not null)
            && save.initialCursor >= 0 && save.initialCursor <= initialPool.Count
            && save.loopPoolCursor <= save.loopPoolOrder.Count;
        if (isValid && days > 0) return false;
        if (!isValid) save.initialCursor = save.loopPoolCursor = 0;
        return GenerateFromPool(save, chance);
    }

    /// <summary>Makes the next cycle. False when the pools have no day left for it.</summary>
    public bool GenerateFromPool(DailyRewardSave save, IChanceSource? chance = null)
    {
        chance ??= new SeededChance();
        EnsureLoopOrder(save, chance);
        save.activePoolIndices.Clear();
        save.activeFromInitial.Clear();
        var order = save.loopPoolOrder;
        var initialLeft = initialPool.Count - save.initialCursor;
        var needed = poolCycleLength > 0 ? poolCycleLength : initialLeft > 0 ? initialLeft : order.Count;
        for (; needed > 0 && save.initialCursor < initialPool.Count; needed--) Append(save.initialCursor++, isInitial: true);
        for (; needed > 0 && order.Count > 0; needed--)
        {
            var position = Math.Clamp(save.loopPoolCursor, 0, order.Count - 1);
            Append(order[position], isInitial: false);
            save.loopPoolCursor = (position + 1) % order.Count;
            if (save.loopPoolCursor == 0 && shuffleOnLoop) chance.Shuffle(order);
        }
        return save.activePoolIndices.Count > 0;

        void Append(int index, bool isInitial)
        {
            save.activePoolIndices.Add(index);
            save.activeFromInitial.Add(isInitial);
        }
    }

    /// <summary>Throws for what would end the track or fill the memory.</summary>
    public void Check()
    {
        if (loop && loopPool.Count == 0) throw Mistake(nameof(loopPool), "is empty, which ends the track for ever");
        if (poolCycleLength > LongestCycle) throw Mistake(nameof(poolCycleLength), $"is more than {LongestCycle} days");

        static InvalidDataException Mistake(string field, string mistake) => new($"assets/{File}: {field} {mistake}.");
    }

    private void EnsureLoopOrder(DailyRewardSave save, IChanceSource chance)
    {
        var valid = Enumerable.Range(0, loopPool.Count).Where(i => loopPool[i] is not null).ToList();
        if (save.loopPoolOrder.Count == valid.Count && save.loopPoolOrder.TrueForAll(valid.Contains)) return;
        (save.loopPoolOrder, save.loopPoolCursor) = (valid, 0);
        if (shuffleOnLoop) chance.Shuffle(valid);
    }
}
