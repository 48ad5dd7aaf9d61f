/*
 * Supplies the frames, icons, particle effects and sounds that the menu stages look up by id.
 * Effects and Audio use the same feedback ids, so one id leads to both a burst and its sound; a
 * new kind of feedback needs an entry in each.
 */
using Dunmere;
using SkiaSharp;
using static AdDirector.DunmereAdLootDeckPresenter;

namespace AdDirector;

/// <summary>What the menu stages need of the catalog.</summary>
public static class AdMenuCatalog
{
    /// <summary>
    /// Built once, while the lists below are built at each read. The aura in AdMenuPieces compares
    /// a card's sprite with these and takes the position as the rarity, so panel ids and colours
    /// must stay in the same order.
    /// </summary>
    public static DunmereAdSpriteEntry[] Frames { get; } =
        [.. AdRarities.PanelIds.Zip(Palette.Rarities, (id, colours) => new DunmereAdSpriteEntry(id, Frame(id, colours)))];

    public static DunmereAdSpriteEntry[] Icons =>
    [
        new("dm.icon.box", Dunmere.Icons.Get("chest")),
        new("dm.icon.coins", LootPiles.Coins[^1]),
        new("dm.icon.crystals", LootPiles.Crystals[^1]),
    ];

    public static DunmereAdPrefabEntry[] Effects =>
    [
        Burst(EquipFeedbackId, "spark"),
        Burst(SpoilFeedbackId, "drop"),
        Burst(CoinsFeedbackId, "coin"),
        Burst(CrystalsFeedbackId, "crystal"),
        Burst(LootBoxFeedbackId, "star", "spark"),
        Burst(GlamourFeedbackId, "star"),
    ];

    public static DunmereAdAudioEntry[] Audio =>
    [
        new(EquipFeedbackId, Sounds.EquipSword, Sounds.EquipArmour),
        new(SpoilFeedbackId, Sounds.Spoil),
        new(CoinsFeedbackId, Sounds.CoinsBurst),
        new(CrystalsFeedbackId, Sounds.Crystal),
        new(LootBoxFeedbackId, Sounds.ChestOpen),
        new(GlamourFeedbackId, Sounds.Unlock),
    ];

    internal static Sprite Frame(string name, CardColours colours) => new(name, Kit.CardArt(new SKSize(200, 242), colours, foot: 62));

    /// <summary>A fountain of icons.</summary>
    internal static Particles Fountain(params string[] icons) => new()
    {
        Pictures = [.. icons.Select(icon => Dunmere.Icons.Get(icon).Art)], Burst = 22, Duration = 0.1f,
        StayInWorld = false, IgnoresTimeScale = true, Area = new(1.5f), Gravity = new(0, -20),
        Direction = (15, 165), Speed = (6, 13), Size = (0.6f, 1.1f), Life = (0.5f, 0.8f), Spin = (-240, 240), Growth = 0.6f,
    };

    /// <summary>
    /// The template holds a factory, so the particles are made when it is used and not when the
    /// entry is listed.
    /// </summary>
    private static DunmereAdPrefabEntry Burst(string id, params string[] icons) =>
        new(id, new Template(id, () => new SceneObject(id) { Components = { Fountain(icons) } }));
}
