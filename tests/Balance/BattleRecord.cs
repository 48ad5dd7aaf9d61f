namespace Dunmere.Balance;

/// <summary>How one battle went. Blows are shares of what the hero has when he is unhurt.</summary>
public sealed class BattleRecord
{
    public bool Won;

    /// <summary>The hero fell while he fought the stage's master, and not before.</summary>
    public bool LostToMaster;

    public double Seconds;

    /// <summary>From the end of the master's entrance.</summary>
    public double MasterSeconds;

    /// <summary>A plain one of the master, as a share of the hero's health.</summary>
    public double MasterBlow;

    /// <summary>The worst that anybody has struck, as a share of health and shield.</summary>
    public double WorstBlow;

    public double HealthLeft;
}
