using SkiaSharp;

namespace Engine;

/// <summary>What a button looks like while it is used.</summary>
public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>
/// The parts of the interface, drawn round a rectangle without its outline. One construction serves everything that can
/// be pressed: ink outline, dark lip below, face with a gradient, light edge on top, glossy upper half. Each part is
/// drawn once for its size and colour and then shown from pixels.
/// </summary>
public static partial class Kit
{
    private static readonly Dictionary<Part, Art> Drawn = [];

    private enum Kind { Button, Panel, Inset, Pill, BarBack, BarFill, Badge, Count, Card, Selection, Slot, Plus, Ribbon }

    private readonly record struct Part(Kind Kind, float Width, float Height, float Radius, SKColor Colour,
        SKColor Second = default, float Outline = 0, float Lip = 0, ButtonState State = default, bool HasShadow = false);

    /// <summary>Shows a button's body and tells the middle of its face, where the content belongs.</summary>
    public static SKPoint Button(SKCanvas canvas, SKRect box, Swatch colour, ButtonState state = ButtonState.Normal,
        float? radius = null, float? lip = null, float? outline = null, bool shadow = true, SKPaint? paint = null)
    {
        if (state == ButtonState.Disabled) colour = Palette.Disabled;
        var depth = lip ?? MathF.Round(box.Height * 0.125f);
        var part = new Part(Kind.Button, box.Width, box.Height, radius ?? MathF.Round(box.Height * 0.28f), colour.Face, colour.Lip,
            outline ?? (box.Height <= 56 ? 4 : box.Height <= 122 ? 5 : 6), depth, state, shadow);
        Show(canvas, part, box, 24, static (c, p) => DrawButton(c, p), paint);
        var (top, height) = Face(part);
        return new SKPoint(box.MidX, box.Top + top + height / 2);
    }

    /// <summary>A panel that holds other things.</summary>
    public static void Panel(SKCanvas canvas, SKRect box, float radius = 30, SKColor? colour = null, SKPaint? paint = null) =>
        Show(canvas, new Part(Kind.Panel, box.Width, box.Height, radius, colour ?? Palette.Panel, Palette.Edge), box, 44,
            static (c, p) => DrawPanel(c, p), paint);

    /// <summary>The rectangle within a panel's round corners.</summary>
    public static SKRect SolidOfPanel(SKSize size, float radius) => SKRect.Inflate(SKRect.Create(size), -0.3f * radius, -0.3f * radius);

    /// <summary>A darker field that lies deeper than its panel.</summary>
    public static void Inset(SKCanvas canvas, SKRect box, float radius = 20, SKColor? colour = null, SKPaint? paint = null) =>
        Show(canvas, new Part(Kind.Inset, box.Width, box.Height, radius, colour ?? Palette.Inset), box, 2, static (c, p) =>
        {
            c.Fill(Shape.Rounded(0, 0, p.Width, p.Height, p.Radius), p.Colour.Mix(Palette.Ink, 0.45f));
            c.Fill(Shape.Rounded(0, 5, p.Width, p.Height - 5, p.Radius), p.Colour);
        }, paint);

    /// <summary>The dark field behind a value; an icon hangs over its left end.</summary>
    public static void Pill(SKCanvas canvas, SKRect box, float? radius = null, SKColor? colour = null, SKPaint? paint = null) =>
        Show(canvas, new Part(Kind.Pill, box.Width, box.Height, radius ?? box.Height / 2, colour ?? Palette.Pill), box, 6, static (c, p) =>
        {
            c.Fill(Shape.Rounded(-4, -4, p.Width + 8, p.Height + 8, p.Radius + 4), Palette.Ink);
            c.Fill(Shape.Rounded(0, 0, p.Width, p.Height, p.Radius), p.Colour.Mix(Palette.Ink, 0.4f));
            c.Fill(Shape.Rounded(0, 4, p.Width, p.Height - 4, p.Radius), p.Colour);
        }, paint);

    /// <summary>The flat dark field behind the number of things left.</summary>
    public static void Count(SKCanvas canvas, SKRect box, SKColor? colour = null, SKPaint? paint = null) =>
        Show(canvas, new Part(Kind.Count, box.Width, box.Height, box.Height / 2, colour ?? Palette.Pill), box, 6, static (c, p) =>
        {
            c.Fill(Shape.Rounded(-4, -4, p.Width + 8, p.Height + 8, p.Radius + 4), Palette.Ink);
            c.Fill(Shape.Rounded(0, 0, p.Width, p.Height, p.Radius), p.Colour);
        }, paint);

