namespace Dunmere;

/// <summary>Where the makers are reached, and where they list their other games.</summary>
public sealed class RetentionSettings
{
    private const string File = "settings/retention.json";

    public string feedbackAddress = "", promoCatalogAddress = "", promoGameId = "";

    public static RetentionSettings Authored() => AssetFiles.ReadOrDefault<RetentionSettings>(File, static settings =>
    {
        if (settings.promoCatalogAddress.Length > 0 && !Download.IsHttps(settings.promoCatalogAddress))
            throw new InvalidDataException($"assets/{File}: {nameof(promoCatalogAddress)} must be empty or an https address.");
    });
}
