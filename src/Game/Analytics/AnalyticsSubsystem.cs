namespace Dunmere;

/// <summary>The events that tell how the game is played.</summary>
public sealed class AnalyticsSubsystem : Subsystem
{
    public override void Reset() => DunmereFirebaseStartup.ResetStatics();
}
