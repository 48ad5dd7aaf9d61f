/*
 * Judges character rigs by their picture: a part gets a sprite in a signal colour, and the test
 * asks where that colour appears. Opened puts the rig into a scene, Square makes the sprite, and
 * Find draws the object and returns the bounds of the colour. The origin of the world lies at
 * pixel (300, 500), so 500 is the ground line. Each Find draws anew and shows changes of
 * equipment, place or scale at once, while motions need Frames in between.
 */
using SkiaSharp;

namespace Engine.Tests;

public class RigTests : EngineTest
{
    /// <summary>
    /// The rig sits on a child, so a test can move the figure while it draws from the root.
    /// </summary>
    private static SceneObject Opened(CharacterRig rig)
    {
        var root = new SceneObject("root") { Children = { new SceneObject("figure") { Components = { rig } } } };
        Open(root);
        return root;
    }

    /// <summary>The part of the picture that has a colour.</summary>
    private static SKRectI Find(SceneObject o, SKColor colour)
    {
        using var bitmap = new SKBitmap(600, 600);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.White);
            canvas.Translate(300, 500);
            WorldPicture.DrawObject(canvas, o);
        }
        var found = SKRectI.Empty;
        for (var y = 0; y < 600; y++)
            for (var x = 0; x < 600; x++)
            {
                if (bitmap.GetPixel(x, y) != colour) continue;
                var here = SKRectI.Create(x, y, 1, 1);
                // The first pixel replaces the empty rectangle, whose corner at (0, 0) would
                // otherwise stretch the bounds.
                found = found.IsEmpty ? here : SKRectI.Union(found, here);
            }
        return found;
    }

    private static Sprite Square(string part, SKColor colour) =>
        new(part, Art.Draw(SKRect.Create(100, 100, 80, 80), canvas => canvas.Clear(colour)));

    [Theory]
    [InlineData("hero")]
    [InlineData("grunt")]
    [InlineData("elite")]
    [InlineData("boss")]
    [InlineData("archer")]
    [InlineData("hopper")]
    [InlineData("boar")]
    [InlineData("mortar")]
    [InlineData("gargoyle")]
    [InlineData("knight")]
    [InlineData("crab")]
    [InlineData("drake")]
    [InlineData("yeti")]
    [InlineData("king")]
    public void Every_figure_has_the_motions_of_a_fight_and_stands_on_the_ground(string name)
    {
        var rig = new CharacterRig(name);
        var o = Opened(rig);

        foreach (var motion in new[] { "Idle", "Run", "Jump", "Fall", "Strike", "Shoot", "Damage", "Death" })
            Assert.Contains(rig.Animator.Motions, m => m.Name == motion);
        // The outline of the feet ends a few pixels below the ground line.
        Assert.InRange(Find(o, Palette.Ink).Bottom, 500, 512);
        Assert.None(Lines);
    }

    [Fact]
    public void What_is_written_into_the_collection_shows_on_every_figure_at_once()
    {
        var look = new SpriteGroup("Red") { Sprites = [Square("sword", SKColors.Red)] };
        var rig = new CharacterRig("hero");
        var o = Opened(rig);
        Assert.True(Find(o, SKColors.Red).IsEmpty);

        rig.Equip(RigLayer.MeleeWeapon1H, look);
        Assert.False(Find(o, SKColors.Red).IsEmpty);
        // The rig was given the group and not its sprites, so a new list shows without another
        // call of Equip.
        look.Sprites = [Square("sword", SKColors.Lime)];
        Assert.False(Find(o, SKColors.Lime).IsEmpty);
        rig.ResetEquipment();
        Assert.True(Find(o, SKColors.Lime).IsEmpty);
        Assert.Null(rig.LookOf(RigLayer.MeleeWeapon1H));
    }

    [Fact]
    public void A_motion_moves_the_parts_and_the_figure_can_be_mirrored()
    {
        var rig = new CharacterRig("hero");
        rig.Equip(RigLayer.MeleeWeapon1H, new SpriteGroup("Red") { Sprites = [Square("sword", SKColors.Red)] });
        var o = Opened(rig);
        var rest = Find(o, SKColors.Red);

        rig.Object.Scale = new(-1, 1);
        var mirrored = Find(o, SKColors.Red);
        // Mirroring about the origin at pixel 300 takes x to 600 - x, with two pixels of
        // tolerance.
        Assert.InRange(mirrored.MidX, 600 - rest.MidX - 2, 600 - rest.MidX + 2);
        // Undone before the strike, because its swing is measured against the place at rest.
        rig.Object.Scale = new(1, 1);

        rig.Animator.Play("Strike");
        Frames(10);
        Assert.True(Find(o, SKColors.Red).MidX > rest.MidX + 60);
    }

    [Fact]
    public void A_held_picture_stays_behind_its_object_for_a_moment_only()
    {
        var rig = new CharacterRig("hero");
        var root = Opened(rig);
        rig.Equip(RigLayer.Helmet, new SpriteGroup("Red") { Sprites = [Square("helmet", SKColors.Red)] });
        var before = Find(root, SKColors.Red).MidX;

        rig.Hold(0.05f);
        rig.Object.Position = new(1, 0);
        // The object is already one unit further, but while the hold lasts the picture stays
        // within a pixel of its old place.
        Assert.InRange(Find(root, SKColors.Red).MidX, before - 1, before + 1);
        Frames(8);
        // One unit is drawn as something between 74 and 80 pixels, so the picture has caught up
        // completely.
        Assert.InRange(Find(root, SKColors.Red).MidX, before + 74, before + 80);
    }
}
