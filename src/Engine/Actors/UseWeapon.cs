namespace Engine;

/// <summary>Stands and fights with the weapon in hand.</summary>
public sealed class UseWeapon : BrainAction
{
    public override void Enter(Brain brain) => brain.Weapons?.StartUse();
    public override void Act(Brain brain) { }
    public override void Leave(Brain brain) => brain.Weapons?.StopUse();
}
