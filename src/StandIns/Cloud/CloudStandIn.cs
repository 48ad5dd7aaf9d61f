namespace Dunmere.StandIns;

/// <summary>A folder beside the player's files takes the place of the game services.</summary>
public sealed class CloudStandIn : Subsystem
{
    public override void Install() => StateSubsystem.GameServices = new FolderGameServices(Platform.DataFolder);
}
