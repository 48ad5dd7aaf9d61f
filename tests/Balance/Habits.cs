namespace Dunmere.Balance;

/// <summary>How somebody plays.</summary>
public sealed record Habits
{
    public Purse Purse;

    /// <summary>He leaves the fighting to the hero: no arrow, no ice, no bubble.</summary>
    public bool OnlyWatches;

    /// <summary>How often he looks whether the battle needs him.</summary>
    public double SecondsBetweenLooks = 0.3;

    /// <summary>What he never touches.</summary>
    public Feature Unused;

    /// <summary>How strong his gear is, compared with what drops: a player with less luck or less care.</summary>
    public double GearShare = 1;

    /// <summary>How long he takes between battles, compared with others.</summary>
    public double HubTime = 1;

    /// <summary>He goes on for so long when the last stage is won.</summary>
    public double HoursAfterTheEnd;
}

/// <summary>What a player can spend on, and could as well leave alone.</summary>
public enum Feature { None, Skills, SkillUpgrades, Perks, Boosters, Potions, Looks, Forge }
