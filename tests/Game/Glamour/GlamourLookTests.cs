/*
 * Draws the looks of the shipped catalogue, as icons and on the hero, and checks that they load
 * and can be seen. The constructor defines the assets and hands the catalogue to GlamourSystem, on
 * which the tests rely. One test compares pixels of a hero at rest, while the others put cards or
 * figures on a sheet for the eye.
 */
using SkiaSharp;

namespace Dunmere.Tests;

/// <summary>Every look of the collection as it is seen: in the hall, and on the hero in the poses of hub and battle.</summary>
public class GlamourLookTests : SheetTest
{
    private readonly GlamourHallConfig _config = GlamourCatalog.Read()!;

    public GlamourLookTests()
    {
        GameStart.DefineAssets();
        GlamourSystem.Initialize(_config);
    }

    [Fact]
    public void The_hall_gets_an_icon_for_each_look_without_loading_what_is_worn()
    {
        Run(EquipmentArtRuntime.AcquireAllGlamourIcons(EquipmentArtScope.GlamourHall));
        Assert.None(Errors);
        // Loading the icons must not pull in the larger pictures that are worn, so the helmets
        // still have no sprite.
        Assert.All(SpriteCollection.Active!.Helmets, helmet => Assert.Null(helmet.Sprite));

        var sheet = new Grid { Columns = 12, Gap = 12, CellSize = new(146, 168), Margin = 12 };
        foreach (var item in _config.items)
            sheet.Children.Add(new Card { Picture = item.icon, HasFoot = false, Colours = Palette.Rarities[(int)item.rarity] });
        Show(sheet, "looks-icons");
        Assert.None(Misfits(_config.items.Select(item => item.icon!)));
    }

    [Fact]
    public void Each_look_that_is_put_on_is_loaded_and_changes_the_hero_visibly()
    {
        var rig = new CharacterRig("hero");
        Open(new SceneObject("Hero") { Components = { rig } });
        // The animation is stopped, so that a pixel can differ from the plain hero through the
        // look alone.
        rig.Animator.Speed = 0;
        rig.ManualUpdate();
        var plain = PixelsOf(rig);

        // The default hair is left out, because the plain hero wears it already and nothing would
        // change.
        foreach (var item in _config.items.Where(item => item.spriteId != Wardrobe.DefaultHair))
        {
            // A look must be owned before it can be equipped, and the previous one has to go
            // first, or its pixels would count too. The reconciling then loads the picture before
            // the rig is drawn.
            GlamourSystem.ApplyDrop(item);
            GlamourSystem.UnequipAll();
            GlamourSystem.Equip(item.id, raiseEvent: false, notifyPresentation: false);
            Run(EquipmentArtRuntime.ReconcileGlamourEquipped());
            rig.ManualUpdate();
            Assert.Equal(item.spriteId, rig.LookOf(LayerOf(item))?.Id);
            // Compares the pixels at the same places. More than 300 of the 240 x 220 = 52,800 must
            // differ, so a few changed edge pixels do not pass.
            var changed = PixelsOf(rig).Zip(plain).Count(pair => pair.First != pair.Second);
            Assert.True(changed > 300, $"{item.id} changes only {changed} pixels.");
        }
        Assert.None(Errors);
    }

    [Theory]
    [InlineData("Idle", 0f, false)]
    [InlineData("Idle", 0f, true)]
    [InlineData("Run", 0.09f, true)]
    [InlineData("Strike", 0.2f, false)]
    [InlineData("Shoot", 0.11f, true)]
    [InlineData("Cheer", 0.24f, true)]
    public void The_hero_wears_every_look_over_every_armour(string motion, float moment, bool withHelmet)
    {
        var gear = Wardrobe.Read();
        var slots = _config.items.Where(item => withHelmet || item.slot != GlamourSlotType.Helmet).GroupBy(item => item.slot).ToList();
        var sheet = new Grid { Columns = 5, CellSize = new(384, 356) };
        var rigs = new List<CharacterRig>();
        foreach (var (i, armour) in gear.armors.Index())
        {
            var rig = new CharacterRig("hero");
            rig.ManualUpdate();
            rig.Equip(RigLayer.Armor, Wardrobe.Look(armour.id, $"gear/{armour.drawing}", Wardrobe.ArmorParts));
            rig.Equip(RigLayer.MeleeWeapon1H, Wardrobe.Look("sword", $"gear/{gear.swords[i].drawing}", "sword"));
            // Takes one look per slot and starts again when a slot runs out: with 12 looks, armour
            // 13 gets the look at index 1. Without helmets the hair is seen uncovered.
            foreach (var item in slots.Select(slot => slot.ElementAt(i % slot.Count())))
                rig.Equip(LayerOf(item), Wardrobe.Cosmetic(item.spriteId));
            sheet.Children.Add(new Figure(new SceneObject("Hero") { Components = { rig } }) { Zoom = 0.92f });
            rigs.Add(rig);
        }
        Show(sheet, $"looks-{motion}-{(withHelmet ? "helmets" : "hair")}", () => Freeze(rigs, motion, moment));
        Assert.None(Errors);
    }

    /// <summary>
    /// Relies on equal names in both enums. A slot without a layer of its name makes Enum.Parse
    /// throw.
    /// </summary>
    private static RigLayer LayerOf(GlamourItemDefinition item) => Enum.Parse<RigLayer>(item.slot.ToString());

    private static SKColor[] PixelsOf(CharacterRig rig)
    {
        using var pixels = new SKBitmap(240, 220);
        using var canvas = new SKCanvas(pixels);
        canvas.Clear(SKColors.White);
        canvas.Translate(120, 210);
        canvas.Scale(0.5f);
        WorldPicture.DrawObject(canvas, rig.Object);
        return pixels.Pixels;
    }
}
