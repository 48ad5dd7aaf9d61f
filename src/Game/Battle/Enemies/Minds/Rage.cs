namespace Dunmere;

/// <summary>Winds up for a rage, long enough for the player to answer it with ice or with the dome.</summary>
public sealed class Gather : BrainAction
{
    public const float Seconds = 1.4f;

    /// <summary>How far somebody has come with it, from 0 to 1; none when he does something else.</summary>
    public static float? ShareOf(Brain brain) => brain.State?.Actions is [Gather] ? brain.TimeInState / Seconds : null;

    public override void Enter(Brain brain)
    {
        brain.Character.Animator?.Play(Weapon.Ready);
        SoundManager.Play(Sounds.Rage, at: brain.Object.WorldPosition);
    }

    public override void Act(Brain brain) { }

    public override void Leave(Brain brain) => brain.Character.Animator?.Release(Weapon.Ready);
}

/// <summary>Strikes several times in a row, without a breath in between.</summary>
public sealed class Rage(string weapon, int blows) : BrainAction
{
    private const float Pace = 0.24f;

    private int _struck;

    public override void Enter(Brain brain) => _struck = 0;

    public override void Act(Brain brain)
    {
        if (_struck == blows || brain.TimeInState < _struck * Pace) return;
        _struck++;
        Wield.Take(brain, weapon)?.UseAtOnce();
    }
}
