namespace Dunmere;

/// <summary>Who has come this far may be brought back to life once.</summary>
public sealed class ResurrectZone : Component
{
    public bool isEnable = true;

    protected override void OnTriggerEnter(Collider other)
    {
        if (isEnable && other.IsHero() && Universe.instance is { } battle) battle.canResurrect = true;
    }
}
