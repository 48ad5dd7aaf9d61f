/*
 * Turns reward moments into Fanfare effects and hands them to LootFx.Show, each method with its
 * own colour, size and duration. Gear takes its colour from its rarity through ColourOf, while
 * potions, levels and empty boxes have fixed ones. The longer-lived or more notable shows also
 * carry IsCovered, which tells whether a blocking menu surface or an ad is showing.
 */
using SkiaSharp;
using vendrel;
using vendrel.localization;

namespace Dunmere;

/// <summary>How the hub greets each kind of reward.</summary>
internal static class RewardShows
{
    private const int Rare = 2;

    private static readonly Func<bool> IsCovered = static () => MenuPresentationGate.IsBlockingSurfaceShowing || DunmereAdActions.IsAdShown;

    /// <summary>
    /// Only gear can be rare, from rarity 2 up; null gives false.
    /// </summary>
    public static bool IsRare(LootItemData item) => item is { kind: LootItemKind.Gear, rarity: >= Rare };

    public static void Level(Widget podium, int level) => LootFx.Show(new Fanfare(podium, Palette.Experience)
    {
        Size = 260, Seconds = 0.9f, Caption = SkillText.FormatLocalizedValue("level_new", level, "@"),
    });

    /// <param name="content">What came out of it; money and potions are golden.</param>
    public static void OpenedBox(Widget cell, LootItemData? content) => LootFx.Show(
        new Fanfare(cell, content is { kind: LootItemKind.Gear } ? ColourOf(content) : Palette.Gold) { Size = 190, Seconds = 0.7f });

    /// <summary>A word, so that nobody looks for what he has won.</summary>
    public static void EmptyBox(Widget cell) => LootFx.Show(
        new Fanfare(cell, Palette.Plain.Frame) { Caption = Localization.Get("loot_box_empty"), Size = 130, Seconds = 1.1f });

    /// <summary>
    /// Returns the fanfare it has started, so that the caller can keep hold of it.
    /// </summary>
    public static Fanfare RareFind(Card cell, LootItemData item, Scroll board)
    {
        // The size grows with rarity: 2 gives 210, 3 gives 240. Without a DataManager the caption
        // is empty.
        var show = new Fanfare(cell, ColourOf(item))
        {
            Picture = cell.Picture, Caption = DataManager.instance?.GetRarityLabel(item.rarity) ?? "", Size = 150 + 30 * item.rarity,
            Sound = Sounds.Reward, IsCovered = IsCovered, List = board,
        };
        LootFx.Show(show);
        return show;
    }

    public static void Brew(Widget pot, Sprite? potion, bool isStrong) =>
        LootFx.Show(new Fanfare(pot, isStrong ? Palette.Epic.Frame : Palette.HeroHealth)
        {
            Picture = potion, Seconds = 0.9f, IsCovered = IsCovered,
        });

    public static void FirstBow(Card worn, LootItemData bow, Widget stage) => LootFx.Show(new Fanfare(worn, ColourOf(bow))
    {
        Picture = worn.Picture, Caption = Localization.Get("hub_first_bow"), Size = 340, Seconds = 2.2f, Stage = stage,
        Sound = Sounds.Unlock, IsCovered = IsCovered,
    });

    /// <summary>
    /// A rarity outside the palette takes the nearest end, so -1 is coloured like 0. The palette
    /// needs at least one entry, or Clamp throws.
    /// </summary>
    private static SKColor ColourOf(LootItemData gear) => Palette.Rarities[Math.Clamp(gear.rarity, 0, Palette.Rarities.Count - 1)].Frame;
}
