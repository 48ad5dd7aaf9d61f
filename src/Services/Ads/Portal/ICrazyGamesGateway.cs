namespace vendrel.crazygames;

public enum CrazyGamesAdKind { Midgame = 0, Rewarded = 1 }

public enum CrazyGamesAdStatus { Started = 0, Finished = 1, Error = 2 }

public readonly record struct CrazyGamesResult(bool Success, string Code = "", string Message = "");

public readonly struct CrazyGamesAdResult(CrazyGamesAdStatus status, string? code = null, string? message = null)
{
    public CrazyGamesAdStatus Status { get; } = status;
    public string Code { get; } = code ?? "";
    public string Message { get; } = message ?? "";
}

/// <summary>What a web portal offers the game in its page.</summary>
public interface ICrazyGamesGateway
{
    bool IsReady { get; }
    ICrazyGamesAdsCapability Ads { get; }
    ICrazyGamesBannerCapability? Banners { get; }

    /// <summary>Calls back once, when the gateway has started or has failed to.</summary>
    void WhenReady(Action<CrazyGamesResult> callback);
}

public interface ICrazyGamesAdsCapability
{
    /// <summary>Calls back when the ad has started, and once more when it has finished or failed.</summary>
    void RequestAd(CrazyGamesAdKind kind, Action<CrazyGamesAdResult>? callback);
}

public interface ICrazyGamesBannerCapability
{
    CrazyGamesResult ShowBanner(string placement);
    CrazyGamesResult HideBanner(string placement);
}

public static class CrazyGamesGatewayRegistry
{
    public static ICrazyGamesGateway? Current { get; set; }

    public static void Clear() => Current = null;
}
