/*
 * Maps the values found by FlatJsonReader onto a fresh UpdateGateConfig, with one Apply call per
 * field. The calls are chained, so the first that fails ends the work with false. By then config
 * may hold some of the document's values, so a caller must drop it, as
 * RemoteConfigUpdateConfigProvider does in favour of its fallback.
 */
using System.Globalization;

namespace vendrel.appupdate.remoteconfig;

/// <summary>Turns a document into an update configuration. One value that does not fit its field refuses the whole document.</summary>
public static class RemoteConfigUpdateJson
{
    public static bool TryParse(string? json, out UpdateGateConfig config, UpdateGateConfig? fallbackConfig = null)
    {
        // The copy keeps the caller's fallback unchanged. Without a fallback both prompts start
        // off, so a document with only a latest_build of 120 asks for nothing.
        config = fallbackConfig?.Clone() ?? new()
        {
            UpdatePromptEnabled = false, ForceUpdateEnabled = false, AndroidStoreUrl = "", IosStoreUrl = "", WebStoreUrl = "",
        };
        return !string.IsNullOrWhiteSpace(json)
            && FlatJsonReader.TryRead(json, out var values)
            && Apply(values, ref config.UpdatePromptEnabled, "update_prompt_enabled", "updatePromptEnabled",
                "UpdatePromptEnabled", "enabled")
            && Apply(values, ref config.ForceUpdateEnabled, "force_update_enabled", "forceUpdateEnabled", "ForceUpdateEnabled")
            && Apply(values, ref config.LatestBuild, "latest_build", "latestBuild", "LatestBuild")
            && Apply(values, ref config.MinSupportedBuild, "min_supported_build", "minSupportedBuild", "MinSupportedBuild")
            && Apply(values, ref config.SoftPromptSnoozeSeconds,
                "soft_prompt_snooze_seconds", "softPromptSnoozeSeconds", "SoftPromptSnoozeSeconds")
            && Apply(values, ref config.AndroidStoreUrl, "android_store_url", "androidStoreUrl", "AndroidStoreUrl")
            && Apply(values, ref config.IosStoreUrl, "ios_store_url", "iosStoreUrl", "IosStoreUrl", "iOSStoreUrl")
            && Apply(values, ref config.WebStoreUrl, "web_store_url", "webStoreUrl", "WebStoreUrl");
    }

    /// <summary>
    /// A missing name counts as success and leaves the field as it was. A quoted "true" is a string
    /// and refuses the document.
    /// </summary>
    private static bool Apply(Dictionary<string, JsonValue> values, ref bool field, params ReadOnlySpan<string> names)
    {
        if (!TryFind(values, names, out var value)) return true;
        field = value.BooleanValue;
        return value.Kind == JsonValueKind.Boolean;
    }

    /// <summary>
    /// Takes only whole numbers that fit an int: 120 passes, while 1.5, 1e3 and 2147483648 fail.
    /// </summary>
    private static bool Apply(Dictionary<string, JsonValue> values, ref int field, params ReadOnlySpan<string> names) =>
        !TryFind(values, names, out var value)
        || (value.Kind == JsonValueKind.Number
            && int.TryParse(value.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out field));

    private static bool Apply(Dictionary<string, JsonValue> values, ref string? field, params ReadOnlySpan<string> names)
    {
        if (!TryFind(values, names, out var value)) return true;
        field = value.Text ?? "";
        return value.Kind == JsonValueKind.String;
    }

    /// <summary>
    /// The first name present wins, so "enabled" is read only when the three longer spellings are
    /// missing.
    /// </summary>
    private static bool TryFind(Dictionary<string, JsonValue> values, ReadOnlySpan<string> names, out JsonValue value)
    {
        foreach (var name in names)
            if (values.TryGetValue(name, out value)) return true;
        value = default;
        return false;
    }
}
