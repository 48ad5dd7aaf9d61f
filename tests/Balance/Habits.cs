namespace Dunmere.Balance;

/// <summary>How a player of middling skill plays.</summary>
internal static class Habits
{
    /// <summary>Between two battles: looking at loot, choosing levels, the way in and out.</summary>
    public const double HubSeconds = 40;
}
