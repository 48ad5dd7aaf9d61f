using vendrel.localization;

namespace Dunmere;

/// <summary>Texts and the fonts that they are written in.</summary>
public sealed class LanguageSubsystem : Subsystem
{
    public override void Reset()
    {
        DunmereLanguagePresentation.ResetStatics();
        LocalizationFontRuntime.ResetStatics();
        LocalizationFiles.ResetStatics();
    }

    public override void DefineAssets()
    {
        // Without its file a font is still written: in what the system has.
        foreach (var font in Fonts.Names)
            Assets.Define(LocalizationFontConfig.AddressOf(font), () => Fonts.Find(font) ?? Fonts.Default);
    }

    public override void AddObjects(Scene scene) => scene.Add(DunmereLanguagePresentation.Create(ReadSettings()));

    /// <summary>The texts without a game around them. The staging tool calls it by name.</summary>
    public static void UseSourceLanguage()
    {
        var service = new LocalizationService();
        service.Configure(ReadSettings(), LocalizationConfig.English);
        Localization.Register(service);
        Texts.Translate = static key => Localization.Get(key);
    }

    private static LocalizationSettingsAsset ReadSettings() => new(
        LocalizationFiles.Load("texts", LocalizationConfig.English),
        AssetFiles.ReadOrDefault<LocalizationConfig>("settings/LocalizationConfig.json"));
}
