using System.Globalization;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>A stretch of text in one font, size and colour; or an icon; or a jump to a place on the line.</summary>
internal sealed class TextRun(Font font, float size, SKColor? colour, bool isTall)
{
    public readonly Font Font = font;
    public readonly float Size = size;
    public readonly SKColor? Colour = colour;

    /// <summary>Written with marks above and below, which need more room between the lines.</summary>
    public readonly bool IsTall = isTall;

    public Sprite? Icon { get; init; }
    public float? Jump { get; init; }
    /// <summary>Air beside an icon, as a share of the size.</summary>
    public const float IconMargin = 0.08f;

    public bool IsGlyphs => Icon is null && Jump is null;
}

/// <summary>A glyph with its place relative to the pen. <see cref="At"/> is the sign in the plain text that it belongs to.</summary>
internal record struct Glyph(ushort Id, int At, float Advance, SKPoint Shift, TextRun Run);

/// <summary>Turns signs into glyphs: splits a text by font and script and lets HarfBuzz join what belongs together.</summary>
internal static class Shaping
{
    private static readonly Buffer Buffer = new();

    public static List<Glyph> Shape(RichText text, TextLook look)
    {
        var glyphs = new List<Glyph>(text.Plain.Length);
        for (var i = 0; i < text.Spans.Count; i++)
        {
            var end = i + 1 < text.Spans.Count ? text.Spans[i + 1].Start : text.Plain.Length;
            if (end > text.Spans[i].Start) ShapeSpan(text.Plain, text.Spans[i], end, look, glyphs);
        }
        return glyphs;
    }

    private static void ShapeSpan(string text, TextSpan span, int end, TextLook look, List<Glyph> glyphs)
    {
        var size = look.Size.Pixels * span.Scale;
        if (text[span.Start] == TextSpan.Placeholder)
        {
            var icon = span.Icon >= 0 ? look.Icons[span.Icon] : null;
            if (icon is null && span.Jump is null) return;
            var run = new TextRun(look.Font ?? Fonts.Default, size, span.Colour, false) { Icon = icon, Jump = span.Jump };
            var width = icon is null ? 0 : size * (1.2f * icon.Art.Size.Width / icon.Art.Size.Height + 2 * TextRun.IconMargin);
            glyphs.Add(new Glyph(0, span.Start, width, default, run));
            return;
        }

        Font? font = null;
        var script = Script.Common;
        var from = span.Start;
        for (var i = span.Start; i < end;)
        {
            var sign = char.IsSurrogatePair(text, i) ? char.ConvertToUtf32(text, i) : text[i];
            var own = UnicodeFunctions.Default.GetScript((uint)sign);
            var isNeutral = own == Script.Common || own == Script.Inherited;
            // Marks, spaces and digits stay in the font of what they stand beside on their line.
            var next = font is not null && text[i - 1] != '\n' && (isNeutral || own == script)
                && (font.Has(sign) || Fonts.IsInvisible(sign))
                ? font
                : Fonts.For(sign, look.Font);
            var isNewScript = !isNeutral && script != Script.Common && own != script;
            if (font is not null && (next != font || isNewScript))
            {
                Add(text, from, i, font, script, size, span.Colour, look, glyphs);
                from = i;
                script = Script.Common;
            }
            font = next;
            if (!isNeutral) script = own;
            i += sign > 0xFFFF ? 2 : 1;
        }
        if (font is not null) Add(text, from, end, font, script, size, span.Colour, look, glyphs);
    }

    private static void Add(
        string text, int from, int end, Font font, Script script, float size, SKColor? colour, TextLook look, List<Glyph> glyphs)
    {
        var run = new TextRun(font, size, colour, script == Script.Thai || script == Script.Devanagari);
        Buffer.ClearContents();
        Buffer.AddUtf16(text.AsSpan(), from, end - from);
        Buffer.Direction = Direction.LeftToRight;
        Buffer.Script = script;
        font.Shape(Buffer);
        var scale = size / Font.ShapingScale;
        var infos = Buffer.GetGlyphInfoSpan();
        var places = Buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            var at = (int)infos[i].Cluster;
            var isInvisible = Fonts.IsInvisible(text[at]);
            // The outlines of two words would close the space between them.
            var advance = places[i].XAdvance * scale + (text[at] == ' ' && look.Size.IsOutlined ? size * 0.14f : 0);
            glyphs.Add(new Glyph(
                isInvisible ? (ushort)0 : (ushort)infos[i].Codepoint, at, isInvisible ? 0 : advance,
                new SKPoint(places[i].XOffset * scale, -places[i].YOffset * scale), run));
        }
    }
}
