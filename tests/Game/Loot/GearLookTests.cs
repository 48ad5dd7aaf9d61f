using SkiaSharp;

namespace Dunmere.Tests;

/// <summary>Every piece of the catalogue as it is seen: on a card, and on the hero in the poses of hub and battle.</summary>
public class GearLookTests : GameTest
{
    private static readonly EquipmentArtCatalog.Entry[] Gear = EquipmentArtRuntime.LoadCatalog()!.entries;
    private static readonly LootItemType[] Types = [LootItemType.Sword, LootItemType.Shield, LootItemType.Armor, LootItemType.Bow];

    private readonly HeadlessHost _game = new(1920, 1080);

    public GearLookTests()
    {
        GameStart.DefineAssets();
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

        var misfits =
            from entry in Gear
            let ink = InkOf(IconOf(entry).Art)
            where Math.Max(ink.Width, ink.Height) is < 102 or > 128 || Math.Abs(ink.MidX - 56) > 4 || Math.Abs(ink.MidY - 56) > 4
            select $"{entry.iconAtlasAddress} {ink.Left} {ink.Top} {ink.Right} {ink.Bottom}";
        Assert.Empty(misfits);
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
            var ids = Types.Select(GearArt.IdsOf).Select(all => all[Math.Min(rank, all.Length - 1)]).ToArray();
            (Logic.SwordID, Logic.ShieldID, Logic.ArmorID, Logic.BowID) = (ids[0], ids[1], ids[2], ids[3]);
            var rig = new CharacterRig("hero");
            rig.ManualUpdate();
            rig.EquipBow();
            Assert.Equal(ids,
                new[] { RigLayer.MeleeWeapon1H, RigLayer.Shield, RigLayer.Armor, RigLayer.Bow }.Select(layer => rig.LookOf(layer)?.Id));
            sheet.Children.Add(new Figure(new SceneObject("Hero") { Components = { rig } }) { Zoom = 0.95f });
            rigs.Add(rig);
        }
        Show(sheet, $"gear-{motion}-{moment * 1000:0}", () => Assert.All(rigs, rig =>
        {
            Assert.True(rig.Animator.Play(motion, moment));
            rig.Animator.Speed = 0;
        }));
        Assert.Empty(Errors);
    }

    private static Sprite IconOf(EquipmentArtCatalog.Entry entry) => IconCollection.Active!.Find(entry.exactId)!;

    private void Show(Widget sheet, string picture, Action? pose = null)
    {
        Scenes.Active!.Add(new Canvas("Sheet")
        {
            Children =
            {
                new Image { Colour = Palette.QuietText, Anchor = Anchor.Stretch },
                sheet,
            },
        });
        _game.Step();
        pose?.Invoke();
        _game.Step().Picture(picture);
    }

    /// <summary>What a drawing covers, when its box is 112 wide.</summary>
    private static SKRectI InkOf(Art art)
    {
        const int Around = 16;
        using var pixels = new SKBitmap(112 + 2 * Around, 112 + 2 * Around);
        using var canvas = new SKCanvas(pixels);
        canvas.Clear();
        canvas.Translate(Around, Around);
        canvas.Scale(112 / art.Size.Width);
        canvas.Translate(-art.Bleed, -art.Bleed);
        canvas.DrawPicture(art.Picture);
        var ink = new SKRectI(int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);
        for (var y = 0; y < pixels.Height; y++)
            for (var x = 0; x < pixels.Width; x++)
                if (pixels.GetPixel(x, y).Alpha > 200)
                    ink = new SKRectI(Math.Min(ink.Left, x), Math.Min(ink.Top, y), Math.Max(ink.Right, x + 1), Math.Max(ink.Bottom, y + 1));
        ink.Offset(-Around, -Around);
        return ink;
    }
}
