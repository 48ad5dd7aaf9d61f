namespace Dunmere;

/// <summary>Takes one of several weapons, by the name of its object, and fights with it.</summary>
public sealed class Wield(string weapon) : BrainAction
{
    /// <summary>Takes the weapon in hand and turns to the target; none when there is no such weapon.</summary>
    public static Weapon? Take(Brain brain, string weapon)
    {
        if (brain.Weapons is not { } hand || brain.Object.Find(weapon)?.Get<Weapon>() is not { } wanted) return null;
        if (brain.Target is { } target) brain.Character.Face(target.Box.Middle.X - brain.Character.Box.Middle.X);
        return hand.Current = wanted;
    }

    public override void Enter(Brain brain) => Take(brain, weapon)?.StartUse();

    public override void Act(Brain brain) { }

    public override void Leave(Brain brain) => brain.Weapons?.StopUse();
}
