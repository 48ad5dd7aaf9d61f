using SkiaSharp;

namespace Dunmere;

/// <summary>The small picture of a world: its landmark under its sky.</summary>
internal static class Postcard
{
    private const float Width = 176, Height = 120, Foot = 103;

    public static Art Draw(BackdropColours colours, Art landmark) => Art.Draw(Width, Height, canvas =>
        canvas.Within(Shape.Rounded(0, 0, Width, Height, 16), c =>
        {
            c.Fill(Shape.Rectangle(0, 0, Width, Height), Fill.Down((0, colours.SkyTop), (0.6f, colours.SkyMiddle), (1, colours.Haze)));
            c.Fill(Shape.Ellipse(138, 30, 15), colours.Sun);
            var mountains = Shape.Ridge(Height, new(-20, 76), new(30, 58), new(80, 74), new(130, 56), new(200, 78));
            c.Fill(mountains, colours.Air(0.35f)[colours.Mountain]);
            c.Fill(Shape.Ridge(Height, new(-20, 92), new(50, 84), new(110, 94), new(200, 82)), colours.Air(0.25f)[colours.Ground]);
            // The master of the stage stands in the middle of the card, so the landmark is seen on both sides of him.
            var scale = Foot / landmark.Origin.Y;
            c.At(34, Foot, x => landmark.Show(x), scale * 0.9f);
            c.At(154, Foot, x => landmark.Show(x), scale * 0.55f, flip: true);
            var ground = Shape.Ridge(Height + 20, new(-20, 104), new(60, 98), new(120, 104), new(200, 96));
            c.Fill(ground, Fill.Between(96, 124, (0, colours.Ground.Lite(0.6f)), (1, colours.Ground.Dark(0.3f))));
        }));
}
