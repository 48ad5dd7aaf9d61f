namespace Dunmere;

/// <summary>The board of loot and the worn gear.</summary>
public sealed class LootSubsystem : Subsystem
{
    public override void Reset() => LootFx.ResetStatics();
}
