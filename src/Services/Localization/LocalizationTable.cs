/*
 * Keeps the entries as a list and answers from a dictionary built on first use. TryGet and
 * Languages both go through Index, and SetEntries drops the dictionary so that the next read
 * builds it again.
 */
using System.Diagnostics.CodeAnalysis;

namespace vendrel.localization;

/// <summary>The texts of all languages by key. Keys and languages are the same in capitals and in small letters.</summary>
public sealed class LocalizationTable
{
    /// <summary>One text. Domain and description are notes for the people who write it.</summary>
    public sealed record Entry(string? Key, string? Language, string? Value, string? Domain = null, string? Description = null);

    private string? _sourceLanguage = "en";
    private Entry?[] _entries = [];
    private Dictionary<string, string>? _values;
    private string[] _languages = [];

    public LocalizationTable() { }

    public LocalizationTable(string? sourceLanguage, params Entry?[] entries) => SetEntries(sourceLanguage, entries);

    /// <summary>The language that stands in for a missing text.</summary>
    public string SourceLanguage => LocalizationConfig.NormalizeOrDefault(_sourceLanguage, LocalizationConfig.English);

    public IReadOnlyList<Entry?> Entries => _entries;

    public IReadOnlyList<string> Languages
    {
        get
        {
            Index();
            return _languages;
        }
    }

    public void SetEntries(string? sourceLanguage, Entry?[]? entries)
    {
        _sourceLanguage = LocalizationConfig.NormalizeOrDefault(sourceLanguage, LocalizationConfig.English);
        // The array is not copied, so changes made to it after indexing stay unseen until
        // SetEntries runs again.
        _entries = entries ?? [];
        _values = null;
    }

    public bool TryGet(string? key, string? language, [NotNullWhen(true)] out string? text)
    {
        var values = Index();
        return values.TryGetValue(BuildKey(key, language), out text)
            || values.TryGetValue(BuildKey(key, SourceLanguage), out text);
    }

    /// <summary>
    /// Language and key share one string, parted by a line break: " play " in "EN" becomes
    /// "EN\nplay". Case is left to the comparer of the dictionary.
    /// </summary>
    public static string BuildKey(string? key, string? language) => $"{language?.Trim()}\n{key?.Trim()}";

    private Dictionary<string, string> Index()
    {
        if (_values is not null) return _values;
        _values = new(StringComparer.OrdinalIgnoreCase);
        // Sorted without regard to case, so "en" and "EN" count once, in the spelling met first.
        var languages = new SortedSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (var entry in _entries)
        {
            if (entry is null || string.IsNullOrWhiteSpace(entry.Key) || string.IsNullOrWhiteSpace(entry.Language)) continue;
            // A later entry for the same pair replaces the earlier one. A null text is stored as
            // "" and counts as found, so the source language does not stand in for it.
            _values[BuildKey(entry.Key, entry.Language)] = entry.Value ?? "";
            languages.Add(entry.Language.Trim());
        }
        _languages = [.. languages];
        return _values;
    }
}
