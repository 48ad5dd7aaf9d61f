namespace vendrel.localization;

/// <summary>The key of a text. Texts with a mistake tell it themselves, and may lack keys because of it.</summary>
public sealed class TextKeyAttribute() : NameOfAttribute("key in assets/texts")
{
    protected override bool IsKnown(string name) =>
        LocalizationFiles.Loaded?.TryGet(name, null, out _) is not false
        || AssetFiles.Mistakes.Any(static mistake => mistake.StartsWith("assets/texts", StringComparison.Ordinal));
}

/// <summary>The code of a language that has texts.</summary>
public sealed class LanguageAttribute() : NameOfAttribute("language in assets/texts")
{
    protected override bool IsKnown(string name) =>
        LocalizationFiles.Loaded?.Languages.Contains(name, StringComparer.OrdinalIgnoreCase) is not false;
}
