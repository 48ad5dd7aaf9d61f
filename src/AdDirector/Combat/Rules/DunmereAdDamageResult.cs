namespace AdDirector;

/// <summary>What a hit did. The requested damage is the one before a crit.</summary>
public readonly record struct DunmereAdDamageResult(
    int RequestedDamage, int ActualShieldDamage, int ActualHealthDamage, bool Crit, bool Killed)
{
    public int ActualDamage => ActualShieldDamage + ActualHealthDamage;
}
