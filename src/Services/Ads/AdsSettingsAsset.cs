/*
 * Holds the settings that AdsService and its platforms work from: a provider per target family, ad
 * unit ids, the interstitial gate and the cooldown policy. GetProviderForCurrentBuild picks the
 * provider by the running platform, and SetProviderForCurrentBuild writes the same field it reads.
 * The service copies gate, policy and entitlement when it is created or configured, and reads the
 * provider when it creates a platform. Changing those here therefore does not alter a running
 * service.
 */
namespace vendrel.ads;

public enum AdsProviderKind { None = 0, Max = 1, CrazyGames = 2, LocalFake = 3 }

public enum AdsTargetFamily { Mobile = 0, Web = 1, Other = 2 }

/// <summary>The mediation's id of each format. A desktop takes those of Android.</summary>
public sealed class AdUnitIds
{
    public string AndroidInterstitial = "", AndroidRewarded = "", AndroidBanner = "";
    public string IosInterstitial = "", IosRewarded = "", IosBanner = "";

    public string Interstitial => OperatingSystem.IsIOS() ? IosInterstitial : AndroidInterstitial;
    public string Rewarded => OperatingSystem.IsIOS() ? IosRewarded : AndroidRewarded;
    public string Banner => OperatingSystem.IsIOS() ? IosBanner : AndroidBanner;
}

/// <summary>When a request for an interstitial gets one.</summary>
public record struct InterstitialGateConfig
{
    /// <summary>
    /// The third request since the last reset gets an interstitial if 60 seconds have passed.
    /// FirstProgressValue stays 0, so only a negative progress would be held back by it.
    /// </summary>
    public static readonly InterstitialGateConfig Default =
        new() { Enabled = true, ShowsBeforeInterstitial = 3, MinSecondsBetweenInterstitials = 60 };

    /// <summary>
    /// False does not lift the gate but closes it: each request that gets as far as the gate is
    /// skipped. A default struct value has this effect.
    /// </summary>
    public bool Enabled;
    /// <summary>
    /// Counts the request itself, so 1 lets the first one through; lower values act as 1.
    /// </summary>
    public int ShowsBeforeInterstitial;

    /// <summary>In real time.</summary>
    public float MinSecondsBetweenInterstitials;

    /// <summary>
    /// The lowest progress that passes: with 5, a request at 4 is skipped and one at 5 goes on. The
    /// skipped one still adds to the count.
    /// </summary>
    public int FirstProgressValue;
}

/// <summary>What, beside a completed interstitial, makes the gate count and wait anew.</summary>
public record struct AdsCooldownPolicy
{
    public static readonly AdsCooldownPolicy Default = new() { ResetInterstitialCooldownAfterRewarded = true };

    public bool ResetInterstitialCooldownAfterRewarded;
    /// <summary>
    /// While this is false, a show that was not ready keeps count and clock, so the very next
    /// request can try again.
    /// </summary>
    public bool ResetInterstitialCooldownAfterInterstitialNotReady;
    public bool ResetInterstitialCooldownAfterInterstitialFailed;
}

public class AdsSettingsAsset
{
    public AdsProviderKind mobileProvider = AdsProviderKind.Max;
    public AdsProviderKind webProvider = AdsProviderKind.CrazyGames;
    public AdsProviderKind otherProvider = AdsProviderKind.LocalFake;

    /// <summary>No interstitial is shown, and every reward is granted at once.</summary>
    public bool debugMode;

    /// <summary>
    /// The entitlement is only the starting value; SetNoAdsEntitlement changes the service's own
    /// copy and leaves this one alone.
    /// </summary>
    public bool verboseLogging, noAdsEntitlement;
    public bool grantFirebaseConsentWhenUnknown = true;
    /// <summary>
    /// MaxAdsPlatform keeps this very object and throws at its start if it is null.
    /// </summary>
    public AdUnitIds maxAdUnits = new();
    public InterstitialGateConfig interstitialGate = InterstitialGateConfig.Default;
    public AdsCooldownPolicy cooldownPolicy = AdsCooldownPolicy.Default;

    public AdsProviderKind Provider => GetProviderForCurrentBuild();
    public AdsProviderKind MobileProvider => mobileProvider;
    public AdsProviderKind WebProvider => webProvider;
    public AdsProviderKind OtherProvider => otherProvider;
    public bool DebugMode => debugMode;
    public bool VerboseLogging => verboseLogging;
    public bool NoAdsEntitlement => noAdsEntitlement;
    public bool GrantFirebaseConsentWhenUnknown => grantFirebaseConsentWhenUnknown;
    public AdUnitIds MaxAdUnits => maxAdUnits;
    public InterstitialGateConfig InterstitialGate => interstitialGate;
    public AdsCooldownPolicy CooldownPolicy => cooldownPolicy;

    /// <summary>A desktop counts as a phone.</summary>
    public AdsProviderKind GetProviderForCurrentBuild() => Platform.IsWeb ? webProvider : mobileProvider;

    public void SetProviderForCurrentBuild(AdsProviderKind provider) =>
        ConfigureProvider(Platform.IsWeb ? AdsTargetFamily.Web : AdsTargetFamily.Mobile, provider);

    /// <summary>
    /// Writes the field of one family; a value outside the enum changes nothing.
    /// </summary>
    public void ConfigureProvider(AdsTargetFamily targetFamily, AdsProviderKind provider)
    {
        if (targetFamily == AdsTargetFamily.Mobile) mobileProvider = provider;
        else if (targetFamily == AdsTargetFamily.Web) webProvider = provider;
        else if (targetFamily == AdsTargetFamily.Other) otherProvider = provider;
    }

    /// <summary>
    /// Changes this asset only, and of the providers just the one for the current build. A null
    /// policy becomes the default, under which a reward resets the interstitial cooldown, not one
    /// with all resets off.
    /// </summary>
    public void ConfigureRuntime(
        AdsProviderKind provider, bool debug, bool verbose, bool noAds, bool grantConsentWhenUnknown, AdUnitIds units,
        InterstitialGateConfig gate, AdsCooldownPolicy? policy = null)
    {
        SetProviderForCurrentBuild(provider);
        (debugMode, verboseLogging, noAdsEntitlement, grantFirebaseConsentWhenUnknown) = (debug, verbose, noAds, grantConsentWhenUnknown);
        (maxAdUnits, interstitialGate, cooldownPolicy) = (units, gate, policy ?? AdsCooldownPolicy.Default);
    }
}

public sealed class AdsConfig : AdsSettingsAsset;
