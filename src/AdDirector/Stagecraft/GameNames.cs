namespace AdDirector;

/// <summary>The types of the game that the tool reaches by name. No compiler sees a renaming there: only the tests do.</summary>
internal static class GameNames
{
    public const string Localization = "vendrel.localization.Localization, Services";
    public const string TextFormat = "Dunmere.DunmereTextFormat, Dunmere";
    public const string Language = "Dunmere.LanguageSubsystem, Dunmere";
    public const string GlamourCatalog = "Dunmere.GlamourCatalog, Dunmere";

    public const string ForgeSounds = "UISoundPlay";

    /// <summary>Components that need the running game, and so can't stay on an object that is taken from it.</summary>
    public static readonly string[] LiveComponents = [ForgeSounds, "AdsBannerFixer", "CheckWebgl"];
}
