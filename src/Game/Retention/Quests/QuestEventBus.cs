namespace Dunmere;

/// <summary>Something that the player did, and how much of it.</summary>
public readonly record struct QuestEvent(string eventKey, int amount);

/// <summary>The way by which the game tells the quests what happened. What is raised while nobody listens is lost.</summary>
public static class QuestEventBus
{
    public static event Action<QuestEvent>? OnEvent;

    public static void Raise(string? eventKey, int amount)
    {
        if (!string.IsNullOrEmpty(eventKey)) OnEvent?.Invoke(new QuestEvent(eventKey, amount));
    }

    public static string BuildDebugSummary() => "";

    public static void ResetStatics() => OnEvent = null;
}
