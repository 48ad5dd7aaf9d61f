namespace Dunmere;

/// <summary>What brings a player back: quests, daily rewards and reminders.</summary>
public sealed class RetentionSubsystem : Subsystem
{
    public override void Reset() => QuestEventBus.ResetStatics();
}
