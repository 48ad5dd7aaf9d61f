namespace Dunmere;

/// <summary>The clock of the quests and the daily rewards.</summary>
public interface ITimeProvider
{
    DateTime UtcNow { get; }
}

public sealed class SystemTimeProvider : ITimeProvider
{
    public DateTime UtcNow => Clock.UtcNow;
}
