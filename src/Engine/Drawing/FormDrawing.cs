using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws SVG files of the class "forms". They hold flat shapes, as any editor shows them; a shape of the class "form" is
/// lit and outlined by the <see cref="Recipe"/>. A group of that class has its shape first and then what lies on it.
/// Attributes of a form, all optional: stroke-width, data-shade (x y), data-rim, data-weight (x y), data-lit (a path in
/// place of the shape moved aside), data-dark, data-light, data-rimlight (colours). Other shapes may have data-blur, and
/// a group data-outline: so much more line round the whole of it, for what is shown small. A "use" may name a shape of
/// another such file ("../hero.svg#head"), so that a portrait never falls behind its figure.
/// </summary>
internal sealed partial class FormDrawing(SvgFile file, int usesDeep = 0)
{
    /// <summary>In place of the width of an outline, when it has been drawn.</summary>
    private const float Outlined = -1;

    private const int MostUsesDeep = 16;

    private void Draw(SKCanvas canvas, XElement element, float outline = 0)
    {
        if (element.Attribute("display")?.Value == "none") return;
        canvas.Save();
        if (element.Attribute("transform") is { } transform) canvas.Concat(Matrix(transform));
        DrawAlone(canvas, element, outline);
        canvas.Restore();
    }

    /// <summary>Draws an element in its own place, whether the file shows it or not.</summary>
    public void DrawAlone(SKCanvas canvas, XElement element, float outline = 0)
    {
        var opacity = Number(element, "opacity", 1);
        switch (element.Name.LocalName)
        {
            case "g" when IsForm(element):
                Form(canvas, element.Elements().First(), outline, c =>
                {
                    foreach (var detail in element.Elements().Skip(1)) Draw(c, detail);
                });
                break;
            case "svg" or "g":
                if (Number(element, "data-outline", 0) is var more and > 0 && outline == 0)
                {
                    Children(more);
                    outline = Outlined;
                }
                if (opacity < 1) canvas.Faded(opacity, _ => Children(outline));
                else Children(outline);
                break;
            case "use":
                // A file is checked for using itself when it is read; a ring through several files shows only here.
                if (usesDeep > MostUsesDeep) throw SvgFile.Mistake(element, "It uses itself.");
                if (file.Follow(element.Attributes().First(a => a.Name.LocalName == "href")) is var (home, used))
                    new FormDrawing(home, usesDeep + 1).Draw(canvas, used, outline);
                break;
            case "path" or "circle" or "ellipse" or "rect" when IsForm(element):
                Form(canvas, element, outline, null);
                break;
            // What glows lies below the outline.
            case "path" or "circle" or "ellipse" or "rect" when outline == 0 || outline > 0 == element.Attribute("data-blur") is not null:
                Plain(canvas, element, opacity);
                break;
        }

        void Children(float more)
        {
            foreach (var child in element.Elements()) Draw(canvas, child, more);
        }
    }

    private static void Form(SKCanvas canvas, XElement e, float outline, Action<SKCanvas>? details)
    {
        var shape = ShapeOf(e);
        var line = Number(e, "stroke-width", 9);
        if (outline > 0)
        {
            canvas.Line(shape, Palette.Ink, line + 2 * outline);
            return;
        }
        var standard = new FormStyle();
        canvas.Form(shape, Colour(e, "fill") ?? Palette.Steel, standard with
        {
            Line = line,
            Shade = Pair(e, "data-shade", standard.Shade),
            Rim = Number(e, "data-rim", standard.Rim),
            Weight = Pair(e, "data-weight", standard.Weight),
            Lit = e.Attribute("data-lit") is { } lit ? Shape.Path(lit.Value) : null,
            ShadowColour = Colour(e, "data-dark"),
            LightColour = Colour(e, "data-light"),
            RimColour = Colour(e, "data-rimlight"),
            Details = details,
        });
    }

    private static void Plain(SKCanvas canvas, XElement e, float opacity)
    {
        var shape = ShapeOf(e);
        if (Colour(e, "fill") is { } fill) canvas.Fill(shape, fill, opacity, Number(e, "data-blur", 0));
        if (Colour(e, "stroke") is { } stroke) canvas.Line(shape, stroke, Number(e, "stroke-width", 1), opacity);
    }

    private static bool IsForm(XElement e) => e.Attribute("class")?.Value == "form";

    private static SKPath ShapeOf(XElement e) => e.Name.LocalName switch
    {
        "circle" => Shape.Ellipse(Number(e, "cx"), Number(e, "cy"), Number(e, "r")),
        "ellipse" => Shape.Ellipse(Number(e, "cx"), Number(e, "cy"), Number(e, "rx"), Number(e, "ry")),
        "rect" => Shape.Rounded(Number(e, "x"), Number(e, "y"), Number(e, "width"), Number(e, "height"), Number(e, "rx", 0)),
        _ => Shape.Path(e.Attribute("d")?.Value ?? throw SvgFile.Mistake(e, "'d' is missing.")),
    };

    private static SKMatrix Matrix(XAttribute transform)
    {
        var all = SKMatrix.Identity;
        foreach (Match step in Steps().Matches(transform.Value))
        {
            var n = Numbers(transform, step.Groups[2].Value);
            all = all.PreConcat((step.Groups[1].Value, n) switch
            {
                ("translate", [var x, var y]) => SKMatrix.CreateTranslation(x, y),
                ("rotate", [var angle]) => SKMatrix.CreateRotationDegrees(angle),
                ("rotate", [var angle, var x, var y]) => SKMatrix.CreateRotationDegrees(angle, x, y),
                ("scale", [var both]) => SKMatrix.CreateScale(both, both),
                ("scale", [var x, var y]) => SKMatrix.CreateScale(x, y),
                ("matrix", [var a, var b, var c, var d, var x, var y]) => new SKMatrix(a, c, x, b, d, y, 0, 0, 1),
                _ => throw SvgFile.Mistake(transform, $"'{step.Value}' can't be read."),
            });
        }
        return all;
    }

    private static SKColor? Colour(XElement e, string name)
    {
        if (e.Attribute(name) is not { } attribute || attribute.Value == "none") return null;
        return SKColor.TryParse(attribute.Value, out var colour)
            ? colour
            : throw SvgFile.Mistake(attribute, $"'{attribute.Value}' is no colour.");
    }

    private static Vector2 Pair(XElement e, string name, Vector2 missing) =>
        e.Attribute(name) is not { } attribute ? missing
        : Numbers(attribute, attribute.Value) is [var x, var y] ? new Vector2(x, y)
        : throw SvgFile.Mistake(attribute, "Two numbers are needed.");

    private static float Number(XElement e, string name, float? missing = null) =>
        e.Attribute(name) is { } attribute
            ? Numbers(attribute, attribute.Value) is [var number, ..] ? number : throw SvgFile.Mistake(attribute, "A number is needed.")
            : missing ?? throw SvgFile.Mistake(e, $"'{name}' is missing.");

    internal static float[] Numbers(XAttribute attribute, string text) =>
    [
        .. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(n => FiniteNumber.TryParse(n, out var value)
                ? value
                : throw SvgFile.Mistake(attribute, $"'{n}' is no number.")),
    ];

    [GeneratedRegex(@"(\w+)\s*\(([^)]*)\)")]
    private static partial Regex Steps();
}
