namespace Dunmere;

/// <summary>The way by which the game tells the quests what happened.</summary>
public static partial class QuestEventBus
{
    public static void Raise(string eventKey, int amount) { }
}
