namespace Dunmere;

/// <summary>Where a screen lies. Each layer covers those before it.</summary>
public enum ScreenLayer
{
    /// <summary>The hub and the battle's own screen: the only ones that are never in the way of a popup.</summary>
    Ground,

    /// <summary>The title and the story.</summary>
    Story,

    /// <summary>Large screens that open from the hub, and in which popups open in their turn.</summary>
    Halls,

    Popups,
    Lessons,

    /// <summary>The menu at the side, and what opens from it.</summary>
    SideMenu,

    BattleEnd,

    /// <summary>Opens from wherever a price is too high.</summary>
    Shop,

    /// <summary>Tells what was just given, wherever that was.</summary>
    Rewards,

    /// <summary>Questions about the program itself.</summary>
    System,
}
