namespace Dunmere;

// His bow, which the player shoots.
public sealed partial class Player
{
    /// <summary>The sides of the arrows that are paid and wait for the bow: two thumbs are faster than it is.</summary>
    private readonly Queue<Facing> _shots = [];

    /// <summary>The second hand, with the bow.</summary>
    public WeaponHandler? weapon;

    /// <summary>Shoots one arrow.</summary>
    public void Fire(bool right) => _shots.Enqueue(right ? Facing.Right : Facing.Left);

    protected override void OnPhysicsStep()
    {
        if (weapon?.Current is not ProjectileWeapon { IsBusy: false } bow || !_shots.TryDequeue(out var side)) return;
        bow.IsFlipped = side == Facing.Left;
        weapon.StartUse();
    }

    /// <summary>Only his picture turns round for a shot; his feet and his sword keep their side.</summary>
    protected override void OnLateFrame()
    {
        if (_character is null || weapon?.Current is not ProjectileWeapon bow) return;
        var aims = _character.Animator?.Playing?.Name == bow.Motion;
        _character.TurnModel(!aims ? _character.Facing : bow.IsFlipped ? Facing.Left : Facing.Right);
    }
}
