using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A text that is shaped, broken into lines and ready to be drawn many times. Holds native glyph runs until disposed.
/// </summary>
public sealed class TextBlock : IDisposable
{
    private readonly record struct Line(int From, int End, float Width);
    private readonly record struct Piece(SKTextBlob Glyphs, SKColor? Colour);
    private readonly record struct Icon(Sprite Sprite, SKRect Place);

    /// <summary>A last line that is shorter than this share of the widest holds hardly more than a word.</summary>
    private const float LoneShare = 0.25f;

    private static readonly SKPaint Paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };

    private readonly string _text;
    private readonly LineBreak[] _breaks;
    private readonly List<Glyph> _glyphs;
    private readonly List<Line> _lines = [];
    private readonly List<Piece> _pieces = [];
    private readonly List<Icon> _icons = [];
    private SKTextBlob? _all;
    private SKShader? _gradient;
    private int _built = -1;

    /// <summary>
    /// Lays out a text with its tags. <paramref name="width"/> is what it may take: longer lines are broken when
    /// <paramref name="wraps"/> is set, else cut with an ellipsis when <paramref name="isCut"/> is.
    /// </summary>
    public TextBlock(string text, TextLook look, float width = float.PositiveInfinity, bool wraps = false, bool isCut = false)
    {
        var rich = new RichText(text, look.Size.IsCapital);
        Look = look;
        _text = rich.Plain;
        _breaks = wraps ? LineBreaks.Of(_text) : [];
        _glyphs = Shaping.Shape(rich, look);
        for (var from = 0; from <= _glyphs.Count;) from = AddParagraph(from, width);
        if (isCut && !wraps) Cut(width);
        Width = Widest();
        LineHeight = look.Size.Pixels * (_glyphs.Exists(static g => g.Run.IsTall) ? 1.42f : 1.2f);
    }

    public TextLook Look { get; }
    public float Width { get; private set; }
    public float Height => LineHeight * _lines.Count;
    public float LineHeight { get; }

    /// <summary>Number of signs, for texts that type themselves out.</summary>
    public int Length => _text.Length;

    /// <summary>
    /// Draws the text with its upper left corner at a place. <paramref name="shown"/> limits the signs;
    /// <paramref name="flat"/> is a colour that takes the place of all others and of the outline.
    /// </summary>
    public void Draw(SKCanvas canvas, float x, float y, int shown = int.MaxValue, SKColor? flat = null)
    {
        shown = Math.Min(shown, _text.Length);
        if (shown <= 0 || _glyphs.Count == 0) return;
        if (_built != shown) Build(shown);
        if (flat is null && Look.Outline > 0 && _all is not null)
        {
            Paint.Style = SKPaintStyle.StrokeAndFill;
            Paint.StrokeWidth = Look.Outline;
            Paint.Color = Look.UndersideColour ?? Look.OutlineColour;
            canvas.DrawText(_all, x, y + (Look.UndersideColour is null ? Look.Drop : Look.Drop * 1.3f), Paint);
            Paint.Color = Look.OutlineColour;
            canvas.DrawText(_all, x, y, Paint);
            Paint.Style = SKPaintStyle.Fill;
        }
        foreach (var piece in _pieces)
        {
            Paint.Color = flat ?? piece.Colour ?? Look.Colour;
            if (flat is null && piece.Colour is null && Look.Gradient is not null)
            {
                canvas.Save();
                canvas.Translate(x, y);
                Paint.Color = SKColors.White;
                Paint.Shader = _gradient ??= MakeGradient(Look.Gradient);
                canvas.DrawText(piece.Glyphs, 0, 0, Paint);
                Paint.Shader = null;
                canvas.Restore();
                continue;
            }
            canvas.DrawText(piece.Glyphs, x, y, Paint);
        }
        foreach (var icon in _icons)
        {
            var place = icon.Place;
            place.Offset(x, y);
            icon.Sprite.Draw(canvas, place);
        }
    }

    public void Dispose()
    {
        Clear();
        _gradient?.Dispose();
        _gradient = null;
    }

    private float Widest(int first = 0)
    {
        var widest = 0f;
        for (var i = first; i < _lines.Count; i++) widest = Math.Max(widest, _lines[i].Width);
        return widest;
    }

    /// <summary>Adds the lines up to the next line break of the text, and returns what follows it.</summary>
    private int AddParagraph(int from, float width)
    {
        var end = from;
        while (end < _glyphs.Count && _text[_glyphs[end].At] != '\n') end++;
        var first = _lines.Count;
        if (_breaks.Length == 0)
        {
            AddLine(from, end);
            return end + 1;
        }

        var rough = Break(from, end, width);
        var (count, widest) = (_lines.Count - first, Widest(first));
        // Centred lines share their words evenly. Others are narrowed until no word is left alone under a long line.
        while (count > 1 && (Look.Align == Align.Center || _lines[^1].Width < widest * LoneShare))
        {
            var rougher = Again(widest - 1);
            if (_lines.Count - first > count || rougher > rough || Widest(first) >= widest)
            {
                Again(widest);
                break;
            }
            (rough, widest) = (rougher, Widest(first));
        }
        return end + 1;

        int Again(float narrower)
        {
            _lines.RemoveRange(first, _lines.Count - first);
            return Break(from, end, narrower);
        }
    }

    /// <summary>Fills line after line, and returns how many end where it is possible but not good.</summary>
    private int Break(int from, int end, float width)
    {
        var (chance, penAtChance, isGood) = (from, 0f, false);
        var rough = 0;
        var pen = 0f;
        for (var i = from; i < end; i++)
        {
            var glyph = _glyphs[i];
            var here = i > from && glyph.At != _glyphs[i - 1].At ? _breaks[glyph.At] : LineBreak.None;
            // In the second half of a line, a good place is better than a later one between any two signs.
            if (here == LineBreak.Good || here == LineBreak.Possible && !(isGood && penAtChance > width / 2))
                (chance, penAtChance, isGood) = (i, pen, here == LineBreak.Good);
            pen = glyph.Run.Jump is { } jump ? jump : pen + glyph.Advance;
            if (pen <= width + 0.01f || chance == from || _text[glyph.At] == ' ') continue;
            AddLine(from, chance);
            if (!isGood) rough++;
            from = chance;
            (penAtChance, isGood, pen) = (0, false, 0);
            i = from - 1;
        }
        AddLine(from, end);
        return rough;
    }

    private void AddLine(int from, int end)
    {
        while (end > from && _text[_glyphs[end - 1].At] is ' ' or '\u200B') end--;
        _lines.Add(new Line(from, end, Measure(from, end)));
    }

    private float Measure(int from, int end)
    {
        var pen = 0f;
        for (var i = from; i < end; i++) pen = _glyphs[i].Run.Jump ?? pen + _glyphs[i].Advance;
        return pen;
    }

    /// <summary>Ends lines that are too long with an ellipsis.</summary>
    private void Cut(float width)
    {
        for (var i = _lines.Count - 1; i >= 0; i--)
        {
            var (from, end, length) = _lines[i];
            if (length <= width + 0.01f || end == from) continue;
            var run = _glyphs[from].Run;
            var font = Fonts.For('…', run.Font);
            var dots = new Glyph(font.At(run.Size).GetGlyph('…'), 0, font.At(run.Size).MeasureText("…"), default,
                new TextRun(font, run.Size, run.Colour, false));
            while (end > from && Measure(from, end) + dots.Advance > width) end--;
            while (end > from && _text[_glyphs[end - 1].At] == ' ') end--;
            // The rest of the line stays behind the end and is never drawn.
            dots.At = end < _glyphs.Count ? _glyphs[end].At : _text.Length - 1;
            if (end < _glyphs.Count) _glyphs[end] = dots;
            else _glyphs.Add(dots);
            _lines[i] = new Line(from, end + 1, Measure(from, end + 1));
        }
    }

    private void Build(int shown)
    {
        Clear();
        _built = shown;
        var colours = new Dictionary<uint, (SKTextBlobBuilder Builder, SKColor? Colour)>();
        using var all = new SKTextBlobBuilder();
        var (ids, places) = (new List<ushort>(), new List<SKPoint>());
        for (var n = 0; n < _lines.Count; n++)
        {
            var line = _lines[n];
            var pen = Look.Align switch { Align.Center => (Width - line.Width) / 2, Align.End => Width - line.Width, _ => 0 };
            var start = pen;
            var middle = n * LineHeight + LineHeight / 2;
            var baseline = middle + MiddleOf(line) * Look.Size.Pixels;
            for (var i = line.From; i < line.End && _glyphs[i].At < shown; i++)
            {
                var glyph = _glyphs[i];
                var run = glyph.Run;
                if (run.Icon is { } icon)
                    _icons.Add(new Icon(icon,
                        SKRect.Create(pen + run.Size * TextRun.IconMargin, middle - run.Size * 0.6f,
                            glyph.Advance - 2 * run.Size * TextRun.IconMargin, run.Size * 1.2f)));
                if (run.IsGlyphs && glyph.Id != 0)
                {
                    ids.Add(glyph.Id);
                    places.Add(new SKPoint(pen + glyph.Shift.X, baseline + glyph.Shift.Y));
                }
                pen = run.Jump is { } jump ? start + jump : pen + glyph.Advance;
                var isLast = i + 1 >= line.End || _glyphs[i + 1].At >= shown || _glyphs[i + 1].Run != run;
                if (!isLast || ids.Count == 0) continue;
                var font = run.Font.At(run.Size);
                var key = run.Colour is { } own ? (uint)own : 0;
                if (!colours.TryGetValue(key, out var piece)) colours[key] = piece = (new SKTextBlobBuilder(), run.Colour);
                piece.Builder.AddPositionedRun(CollectionsMarshal.AsSpan(ids), font, CollectionsMarshal.AsSpan(places));
                if (Look.Outline > 0) all.AddPositionedRun(CollectionsMarshal.AsSpan(ids), font, CollectionsMarshal.AsSpan(places));
                ids.Clear();
                places.Clear();
            }
        }
        _all = all.Build();
        foreach (var (builder, colour) in colours.Values)
        {
            if (builder.Build() is { } glyphs) _pieces.Add(new Piece(glyphs, colour));
            builder.Dispose();
        }
    }

    /// <summary>From the middle of a line to its baseline, by the font that writes most of it.</summary>
    private float MiddleOf(Line line)
    {
        Font? font = null;
        var most = 0f;
        for (int i = line.From, from = i; i < line.End; i++)
        {
            if (i + 1 < line.End && _glyphs[i + 1].Run.Font == _glyphs[i].Run.Font) continue;
            var width = Measure(from, i + 1);
            if (width > most || font is null) (most, font) = (width, _glyphs[i].Run.Font);
            from = i + 1;
        }
        return (font ?? Fonts.Default).Middle;
    }

    private SKShader MakeGradient(SKColor[] colours)
    {
        var middle = LineHeight / 2;
        var half = Fonts.Default.Middle * Look.Size.Pixels;
        return SKShader.CreateLinearGradient(new SKPoint(0, middle - half),
            new SKPoint(0, middle + half), colours, null, SKShaderTileMode.Clamp);
    }

    private void Clear()
    {
        _built = -1;
        _all?.Dispose();
        _all = null;
        foreach (var piece in _pieces) piece.Glyphs.Dispose();
        _pieces.Clear();
        _icons.Clear();
    }
}
