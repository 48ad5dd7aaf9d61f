using vendrel.localization;

namespace Dunmere;

/// <summary>Texts and the fonts that they are written in.</summary>
public sealed class LanguageSubsystem : Subsystem
{
    public override void Reset()
    {
        DunmereLanguagePresentation.ResetStatics();
        LocalizationFontRuntime.ResetStatics();
    }

    public override void DefineAssets()
    {
        // Without its file a font is still written: in what the system has.
        foreach (var font in Fonts.Names)
            Assets.Define(LocalizationFontConfig.AddressOf(font), () => Fonts.Find(font) ?? Fonts.Default);
    }

    public override void AddObjects(Scene scene)
    {
        scene.Add(DunmereLanguagePresentation.Create(new LocalizationSettingsAsset(
            LocalizationFiles.Load("texts", LocalizationConfig.English),
            AssetFiles.ReadOrDefault<LocalizationConfig>("settings/LocalizationConfig.json"))));
    }
}
