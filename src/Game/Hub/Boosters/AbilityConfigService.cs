using System.Text.Json;

namespace Dunmere;

/// <summary>Whether crystals are offered beside an ad.</summary>
public enum AbilityChannelMode { RewardedFirst, ShowBoth }

/// <summary>The remote document about what may be hurried for ads or crystals.</summary>
public sealed class AbilityConfigRemoteRoot
{
    public int version = 1;
    public AbilityConfigRemoteEntry xpBoost = new(), doubleDamage = new(), doubleHP = new(), generate_magic = new(), resurrect = new();
}

public sealed class AbilityConfigRemoteEntry
{
    /// <summary>"rewarded_first" or "show_both", for those who have never bought anything and for the others.</summary>
    public string non_payer = "", payer = "";

    /// <summary>Crystals for the first, the second and each further time of a day.</summary>
    public int[] prices = [];
}

/// <summary>Reads how each ability is offered: by ad, by crystals or both, and for how many crystals.</summary>
public static class AbilityConfigService
{
    private static string? _text;
    private static AbilityConfigRemoteRoot? _config;

    /// <summary>Offers wait until the remote values are known.</summary>
    public static bool IsUtilityConfigReady() => DunmereRemoteTuning.instance is not { RemoteConfigReady: false };

    public static bool IsPayer() => AnalyticsSegmentationService.IsCurrentPlayerPayerForUi();

    public static AbilityConfigRemoteRoot? GetConfig()
    {
        var text = DunmereRemoteTuning.instance?.ability_config_json ?? "";
        if (text == _text) return _config;
        _text = text;
        _config = null;
        try
        {
            _config = Json.Read<AbilityConfigRemoteRoot>(text);
        }
        catch (JsonException error)
        {
            Log.Warning($"[AbilityConfigService] Failed to parse ability_config_json: {error.Message}");
        }
        return _config;
    }

    public static AbilityConfigRemoteEntry? GetEntry(string key) => GetConfig() is not { } config ? null : key switch
    {
        "xpBoost" => config.xpBoost,
        "doubleDamage" => config.doubleDamage,
        "doubleHP" => config.doubleHP,
        "generate_magic" => config.generate_magic,
        "resurrect" => config.resurrect,
        _ => null,
    };

    public static AbilityChannelMode GetChannelMode(string key)
    {
        var pays = IsPayer();
        var mode = GetEntry(key) is { } entry ? pays ? entry.payer : entry.non_payer : "";
        if (string.Equals(mode, "rewarded_first", StringComparison.OrdinalIgnoreCase)) return AbilityChannelMode.RewardedFirst;
        if (string.Equals(mode, "show_both", StringComparison.OrdinalIgnoreCase)) return AbilityChannelMode.ShowBoth;
        var hasModes = key is "xpBoost" or "doubleDamage" or "doubleHP" or "generate_magic" or "resurrect";
        return hasModes && !pays ? AbilityChannelMode.RewardedFirst : AbilityChannelMode.ShowBoth;
    }

    public static bool ShouldShowCrystals(string key, bool adsAvailable, bool crystalsAvailable) =>
        crystalsAvailable && (!adsAvailable || GetChannelMode(key) == AbilityChannelMode.ShowBoth);

    /// <summary>The remote price for the nth time, counted from 0; the last one holds for all further times.</summary>
    public static bool TryGetPrice(string key, int index, out int price)
    {
        price = 0;
        if (GetEntry(key)?.prices is not { Length: > 0 } prices) return false;
        price = Math.Max(prices[Math.Clamp(index, 0, prices.Length - 1)], 0);
        return true;
    }

    public static bool TryGetPriceCount(string key, out int count) => (count = GetEntry(key)?.prices.Length ?? 0) > 0;

    internal static void ResetStatics() => (_text, _config) = (null, null);
}
