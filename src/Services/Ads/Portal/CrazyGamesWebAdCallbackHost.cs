using System.Globalization;

namespace vendrel.crazygames;

/// <summary>Follows one request by its token, and receives what the web page calls by name. Outside a web page no scene has one.</summary>
public sealed class CrazyGamesWebAdCallbackHost : Component, ICrazyGamesAdsCapability
{
    private const double StartLimitSeconds = 30;

    private static int _sequence;

    /// <summary>Asks the page for an ad under a token. Outside a web page there is nobody to ask.</summary>
    public Action<CrazyGamesAdKind, int>? askPage;

    /// <summary>0 while there is no request.</summary>
    private int _requestId;

    private bool _started;
    private double _deadline;
    private Action<CrazyGamesAdResult>? _callback;

    public void RequestAd(CrazyGamesAdKind kind, Action<CrazyGamesAdResult>? callback)
    {
        if (_requestId != 0)
        {
            callback?.Invoke(new(CrazyGamesAdStatus.Error, "ad_request_in_progress"));
            return;
        }
        if (++_sequence == 0) _sequence++;
        (_requestId, _callback, _deadline) = (_sequence, callback, Clock.RealTime + StartLimitSeconds);
        if (askPage is null) Fail("web_player_required");
        else askPage(kind, _requestId);
    }

    public void OnVendrelCrazyAdStarted(string? token)
    {
        if (!Matches(token) || _started) return;
        _started = true;
        _callback?.Invoke(new(CrazyGamesAdStatus.Started));
    }

    public void OnVendrelCrazyAdFinished(string? token)
    {
        if (Matches(token)) End(new(CrazyGamesAdStatus.Finished));
    }

    public void OnVendrelCrazyAdError(string? json)
    {
        if (Json.TryRead<ErrorPayload>(json, static _ => { }) is { } error && error.requestId == _requestId)
            Fail(error.code, error.message);
    }

    protected override void OnFrame()
    {
        if (!_started && Clock.RealTime >= _deadline) Fail("ad_start_timeout");
    }

    protected override void OnDestroyed() => Fail("ad_host_destroyed");

    private bool Matches(string? token) =>
        _requestId != 0 && int.TryParse(token, CultureInfo.InvariantCulture, out var id) && id == _requestId;

    private void Fail(string? code, string? message = null) => End(new(CrazyGamesAdStatus.Error, code, message));

    private void End(CrazyGamesAdResult result)
    {
        var callback = _callback;
        (_callback, _requestId, _started) = (null, 0, false);
        callback?.Invoke(result);
    }

    public sealed class ErrorPayload
    {
        public int requestId;
        public string? code, message;
    }
}
