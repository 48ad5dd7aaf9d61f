/*
 * Paints buttons and panels from the values of a Part, from back to front: shadow, ink, body, then
 * a shorter face that leaves a strip of the body showing below. DrawButton asks Face where the
 * face lies and puts Gloss and TopEdge on it, all moved down by the same amount when pressed.
 */
using SkiaSharp;

namespace Engine;

public static partial class Kit
{
    /// <summary>Where the face of a button begins and how high it is: pressed, it sinks into the lip.</summary>
    private static (float Top, float Height) Face(in Part p)
    {
        var down = p.State == ButtonState.Pressed ? p.Lip * 0.7f : 0;
        // The face keeps its height: with a height of 80 and a lip of 10 it goes from 0 to 70, or
        // pressed from 7 to 77, and 3 of the lip still show.
        return (down, down > 0 ? p.Height - down - p.Lip * 0.3f : p.Height - p.Lip);
    }

    private static void DrawButton(SKCanvas c, in Part p)
    {
        var (width, height, radius, line) = (p.Width, p.Height, p.Radius, p.Outline);
        var (down, faceHeight) = Face(p);
        var isPressed = p.State == ButtonState.Pressed;
        var colour = p.State == ButtonState.Hover ? p.Colour.Mix(SKColors.White, 0.06f) : p.Colour;

        if (p.HasShadow) Shadow(c, width, height, radius, line, 8, 6, 0.35f);
        // The top sinks with the face while the bottom stays, so down is also taken off the
        // height.
        c.Fill(Shape.Rounded(-line, -line + down, width + 2 * line, height + 2 * line - down, radius + line), Palette.Ink);
        c.Fill(Shape.Rounded(0, down, width, height - down, radius), p.Second);

        var face = Shape.Rounded(0, down, width, faceHeight, radius);
        c.Fill(face, Fill.Down((0, colour.Lite(isPressed ? 0.2f : 1.15f)), (0.55f, colour), (1, colour.Mix(p.Second, 0.16f))));
        // Gloss has square corners; the clip to the face rounds them.
        if (p.State != ButtonState.Disabled)
            c.Within(face, x => x.Fill(Gloss(width, down, faceHeight), SKColors.White, 0.17f));

        var edge = Math.Max(2.5f, height * 0.035f);
        // Inset by more than half its thickness, so the line stays within the face.
        c.Line(TopEdge(width, down, radius, edge * 0.9f), colour.Lite(2.4f), edge, 0.85f);
    }

    /// <summary>The upper two fifths of a face, with a curved lower edge.</summary>
    private static SKPath Gloss(float width, float top, float height)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(0, top);
        shape.LineTo(width, top);
        shape.LineTo(width, top + height * 0.4f);
        // A curve reaches half way to its control point, so its middle lies at 0.47 of the height.
        shape.QuadTo(width / 2, top + height * 0.54f, 0, top + height * 0.4f);
        shape.Close();
        return shape.Detach();
    }

    private static SKPath TopEdge(float width, float top, float radius, float inset)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(inset, top + radius);
        shape.QuadTo(inset, top + inset, radius, top + inset);
        shape.LineTo(width - radius, top + inset);
        shape.QuadTo(width - inset, top + inset, width - inset, top + radius);
        // Left open, so that no line runs across the face between the two ends.
        return shape.Detach();
    }

    private static void DrawPanel(SKCanvas c, in Part p)
    {
        const float line = 5, foot = 9;
        var (width, height, radius) = (p.Width, p.Height, p.Radius);
        Shadow(c, width, height, radius, line, 10, 10, 0.34f);
        c.Fill(Shape.Rounded(-line, -line, width + 2 * line, height + 2 * line, radius + line), Palette.Ink);
        c.Fill(Shape.Rounded(0, 0, width, height, radius), p.Colour.Dark(0.9f));
        c.Fill(Shape.Rounded(0, 0, width, height - foot, radius),
            Fill.Down((0, p.Colour.Lite(0.35f)), (0.3f, p.Colour), (1, p.Colour.Mix(Palette.Inset, 0.55f))));
        // The radius shrinks by the same 3 as the box, which keeps the corners parallel to those
        // of the face.
        c.Line(Shape.Rounded(3, 3, width - 6, height - foot - 6, radius - 3), p.Second, 3.5f, 0.8f);
    }
}
