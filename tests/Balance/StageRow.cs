namespace Dunmere.Balance;

/// <summary>What one stage has cost a player until he won it or gave up, and how he stood then.</summary>
public sealed class StageRow
{
    public int Life, Stage, Tries, Level, HP, ATK, DEF;
    public bool Won;

    /// <summary>He has struck a foe whom only a rebirth lets him beat.</summary>
    public bool MetGate;

    /// <summary>Of all tries together.</summary>
    public double BattleSeconds;

    /// <summary>From the end of the master's entrance to his fall, in the last try.</summary>
    public double MasterSeconds;

    /// <summary>The share of the hero's full health that a plain blow of the master takes.</summary>
    public double MasterBlow;

    /// <summary>The largest share of his full health and shield that one blow of anybody has taken.</summary>
    public double WorstBlow;

    /// <summary>The tries that ended in the fight with the master, and not before.</summary>
    public int LostToMaster;

    /// <summary>The share of his health with which he ended the last try.</summary>
    public double HealthLeft;

    /// <summary>The most levels from one battle. Those with a rune for experience don't count: it is there for leaps.</summary>
    public int LargestLeap;

    public int SkillsInUse;

    /// <summary>The share of all that feathers can buy.</summary>
    public double PowersLearned;

    /// <summary>Of all tries, with the visits to the hub after them.</summary>
    public double Seconds;

    /// <summary>Seconds of battles and of visits to the hub, since the start of the career.</summary>
    public double PlayTime;

    // Sums since the start of the career.
    public int CoinsEarned, CoinsSpent, CrystalsEarned, CrystalsSpent;
}
