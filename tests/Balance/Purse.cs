namespace Dunmere.Balance;

/// <summary>What a player gives for his progress, besides time.</summary>
public enum Purse
{
    /// <summary>No money, and no advertisement that he can refuse.</summary>
    Nothing,

    /// <summary>He watches the advertisements that help him on: for gear, for a second chance, and for a rune after a defeat.</summary>
    Ads,

    /// <summary>He buys a few things: no more advertisements, crystals, and two runes for good.</summary>
    Money,
}
