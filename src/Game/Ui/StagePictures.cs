using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Small pictures of the worlds that the stages lie in.</summary>
public static class StagePictures
{
    private const float Width = 176, Height = 120;

    private static readonly Dictionary<StageWorld, Art> Worlds = new()
    {
        [StageWorld.Village] = Draw(BackdropColours.Village,
            c => BackdropBuildings.House(Palette.Hex(0xE8603C), Palette.Hex(0xFFEBC8), BackdropColours.Village.Air(0.08f)).Show(c), 0.3f),
        [StageWorld.Forest] = Draw(BackdropColours.Forest, c =>
            BackdropPlants.Tree(BackdropColours.Forest.Foliage, BackdropColours.Forest.Trunk, BackdropColours.Forest.Air(0.05f), tall: true)
                .Show(c),
            0.36f),
        [StageWorld.Castle] = Draw(BackdropColours.Castle, c => BackdropBuildings.Castle(BackdropColours.Castle.Air(0.1f)).Show(c), 0.38f),
        [StageWorld.Lava] = Draw(BackdropColours.Lava, c => BackdropBuildings.Castle(BackdropColours.Lava.Air(0.15f)).Show(c), 0.38f),
        [StageWorld.Lake] = Draw(BackdropColours.Lake,
            c => LakeBackdrop.Hut(BackdropColours.Lake.Air(0.05f), BackdropColours.Lake.Accent).Show(c), 0.3f),
        [StageWorld.Snow] = Draw(BackdropColours.Snow, c => SnowBackdrop.Fir(BackdropColours.Snow.Air(0.05f)).Show(c), 0.22f),
        [StageWorld.Fortress] = Draw(BackdropColours.Fortress,
            c => FortressBackdrop.Tower(BackdropColours.Fortress.Air(0.1f), 170, 200).Show(c), 0.26f),
    };

    /// <summary>The picture of a stage, counted from 1. One that has no file yet shows the land in which it will lie.</summary>
    public static Sprite Of(int stage) => new($"stage {stage}", Worlds[StageFiles.Exists(stage) ? StageFiles.Read(stage).world
        : stage switch { <= 11 => StageWorld.Forest, <= 13 => StageWorld.Castle, _ => StageWorld.Lava }]);

    private static Art Draw(BackdropColours colours, Action<SKCanvas> landmark, float scale) => Art.Draw(Width, Height, c =>
        c.Within(Shape.Rounded(0, 0, Width, Height, 16), x =>
        {
            x.Fill(Shape.Rectangle(0, 0, Width, Height), Fill.Down((0, colours.SkyTop), (0.6f, colours.SkyMiddle), (1, colours.Haze)));
            x.Fill(Shape.Ellipse(138, 30, 15), colours.Sun);
            x.Fill(Shape.Ridge(Height, new(-20, 76), new(30, 58), new(80, 74), new(130, 56), new(200, 78)),
                colours.Air(0.35f)[colours.Mountain]);
            x.Fill(Shape.Ridge(Height, new(-20, 92), new(50, 84), new(110, 94), new(200, 82)), colours.Air(0.25f)[colours.Ground]);
            x.At(72, 102, landmark, scale);
            x.Fill(Shape.Ridge(Height + 20, new(-20, 104), new(60, 98), new(120, 104), new(200, 96)),
                Fill.Between(96, 124, (0, colours.Ground.Lite(0.6f)), (1, colours.Ground.Dark(0.3f))));
        }));
}
