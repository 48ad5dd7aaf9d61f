namespace Dunmere;

public sealed class DailyRewardDayState
{
    public int dayIndex;
    public bool freeClaimed, premiumClaimed;
}

/// <summary>Where the player stands on the daily track. One for all save slots.</summary>
public sealed class DailyRewardSave
{
    public string trackId = "";
    public int currentDayIndex;

    /// <summary>The last claim, new day or first look at the track; 0 before that.</summary>
    public long lastClaimDateTicks;

    public bool premiumUnlocked;
    public List<DailyRewardDayState> dayStates = [];

    /// <summary>For each day of the cycle: its place in a pool, and whether that is the initial one.</summary>
    public List<int> activePoolIndices = [];
    public List<bool> activeFromInitial = [];

    public int initialCursor;
    public List<int> loopPoolOrder = [];
    public int loopPoolCursor;

    /// <summary>Who has got the last gift: the slot of the hero, "default" for the first one. Older versions don't tell.</summary>
    public string claimedBy = "";

    internal static string NameOf(string slot) => slot.Length > 0 ? slot : "default";

    /// <summary>
    /// The track that holds where the progress of two devices meets: that of the later day, or the one that has paid more of the same day.
    /// A gift that has gone to a hero who was left behind can be taken once more.
    /// </summary>
    /// <param name="ours">The text that is stored here.</param>
    /// <param name="theirs">The one that came.</param>
    /// <param name="heroes">The slots whose heroes have come with it.</param>
    internal static string Merge(string ours, string? theirs, HashSet<string> heroes)
    {
        var (mine, other) = (Read(ours), Read(theirs));
        if ((other?.Rank.CompareTo(mine?.Rank ?? default) > 0 ? other : mine) is not { } further) return ours;
        if (further.Today is { freeClaimed: true } today && !HasGift(mine, isTheirs: false) && !HasGift(other, isTheirs: true))
            today.freeClaimed = false;
        return Json.Write(further);

        static DailyRewardSave? Read(string? text) => Json.TryRead<DailyRewardSave>(text, static _ => { });

        bool HasGift(DailyRewardSave? save, bool isTheirs) => save is { Rank.IsPaid: true } && save.Rank.Day == further.Rank.Day
            && (save.claimedBy.Length == 0 || heroes.Any(hero => NameOf(hero) == save.claimedBy) == isTheirs);
    }

    private DailyRewardDayState? Today => dayStates.Find(day => day?.dayIndex == currentDayIndex);

    private (long Day, bool IsPaid, int Index) Rank =>
        (lastClaimDateTicks / TimeSpan.TicksPerDay, Today is { freeClaimed: true }, currentDayIndex);
}
