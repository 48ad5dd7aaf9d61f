namespace AdDirector;

/// <summary>Ids are texts, and a blank one counts as not set.</summary>
internal static class AdIds
{
    public static bool IsBlank([NotNullWhen(false)] this string? id) => string.IsNullOrWhiteSpace(id);

    public static string Or(this string? id, string fallback) => id.IsBlank() ? fallback : id;
}
