namespace vendrel.localization;

/// <summary>Answers text keys in one language at a time.</summary>
public interface ILocalizationService
{
    string CurrentLanguage { get; }

    /// <summary>Carries the code of the new language.</summary>
    event Action<string>? LanguageChanged;

    void SetLanguage(string? code);
    void NextLanguage();
    void PreviousLanguage();

    /// <summary>The text of a key; the key itself when no language has it.</summary>
    string Get(string? key);

    string Format(string? key, params object?[]? arguments);
}
