using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>One font file, ready to be shaped and drawn.</summary>
public sealed class Font
{
    private readonly Dictionary<float, SKFont> _sizes = [];
    private HarfBuzzSharp.Font? _shaper;
    private float _middle;

    public Font(string name, SKTypeface typeface)
    {
        Name = name;
        Typeface = typeface;
    }

    public string Name { get; }
    public SKTypeface Typeface { get; }

    public bool Has(int codepoint) => At(1).ContainsGlyph(codepoint);

    /// <summary>Half the height of the capitals, or of the square signs of East Asia, as a share of the font's size.</summary>
    internal float Middle => _middle != 0 ? _middle : _middle = MeasureMiddle();

    /// <summary>The font at a size, kept for all texts.</summary>
    internal SKFont At(float size)
    {
        if (_sizes.TryGetValue(size, out var font)) return font;
        return _sizes[size] = new SKFont(Typeface, size)
        {
            Subpixel = true, Hinting = SKFontHinting.None, LinearMetrics = true, Edging = SKFontEdging.Antialias,
        };
    }

    /// <summary>
    /// Turns the signs in the buffer into glyphs, measured in shares of the font's size times <see cref="ShapingScale"/>.
    /// </summary>
    internal void Shape(HarfBuzzSharp.Buffer buffer)
    {
        if (_shaper is null)
        {
            using var blob = Typeface.OpenStream(out var index).ToHarfBuzzBlob();
            using var face = new Face(blob, index) { Index = index, UnitsPerEm = Typeface.UnitsPerEm };
            _shaper = new HarfBuzzSharp.Font(face);
            _shaper.SetScale(ShapingScale, ShapingScale);
            _shaper.SetFunctionsOpenType();
        }
        _shaper.Shape(buffer);
    }

    internal const int ShapingScale = 4096;

    private float MeasureMiddle()
    {
        var font = At(100);
        foreach (var sign in new[] { 'H', '\u56fd', '\u0915', '\u0e01' })
        {
            if (!Has(sign)) continue;
            font.MeasureText([font.GetGlyph(sign)], out var bounds);
            return -bounds.MidY / 100;
        }
        return 0.3f;
    }

    public override string ToString() => Name;
}
