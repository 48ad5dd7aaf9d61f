namespace Dunmere;

/// <summary>The place between the battles, with its pages.</summary>
public sealed class HubSubsystem : Subsystem
{
    public override void Reset()
    {
        AbilityConfigService.ResetStatics();
        SkillPopupMenu.InvalidateRuntimeCaches();
    }
}
