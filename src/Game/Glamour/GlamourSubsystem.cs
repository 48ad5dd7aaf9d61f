namespace Dunmere;

/// <summary>The collection of looks and its hall.</summary>
public sealed class GlamourSubsystem : Subsystem
{
    public override void Reset() => GlamourSystem.ResetStatics();
}
