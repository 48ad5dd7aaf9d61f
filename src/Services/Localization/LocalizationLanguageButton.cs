namespace vendrel.localization;

/// <summary>What buttons do that switch the language. They don't load fonts. No screen has one.</summary>
public sealed class LocalizationLanguageButton : Component
{
    public void NextLanguage() => Localization.NextLanguage();
    public void PreviousLanguage() => Localization.PreviousLanguage();
    public void SetLanguage(string code) => Localization.SetLanguage(code);
}
