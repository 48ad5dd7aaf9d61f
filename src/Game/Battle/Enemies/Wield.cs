namespace Dunmere;

/// <summary>Takes one of several weapons, by the name of its object, and fights with it.</summary>
public sealed class Wield(string weapon) : BrainAction
{
    public override void Enter(Brain brain)
    {
        if (brain.Weapons is not { } hand || brain.Object.Find(weapon)?.Get<Weapon>() is not { } wanted) return;
        hand.Current = wanted;
        if (brain.Target is { } target) brain.Character.Face(target.Box.Middle.X - brain.Character.Box.Middle.X);
        hand.StartUse();
    }

    public override void Act(Brain brain) { }

    public override void Leave(Brain brain) => brain.Weapons?.StopUse();
}

/// <summary>Shouts, so that the ground trembles.</summary>
public sealed class Roar : BrainAction
{
    public static void Of(Character character)
    {
        SoundManager.Play(Sounds.BossRoar, at: character.Object.WorldPosition);
        Camera.Main?.Shake(10, 0.7f);
    }

    public override void Enter(Brain brain)
    {
        brain.Character.Animator?.Play("Ready");
        Of(brain.Character);
    }

    public override void Act(Brain brain) { }
}
