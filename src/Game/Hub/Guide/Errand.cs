namespace Dunmere;

/// <summary>What there is to do between two battles.</summary>
public enum ErrandKind { LevelUp, Wear, Collect, Learn, Spoil, Brew, Drink, Play }

/// <summary>One thing to do in the hub: where the player has to tap for it, and how he is told the first time.</summary>
/// <param name="Find">The widget to tap, or nothing while there is no such work.</param>
/// <param name="HintKey">The words that go with the hand.</param>
/// <param name="Hands">Each knows from the save whether the player still has to be shown.</param>
public sealed record Errand(ErrandKind Kind, Func<Widget?> Find, string HintKey, params TutorialHand[] Hands)
{
    /// <summary>The tab on whose page the work lies; nothing for what is always in sight.</summary>
    public Tab? Tab { get; init; }

    /// <summary>What the player has to see around the widget to understand it.</summary>
    public Func<Widget, Widget?>? Setting { get; init; }

    /// <summary>The widget lies at a corner: the hand comes from beyond it, since elsewhere it would hide the setting.</summary>
    public bool IsAtCorner { get; init; }

    /// <summary>A hand points at it however experienced the player is.</summary>
    public bool AlwaysPoints { get; init; }

    /// <summary>A hand has something to teach about it.</summary>
    public bool IsNew => Array.Exists(Hands, static hand => hand.Active);
}
