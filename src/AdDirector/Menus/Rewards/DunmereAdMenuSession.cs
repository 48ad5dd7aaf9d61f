/*
 * Steps through a list of rewards and books each position at most once into WorkingSnapshot,
 * through DunmereAdMenuRewardApplier. It starts before the first reward, so RevealNext must run
 * before ApplyCurrent can do anything. ApplyAt also books positions that aren't current.
 */
namespace AdDirector;

/// <summary>A menu stage's walk through its rewards, on a working copy of the build that it was given.</summary>
public sealed class DunmereAdMenuSession
{
    private readonly List<DunmereAdMenuRewardEntry> _rewards;
    /// <summary>
    /// Holds positions, not rewards, so a reward that is listed twice can be applied twice.
    /// </summary>
    private readonly HashSet<int> _applied = [];

    public DunmereAdMenuSession(DunmereAdBuildSnapshot? input, IEnumerable<DunmereAdMenuRewardEntry?>? rewards)
    {
        DunmereAdBuildSnapshotUtility.Copy(input, WorkingSnapshot);
        // Nulls are dropped first, so an index counts real rewards and may differ from the one in
        // the input.
        _rewards = [.. (rewards ?? []).OfType<DunmereAdMenuRewardEntry>()];
    }

    public DunmereAdBuildSnapshot WorkingSnapshot { get; } = new();
    public IReadOnlyList<DunmereAdMenuRewardEntry> Rewards => _rewards;
    public int RewardCount => _rewards.Count;
    public int CurrentIndex { get; private set; } = -1;
    public bool CurrentApplied { get; private set; }
    public DunmereAdMenuRewardEntry? CurrentReward => GetReward(CurrentIndex);
    public bool HasCurrent => CurrentReward is not null;
    public bool HasNext => CurrentIndex + 1 < RewardCount;

    public DunmereAdMenuRewardEntry? GetReward(int index) => _rewards.ElementAtOrDefault(index);
    public bool IsApplied(int index) => _applied.Contains(index);
    public bool ApplyCurrent() => ApplyAt(CurrentIndex);

    public DunmereAdMenuRewardEntry? RevealNext()
    {
        if (!HasNext) return null;
        // Looked up anew, because ApplyAt may have booked this position before it was revealed.
        CurrentApplied = IsApplied(++CurrentIndex);
        return CurrentReward;
    }

    public bool ApplyAt(int index)
    {
        // The reward is checked first, so an index out of range never gets a mark. Add is false
        // for a position that is already marked.
        if (GetReward(index) is not { } reward || !_applied.Add(index)) return false;
        DunmereAdMenuRewardApplier.Apply(WorkingSnapshot, reward);
        CurrentApplied |= index == CurrentIndex;
        return true;
    }

    /// <summary>The marks of what is applied belong to positions: later ones don't move up.</summary>
    public void RemoveAt(int index)
    {
        if (GetReward(index) is null) return;
        _rewards.RemoveAt(index);
        _applied.Remove(index);
        // With three rewards and the last one current, any removal moves the index from 2 to 1; an
        // emptied list gives -1.
        CurrentIndex = Math.Min(CurrentIndex, RewardCount - 1);
    }
}
