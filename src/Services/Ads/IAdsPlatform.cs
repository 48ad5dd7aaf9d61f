using System.Diagnostics.CodeAnalysis;
using vendrel.core;

namespace vendrel.ads;

/// <summary>The adapter of one provider. It answers a show at most once, and may be disposed without ever having been started.</summary>
public interface IAdsPlatform : IDisposable
{
    bool IsRewardedReady { get; }
    bool IsBannerVisible { get; }
    float BannerHeight { get; }
    void Initialize(AdsPlatformContext context);
    void ShowInterstitial(AdShowRequest request, Action<AdShowResult>? onComplete);
    void ShowRewarded(AdShowRequest request, Action<AdShowResult>? onRewarded, Action<AdShowResult>? onFailed);
    void CacheRewarded();
    void CacheInterstitial();
    void ShowBanner(string? placement);
    void HideBanner();
    void ShowDebugger();
}

/// <summary>A platform that tells when it is ready. Any other is ready as soon as it was started.</summary>
public interface IAdsReadyPlatform : IAdsPlatform
{
    event Action<VendrelServiceState>? StateChanged;
    VendrelServiceState State { get; }
}

public static class AdsPlatformRegistry
{
    private static readonly FactoryTable<AdsProviderKind, IAdsPlatform> Factories = new();

    public static void Register(AdsProviderKind provider, Func<IAdsPlatform?>? factory) => Factories.Register(provider, factory);

    public static bool TryCreate(AdsProviderKind provider, [NotNullWhen(true)] out IAdsPlatform? platform) =>
        Factories.TryCreate(provider, out platform);
}
