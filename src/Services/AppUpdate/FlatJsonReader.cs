/*
 * Parses a small JSON document in one forward pass, with _at as the only moving state. TryRead
 * starts a reader, TryReadObject walks the name and value pairs, and the Take and Skip helpers
 * move _at past what they accept. A failure anywhere returns false up the chain and ends the
 * parse; there is no way back to an earlier position, so a reader serves one text once.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace vendrel.appupdate.remoteconfig;

internal enum JsonValueKind { String = 0, Number = 1, Boolean = 2, Null = 3 }

/// <summary>A value of a flat object. A number is kept as it was written; a nested object or array is a string without text.</summary>
internal readonly record struct JsonValue(JsonValueKind Kind, bool BooleanValue = false, string? Text = null);

/// <summary>
/// Reads exactly one object of names and plain values. Nested values are skipped unread, so that a document may carry
/// more than this version of the app knows. A name that comes twice is an error.
/// </summary>
internal ref struct FlatJsonReader(string text)
{
    private readonly string _text = text;
    private int _at;

    /// <summary>
    /// Gives '\0' past the end, which matches no case and no digit, so callers need no bounds check
    /// of their own.
    /// </summary>
    private readonly char Next => _at < _text.Length ? _text[_at] : '\0';

    public static bool TryRead(string text, [NotNullWhen(true)] out Dictionary<string, JsonValue>? values)
    {
        var reader = new FlatJsonReader(text);
        return reader.TryReadObject(out values);
    }

    private bool TryReadObject([NotNullWhen(true)] out Dictionary<string, JsonValue>? values)
    {
        values = null;
        var found = new Dictionary<string, JsonValue>(StringComparer.Ordinal);
        SkipSpace();
        if (!Take('{')) return false;
        SkipSpace();
        if (!Take('}'))
        {
            do
            {
                SkipSpace();
                if (!TryReadString(out var name)) return false;
                SkipSpace();
                if (!Take(':')) return false;
                SkipSpace();
                // TryAdd fails on a name already found, which refuses the document. Names compare
                // by exact case, so "a" and "A" are two names.
                if (!TryReadValue(out var value) || !found.TryAdd(name, value)) return false;
                // A comma must be followed by another name, so {"a":1,} is refused.
                SkipSpace();
            }
            while (Take(','));
            if (!Take('}')) return false;
        }
        SkipSpace();
        // Anything but white space after the closing brace refuses the document.
        if (_at < _text.Length) return false;
        values = found;
        return true;
    }

    private bool TryReadValue(out JsonValue value)
    {
        value = new(JsonValueKind.String);
        switch (Next)
        {
            case '"':
                var isText = TryReadString(out var text);
                value = value with { Text = text };
                return isText;
            case '{' or '[':
                // The value keeps its null Text, which tells a nested value from an empty string.
                return TrySkipNested();
            case 't':
                value = new(JsonValueKind.Boolean, BooleanValue: true);
                return Take("true");
            case 'f':
                value = new(JsonValueKind.Boolean);
                return Take("false");
            case 'n':
                value = new(JsonValueKind.Null);
                return Take("null");
            default:
                var start = _at;
                if (!TrySkipNumber()) return false;
                // The text stays unconverted, so the reader of the field decides on type and
                // range.
                value = new(JsonValueKind.Number, Text: _text[start.._at]);
                return true;
        }
    }

    private bool TryReadString([NotNullWhen(true)] out string? value)
    {
        value = null;
        if (!Take('"')) return false;
        var result = new StringBuilder();
        while (_at < _text.Length)
        {
            var c = _text[_at++];
            if (c == '"')
            {
                value = result.ToString();
                return true;
            }
            // The escape overwrites c with the character it stands for, so an escaped quote is
            // appended and does not end the string.
            if (c == '\\' && !TryReadEscape(out c)) return false;
            result.Append(c);
        }
        return false;
    }

    private bool TryReadEscape(out char value)
    {
        value = Next;
        // At the end of the text this steps past it, but the '\0' from Next is no known escape and
        // the read fails.
        _at++;
        if (value == 'u')
        {
            var digits = _text.AsSpan(_at, Math.Min(4, _text.Length - _at));
            var isCode = ushort.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code)
                && digits.Length == 4;
            value = (char)code;
            _at += digits.Length;
            return isCode;
        }
        // The two strings run in parallel: 'n' is found at index 5, and index 5 of the second is
        // the line feed.
        var at = "\"\\/bfnrt".IndexOf(value);
        if (at < 0) return false;
        value = "\"\\/\b\f\n\r\t"[at];
        return true;
    }

    /// <summary>
    /// Keeps a stack of the closers still awaited. For {"a":[1]} it holds '}', then '}' and ']',
    /// and is empty again after the last brace. The caller has seen an opening bracket, so the
    /// first pass pushes and Peek finds an entry.
    /// </summary>
    private bool TrySkipNested()
    {
        var closers = new Stack<char>();
        while (_at < _text.Length)
        {
            var c = _text[_at++];
            // Brackets inside a string must not count, so strings are passed over whole.
            if (c == '"') SkipString();
            else if (c is '{' or '[') closers.Push(c == '{' ? '}' : ']');
            else if (c == closers.Peek()) closers.Pop();
            if (closers.Count == 0) return true;
        }
        return false;
    }

    private void SkipString()
    {
        while (_at < _text.Length && _text[_at] != '"') _at += _text[_at] == '\\' ? 2 : 1;
        _at++;
    }

    /// <summary>
    /// Wants digits before the point, and after a point or exponent: -1.5e+3 passes, while .5, 1.
    /// and 1e fail.
    /// </summary>
    private bool TrySkipNumber()
    {
        Take('-');
        if (!SkipDigits() || (Take('.') && !SkipDigits())) return false;
        if (!Take('e') && !Take('E')) return true;
        if (!Take('+')) Take('-');
        return SkipDigits();
    }

    private bool SkipDigits()
    {
        var start = _at;
        while (char.IsAsciiDigit(Next)) _at++;
        return _at > start;
    }

    private void SkipSpace()
    {
        while (_at < _text.Length && char.IsWhiteSpace(_text[_at])) _at++;
    }

    private bool Take(char c)
    {
        if (_at >= _text.Length || _text[_at] != c) return false;
        _at++;
        return true;
    }

    private bool Take(string word)
    {
        // Compares at most the word's length, so a text that ends early is a mismatch and not an
        // error.
        if (string.CompareOrdinal(_text, _at, word, 0, word.Length) != 0) return false;
        _at += word.Length;
        return true;
    }
}
