namespace vendrel.appupdate;

public enum UpdatePlatform { Unknown = 0, Android = 1, Ios = 2, Web = 3 }

/// <summary>The newest build in the store, the oldest one that may still run, and how to ask for the update.</summary>
public sealed class UpdateGateConfig
{
    public const int DefaultSnoozeSeconds = 1800;

    public bool UpdatePromptEnabled = true;
    public bool ForceUpdateEnabled = true;

    /// <summary>0 when unknown.</summary>
    public int LatestBuild;

    /// <summary>0 when every build may run.</summary>
    public int MinSupportedBuild;
    public int SoftPromptSnoozeSeconds = DefaultSnoozeSeconds;
    public string? AndroidStoreUrl;
    public string? IosStoreUrl;
    public string? WebStoreUrl;

    /// <summary>How long putting the soft prompt off really lasts.</summary>
    internal int SnoozeSeconds => SoftPromptSnoozeSeconds >= 1 ? SoftPromptSnoozeSeconds : DefaultSnoozeSeconds;

    public bool IsValid => LatestBuild > 0 || MinSupportedBuild > 0;

    public string GetStoreUrl(UpdatePlatform platform) => platform switch
    {
        UpdatePlatform.Web => WebStoreUrl ?? "",
        UpdatePlatform.Ios => First(IosStoreUrl, WebStoreUrl),
        UpdatePlatform.Android => First(AndroidStoreUrl, WebStoreUrl),
        _ => First(WebStoreUrl, AndroidStoreUrl, IosStoreUrl),
    };

    public UpdateGateConfig Clone() => (UpdateGateConfig)MemberwiseClone();

    private static string First(params ReadOnlySpan<string?> urls)
    {
        foreach (var url in urls)
            if (!string.IsNullOrWhiteSpace(url)) return url;
        return "";
    }
}