    /// <summary>The round mark that asks for attention.</summary>
    public static void Badge(SKCanvas canvas, SKPoint middle, float radius = 19, SKColor? colour = null, SKPaint? paint = null)
    {
        var box = new SKRect(middle.X - radius, middle.Y - radius, middle.X + radius, middle.Y + radius);
        Show(canvas, new Part(Kind.Badge, radius * 2, radius * 2, radius, colour ?? Palette.Danger.Face), box, 8, static (c, p) =>
        {
            var r = p.Radius;
            c.Fill(Shape.Ellipse(r, r + 1.5f, r + 4.5f), Palette.Ink);
            c.Fill(Shape.Ellipse(r, r, r), p.Colour.Dark(0.8f));
            c.Fill(Shape.Ellipse(r, r - 2, r - 1), Fill.Down((0, p.Colour.Lite(0.8f)), (1, p.Colour)));
        }, paint);
    }

    /// <summary>The marked one of several tabs.</summary>
    public static void Selection(SKCanvas canvas, SKRect box, float radius = 20, SKPaint? paint = null) =>
        Show(canvas, new Part(Kind.Selection, box.Width, box.Height, radius, Palette.Edge), box, 2, static (c, p) =>
        {
            c.Fill(Shape.Rounded(0, 0, p.Width, p.Height, p.Radius), Fill.Down((0, Palette.Hex(0xA894F4)), (1, Palette.Hex(0x7A63D6))));
            c.Line(Shape.Rounded(3, 3, p.Width - 6, p.Height - 6, p.Radius - 2), Palette.Hex(0xCFC2FF), 3, 0.7f);
        }, paint);

    /// <summary>An empty place that waits for something: a dashed frame with a plus.</summary>
    public static void Slot(SKCanvas canvas, SKRect box, float radius = 16, SKPaint? paint = null) =>
        Show(canvas, new Part(Kind.Slot, box.Width, box.Height, radius, Palette.Edge), box, 4, static (c, p) =>
        {
            var colour = Palette.Hex(0x8471D4);
            using var dashes = SKPathEffect.CreateDash([12, 11], 0);
            c.Line(Shape.Rounded(0, 0, p.Width, p.Height, p.Radius), colour, 4, dashes: dashes);
            float x = p.Width / 2, y = p.Height / 2, arm = p.Height * 0.15f;
            c.Line(Shape.Path($"M{x - arm} {y}H{x + arm}M{x} {y - arm}V{y + arm}"), colour, p.Height * 0.087f);
        }, paint);

    /// <summary>The white cross on what gives more of something.</summary>
    public static void Plus(SKCanvas canvas, SKRect box, SKPaint? paint = null) =>
        Show(canvas, new Part(Kind.Plus, box.Width, box.Height, 0, SKColors.White), box, 4, static (c, p) =>
        {
            float x = p.Width / 2, y = p.Height / 2, arm = p.Height * 0.27f, line = p.Height * 0.21f;
            var cross = Shape.Path($"M{x - arm} {y}H{x + arm}M{x} {y - arm}V{y + arm}");
            c.Line(cross, Palette.Ink, line + 8);
            c.Line(cross, p.Colour, line);
        }, paint);

    /// <summary>A band across something, its ends folded back behind it.</summary>
    public static void Ribbon(SKCanvas canvas, SKRect box, Swatch colour, SKPaint? paint = null) =>
        Show(canvas, new Part(Kind.Ribbon, box.Width, box.Height, 0, colour.Face, colour.Lip), box, 16, static (c, p) =>
        {
            var (width, height) = (p.Width, p.Height);
            c.Outlined(Shape.Path($"M0 {height}L9 {height + 10}V{height}ZM{width} {height}L{width - 9} {height + 10}V{height}Z"),
                p.Second.Dark(0.6f), Palette.Ink, 5);
            var band = Shape.Rounded(0, 0, width, height, 3);
            c.Outlined(band, Fill.Down((0, p.Colour.Lite(0.5f)), (0.45f, p.Colour), (0.8f, p.Colour), (0.81f, p.Second), (1, p.Second)),
                Palette.Ink, 5);
        }, paint);

    private static void Show(SKCanvas canvas, in Part part, SKRect box, float around, Action<SKCanvas, Part> draw, SKPaint? paint)
    {
        if (box.Width <= 0 || box.Height <= 0) return;
        if (!Drawn.TryGetValue(part, out var art)) art = Make(part, around, draw);
        art.Show(canvas, box.Left, box.Top, paint);
    }

    private static Art Make(Part part, float around, Action<SKCanvas, Part> draw)
    {
        // A part that grows all the time would fill the memory with its sizes.
        if (Drawn.Count > 2000) Drawn.Clear();
        return Drawn[part] = Art.Draw(new SKRect(-around, -around, part.Width + around, part.Height + around), c => draw(c, part));
    }

    private static void Shadow(SKCanvas canvas, float width, float height, float radius, float outline,
        float drop, float blur, float opacity) =>
        canvas.Fill(Shape.Rounded(-outline, drop - outline, width + 2 * outline, height + 2 * outline, radius + outline),
            Palette.Shadow, opacity, blur);
}
