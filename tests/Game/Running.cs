namespace Dunmere.Tests;

/// <summary>The parts of the running game, known to every test by their plain names.</summary>
public static class Running
{
    public static MenuManager Menus => MenuManager.instance!;
    public static DataManager Economy => DataManager.instance!;
    public static UpgraderMenu Hub => UpgraderMenu.instance ?? Menus.upgradeMenu;
    public static ChestSlots Board => Hub.chestSlots!;
    public static ClothesSlots Worn => Hub.clothesSlots!;
    public static GameMenu Hud => GameMenu.Current!;
    public static Player Hero => Universe.instance!.player!;
    public static FighterHealth HeroHealth => Hero.Get<FighterHealth>()!;

    public static bool IsInHub => Menus.upgradeMenu.onScene && Universe.instance is null && !Menus.shutter.Object.Active;

    public static bool Shows(string widget) => Interface.Find(widget) is not null;

    /// <summary>What a label says, or the first label in a widget.</summary>
    public static string TextOf(string widget) =>
        (Interface.Find(widget) as Label ?? Interface.Find(widget)!.AllWidgets<Label>(includeInactive: false).First()).Text;
}
