/*
 * Splits a tagged text into plain characters and a list of spans that index into them. The
 * constructor walks the text once and hands whatever stands between angle brackets to Take, which
 * changes the styles on two stacks, adds characters or refuses the tag. A span has no end of its
 * own: it reaches to the start of the next, or to the end of the plain text, so spans must be
 * added in order of position. Shaping reads both results and skips spans of no length, which tags
 * side by side leave behind.
 */
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>What the tags say about a stretch of a text.</summary>
internal readonly record struct TextSpan(int Start, SKColor? Colour, float Scale, int Icon, float? Jump)
{
    /// <summary>Stands in the plain text where an icon or a jump stands.</summary>
    public const char Placeholder = '\uFFFC';
}

/// <summary>
/// A text taken apart into its signs and the spans between its tags: <c>&lt;color=red&gt;</c>, <c>&lt;size=130%&gt;</c>,
/// <c>&lt;pos=92px&gt;</c>, <c>&lt;sprite=3&gt;</c> and <c>&lt;br&gt;</c>. What is no such tag is shown as it stands.
/// </summary>
internal sealed class RichText
{
    private static readonly Dictionary<string, uint> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = 0xFFFFFF, ["red"] = 0xFF7B7B, ["green"] = 0x9BF06A, ["blue"] = 0x8FDCFF, ["yellow"] = 0xFFD02A,
        ["orange"] = 0xFF9F1C, ["purple"] = 0xC79BFF, ["grey"] = 0xC9BCF5, ["gray"] = 0xC9BCF5, ["black"] = 0x2B1547,
    };

    private readonly Stack<SKColor?> _colours = new();
    private readonly Stack<float> _scales = new();
    private readonly StringBuilder _plain = new();

    public List<TextSpan> Spans { get; } = [];
    public string Plain { get; }

    public RichText(string text, bool isCapital)
    {
        _colours.Push(null);
        _scales.Push(1);
        Spans.Add(new TextSpan(0, null, 1, -1, null));
        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            // After a refusal only the '<' is taken as text and the search goes on behind it, so
            // in "a < b<br>" the break is still found.
            if (end > 0 && Take(text.AsSpan(i + 1, end - i - 1))) i = end;
            else if (text[i] != '\r') _plain.Append(isCapital ? char.ToUpper(text[i], Texts.Culture) : text[i]);
        }
        Plain = _plain.ToString();
    }

    private bool Take(ReadOnlySpan<char> tag)
    {
        var equals = tag.IndexOf('=');
        var name = (equals < 0 ? tag : tag[..equals]).Trim().ToString().ToLowerInvariant();
        var value = equals < 0 ? "" : tag[(equals + 1)..].Trim(" \"'").ToString();
        switch (name)
        {
            case "br":
                _plain.Append('\n');
                return true;
            case "color" when Colour(value) is { } colour:
                _colours.Push(colour);
                break;
            case "/color":
                // The bottom entry stays, so Peek has a value even after a surplus closing tag.
                if (_colours.Count > 1) _colours.Pop();
                break;
            case "size" when value.EndsWith('%') && Number(value[..^1]) is { } percent and > 0:
                // Sizes don't multiply: 50% inside 200% gives 0.5, not 1.
                _scales.Push(percent / 100);
                break;
            case "/size":
                if (_scales.Count > 1) _scales.Pop();
                break;
            case "sprite" when Number(value) is { } icon:
                Stand((int)icon, null);
                return true;
            case "pos" when Number(value.Replace("px", "", StringComparison.OrdinalIgnoreCase)) is { } place:
                Stand(-1, place);
                return true;
            default:
                return false;
        }
        Spans.Add(new TextSpan(_plain.Length, _colours.Peek(), _scales.Peek(), -1, null));
        return true;
    }

    private void Stand(int icon, float? jump)
    {
        Spans.Add(new TextSpan(_plain.Length, _colours.Peek(), _scales.Peek(), icon, jump));
        _plain.Append(TextSpan.Placeholder);
        // Shaping turns a span that starts with a placeholder into one glyph at most, so the text
        // behind it needs a span of its own or it would be lost.
        Spans.Add(new TextSpan(_plain.Length, _colours.Peek(), _scales.Peek(), -1, null));
    }

    private static SKColor? Colour(string value)
    {
        if (Names.TryGetValue(value, out var known)) return new SKColor(known | 0xFF000000);
        // Skia reads alpha first, the tags have it last: "#FF000080" becomes "#80FF0000".
        return value.StartsWith('#') && SKColor.TryParse(value.Length == 9 ? $"#{value[7..]}{value[1..7]}" : value, out var colour)
            ? colour
            : null;
    }

    private static float? Number(string value) =>
        FiniteNumber.TryParse(value, out var number) ? number : null;
}
