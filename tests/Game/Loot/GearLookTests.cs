/*
 * Draws the catalogue on sheets and checks it in two ways: as icons that must fill their boxes,
 * and as pieces that the hero's rig really wears. The constructor defines the assets and loads the
 * art of each catalogue entry, which both tests then rely on. For the hero, the ids are written to
 * the shared Logic state, a rig is built from them, and the finished rigs are frozen together in
 * one pose.
 */
namespace Dunmere.Tests;

/// <summary>Every piece of the catalogue as it is seen: on a card, and on the hero in the poses of hub and battle.</summary>
public class GearLookTests : SheetTest
{
    private static readonly EquipmentArtCatalog.Entry[] Gear = EquipmentArtRuntime.LoadCatalog()!.entries;
    /// <summary>
    /// The order counts: the ids are assigned to Logic by index and compared with the rig's layers
    /// in this same order.
    /// </summary>
    private static readonly LootItemType[] Types = [LootItemType.Sword, LootItemType.Shield, LootItemType.Armor, LootItemType.Bow];

    public GearLookTests()
    {
        GameStart.DefineAssets();
        // Each entry is wrapped as a piece of gear, since art is acquired for items. Run carries
        // the loading to its end before a test asks for an icon.
        Run(EquipmentArtRuntime.AcquireArtForItems(
            Gear.Select(entry => new LootItemData { kind = LootItemKind.Gear, gearType = entry.type, iconIndex = entry.iconIndex }),
            EquipmentArtScope.Menu));
    }

    [Fact]
    public void Each_icon_fills_its_box_and_stands_in_the_middle()
    {
        var sheet = new Grid { Columns = 12, Gap = 12, CellSize = new(146, 168), Margin = 12 };
        foreach (var entry in Gear) sheet.Children.Add(new Card { Picture = IconOf(entry), HasFoot = false });
        Show(sheet, "gear-icons");

        Assert.None(Misfits(Gear.Select(IconOf)));
    }

    [Theory]
    [InlineData("Idle", 0f)]
    [InlineData("Run", 0.09f)]
    [InlineData("Strike", 0.09f)]
    [InlineData("Strike", 0.2f)]
    [InlineData("Shoot", 0.11f)]
    public void The_hero_wears_every_piece(string motion, float moment)
    {
        var sheet = new Grid { Columns = 6, CellSize = new(316, 356) };
        var rigs = new List<CharacterRig>();
        for (var rank = 0; rank < GearArt.IdsOf(LootItemType.Sword).Length; rank++)
        {
            // A type with fewer pieces than there are swords repeats its last one: with four
            // shields, ranks 3, 4 and 5 all carry shield 3.
            var ids = Types.Select(GearArt.IdsOf).Select(all => all[Math.Min(rank, all.Length - 1)]).ToArray();
            (Logic.SwordID, Logic.ShieldID, Logic.ArmorID, Logic.BowID) = (ids[0], ids[1], ids[2], ids[3]);
            var rig = new CharacterRig("hero");
            // Brings the new rig up to date by hand, as it isn't in a scene yet. It has to happen
            // before the next round writes other ids to Logic.
            rig.ManualUpdate();
            rig.EquipBow();
            Assert.Equal(ids,
                new[] { RigLayer.MeleeWeapon1H, RigLayer.Shield, RigLayer.Armor, RigLayer.Bow }.Select(layer => rig.LookOf(layer)?.Id));
            sheet.Children.Add(new Figure(new SceneObject("Hero") { Components = { rig } }) { Zoom = 0.95f });
            rigs.Add(rig);
        }
        // The name has the moment in milliseconds, so Strike at 0.09 and at 0.2 gives two
        // pictures, gear-Strike-90 and gear-Strike-200.
        Show(sheet, $"gear-{motion}-{moment * 1000:0}", () => Freeze(rigs, motion, moment));
        Assert.None(Errors);
    }

    private static Sprite IconOf(EquipmentArtCatalog.Entry entry) => IconCollection.Active!.Find(entry.exactId)!;
}
