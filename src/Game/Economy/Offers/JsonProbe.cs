/*
 * Answers questions about raw JSON text by searching it, without building a document tree. Each
 * lookup goes through TryFindEndOf, and the first match wins, so callers first cut out a section
 * with ExtractJsonObjectSection and then ask for fields inside it. Null text or a missing name
 * gives a null, false or empty result.
 */
namespace Dunmere;

/// <summary>
/// Tells what a parsed record no longer can: whether a document names a field at all. Looks for the quoted name as plain
/// text, at any depth.
/// </summary>
public static class JsonProbe
{
    /// <summary>The object that follows the first occurrence of a name.</summary>
    public static string? ExtractJsonObjectSection(string? json, string sectionName)
    {
        if (!TryFindEndOf(json, sectionName, out var at)) return null;
        var start = json.IndexOf('{', at);
        if (start < 0) return null;
        var depth = 0;
        var isInText = false;
        for (var i = start; i < json.Length; i++)
        {
            switch (json[i])
            {
                // Skips the escaped character, so that \" inside a string doesn't end it and
                // braces in strings stay uncounted.
                case '\\' when isInText: i++; break;
                case '"': isInText = !isInText; break;
                case '{' when !isInText: depth++; break;
                case '}' when !isInText && --depth == 0: return json[start..(i + 1)];
            }
        }
        return null;
    }

    public static bool JsonObjectHasField(string? json, string fieldName) => TryFindEndOf(json, fieldName, out _);

    public static bool TryReadJsonInt(string? json, string fieldName, out int value)
    {
        var text = ValueOf(json, fieldName);
        // Takes an optional minus and the digits after it: 2.5 reads as 2, while a quoted number
        // or one too large for an int gives false.
        var end = text.StartsWith('-') ? 1 : 0;
        while (end < text.Length && char.IsAsciiDigit(text[end])) end++;
        return int.TryParse(text[..end], CultureInfo.InvariantCulture, out value);
    }

    /// <summary>
    /// The result tells whether a boolean was found; value is false both for "false" and for a
    /// missing field.
    /// </summary>
    public static bool TryReadJsonBool(string? json, string fieldName, out bool value)
    {
        var text = ValueOf(json, fieldName);
        value = text.StartsWith("true", StringComparison.OrdinalIgnoreCase);
        return value || text.StartsWith("false", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// The span runs on to the end of the text, not of the value, so readers must stop by
    /// themselves.
    /// </summary>
    private static ReadOnlySpan<char> ValueOf(string? json, string fieldName)
    {
        if (!TryFindEndOf(json, fieldName, out var at)) return [];
        var colon = json.IndexOf(':', at);
        return colon < 0 ? [] : json.AsSpan(colon + 1).TrimStart();
    }

    /// <summary>
    /// The quotes are part of the search, so "sword" doesn't match "sword_weight". The end lies
    /// just past the closing quote, hence the 2, and means nothing when the result is false.
    /// </summary>
    private static bool TryFindEndOf([NotNullWhen(true)] string? json, string name, out int end)
    {
        var at = string.IsNullOrEmpty(json) || string.IsNullOrEmpty(name) ? -1 : json.IndexOf($"\"{name}\"", StringComparison.Ordinal);
        end = at + name.Length + 2;
        return at >= 0;
    }
}
