namespace vendrel.ads.max;

public enum MaxCallback { Loaded, LoadFailed, Displayed, DisplayFailed, ReceivedReward, Hidden, RevenuePaid }

/// <param name="AdFormat">In the vendor's words, such as "REWARDED".</param>
public sealed record MaxAdInfo(string? AdFormat, string? NetworkName, string? AdUnitIdentifier, double Revenue);

/// <summary>One callback about the ad of a unit.</summary>
public readonly record struct MaxAdReport(AdFormat Format, MaxCallback Callback, string UnitId,
    string? Error = null, MaxAdInfo? Info = null);

public sealed record MaxCmpError(int Code, string Message)
{
    public const int FormNotRequired = 3;
}

/// <summary>The calls into the vendor's mediation package. Its callbacks come on the game's thread.</summary>
public interface IMaxSdk
{
    event Action? OnSdkInitializedEvent;
    event Action<MaxAdReport>? Reported;

    bool IsUserConsentSet { get; }
    bool HasUserConsent { get; }
    bool HasSupportedCmp { get; }

    void SetVerboseLogging(bool verbose);
    void SetHasUserConsent(bool consent);
    void SetDoNotSell(bool doNotSell);
    void InitializeSdk();
    void ShowCmpForExistingUser(Action<MaxCmpError?> completed);

    void Load(AdFormat format, string unitId);
    bool IsReady(AdFormat format, string unitId);
    void Show(AdFormat format, string unitId, string placement);

    /// <summary>At the middle of the lower edge.</summary>
    void CreateBanner(string unitId);

    void SetBannerPlacement(string unitId, string placement);
    void ShowBanner(string unitId);
    void HideBanner(string unitId);
    float GetBannerHeight(string unitId);
    void ShowMediationDebugger();
}

/// <summary>The vendor's package as the host provides it.</summary>
public static class MaxSdk
{
    public static IMaxSdk? Current { get; set; }
}

public static class MaxAdsPlatformRegistration
{
    /// <summary>On a host without the package there is no such platform.</summary>
    public static void Register()
    {
        AdsPlatformRegistry.Register(AdsProviderKind.Max, static () => MaxSdk.Current is { } sdk ? new MaxAdsPlatform(sdk) : null);
        Log.Info("[Ads] Registered MAX ads platform.");
    }
}
