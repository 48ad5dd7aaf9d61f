using SkiaSharp;

namespace Engine;

public static partial class Kit
{
    /// <summary>The usual height of a card's foot, with the space round it.</summary>
    public const float CardFoot = 52;

    /// <summary>
    /// An item's card: frame in the colour of its worth, light window, cream foot. Tells the middles of the window and
    /// of the foot, where the item and its value belong. With a foot of 0 the window fills the card.
    /// </summary>
    public static (SKPoint Window, SKPoint Foot) Card(SKCanvas canvas, SKRect box, CardColours colours,
        SKPaint? paint = null, float foot = CardFoot)
    {
        var part = CardPart(box.Size, colours, foot);
        Show(canvas, part, box, 22, static (c, p) => DrawCard(c, p), paint);
        return (new SKPoint(box.MidX, box.Top + 10 + WindowOf(part) / 2), new SKPoint(box.MidX, box.Bottom - foot / 2 - 12.5f));
    }

    /// <summary>The same card as a picture, for whoever shows frames as sprites.</summary>
    public static Art CardArt(SKSize size, CardColours colours, float foot = CardFoot) =>
        Art.Draw(SKRect.Create(size), 22, c => DrawCard(c, CardPart(size, colours, foot)));

    private static Part CardPart(SKSize size, CardColours colours, float foot) =>
        new(Kind.Card, size.Width, size.Height, 20, colours.Frame, colours.Window, Lip: foot > 0 ? foot + 2 : 0);

    private static float WindowOf(in Part card) => card.Height - card.Lip - 22;

    private static void DrawCard(SKCanvas c, in Part p)
    {
        var (width, height, frame, window) = (p.Width, p.Height, p.Colour, p.Second);
        Shadow(c, width, height, p.Radius, 4, 6, 4, 0.3f);
        c.Fill(Shape.Rounded(-4, -4, width + 8, height + 8, p.Radius + 4), Palette.Ink);
        c.Fill(Shape.Rounded(0, 0, width, height, p.Radius), frame.Dark(0.75f));
        c.Fill(Shape.Rounded(0, 0, width, height - 6, p.Radius), Fill.Down((0, frame.Lite(0.9f)), (1, frame)));

        var windowHeight = WindowOf(p);
        c.Fill(Shape.Rounded(8, 8, width - 16, windowHeight, 13), frame.Mix(Palette.Ink, 0.25f));
        c.Fill(Shape.Rounded(8, 11, width - 16, windowHeight - 3, 13),
            Fill.Round(0.72f, (0, SKColors.White), (0.35f, window.Mix(SKColors.White, 0.45f)), (1, window)));
        if (p.Lip == 0) return;
        c.Fill(Shape.Rounded(8, height - p.Lip - 8, width - 16, p.Lip - 4, 12), Palette.Cream.Mix(frame, 0.35f));
        c.Fill(Shape.Rounded(8, height - p.Lip - 8, width - 16, p.Lip - 7, 12), Palette.Cream);
    }
}
