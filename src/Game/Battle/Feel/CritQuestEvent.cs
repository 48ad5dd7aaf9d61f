using System.Numerics;

namespace Dunmere;

/// <summary>Tells the quests of a critical blow.</summary>
public sealed class CritQuestEvent : Feedback
{
    public static void SendEvent() => QuestEventBus.Raise("fight_use_crit", 1);

    protected override void Show(Vector2 at, float intensity) => SendEvent();
}
