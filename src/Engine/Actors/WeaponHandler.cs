namespace Engine;

/// <summary>The hand that holds a weapon.</summary>
public sealed class WeaponHandler : Component
{
    /// <summary>The weapon in hand; the first one below the object when it is not set.</summary>
    public Weapon? Current;

    protected internal override void OnCreated() => Current ??= Object.GetInChildren<Weapon>();

    /// <summary>Uses the weapon: an automatic one again and again until <see cref="StopUse"/>, any other once.</summary>
    public void StartUse() => Current?.StartUse();

    public void StopUse() => Current?.StopUse();
}
