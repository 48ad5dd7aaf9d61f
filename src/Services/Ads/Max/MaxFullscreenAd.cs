/*
 * Drives a full-screen ad unit through the sdk as a small state machine. Cache starts a load, Show
 * opens the ad, and Handle takes the sdk's reports and moves the flags on. Whatever ends a show
 * passes through EndShow, which clears its state and resumes a paused game. The closing reports
 * also go through Finish, which answers the caller and loads the next ad. A failed load comes back
 * to Cache through a delayed retry.
 */
namespace vendrel.ads.max;

/// <summary>The life of the ads of one unit: loaded, shown, loaded again, and after a failed load tried again ever more slowly.</summary>
internal sealed class MaxFullscreenAd(IMaxSdk sdk, AdsPlatformContext context, AdFormat format, string unitId)
{
    /// <summary>The pause between two loads doubles up to two to this power, in seconds.</summary>
    private const int MostDoublings = 6;

    private AdShowRequest _request = new(format, null, null, null, 0);
    private Action<AdShowResult>? _success, _failure;
    private bool _loadInFlight, _loadRequested, _displayed, _granted;
    private int _retryAttempt, _loadGeneration;

    public bool IsShowing { get; private set; }
    /// <summary>
    /// Until a first load has been requested the answer is false without asking the sdk.
    /// </summary>
    public bool IsReady => _loadRequested && sdk.IsReady(format, unitId);
    public string Placement => _request.Placement;

    /// <summary>Later events and revenue are told under this request's placement.</summary>
    public void Remember(AdShowRequest request) => _request = request;

    public void Cache()
    {
        if (string.IsNullOrEmpty(unitId) || _loadInFlight || IsShowing || IsReady) return;
        // The flags are set before the sdk is called, so a report raised within Load already finds
        // _loadInFlight true and is not passed over.
        _loadInFlight = _loadRequested = true;
        // A new generation makes a waiting retry void: one planned at generation 3 does nothing
        // once another Cache has raised it to 4.
        _loadGeneration++;
        sdk.Load(format, unitId);
    }

    /// <summary>
    /// Checks neither IsReady nor IsShowing. A call during an open show replaces its callbacks,
    /// which then get no answer.
    /// </summary>
    public void Show(AdShowRequest request, Action<AdShowResult>? success, Action<AdShowResult>? failure)
    {
        (_request, _success, _failure, IsShowing) = (request, success, failure, true);
        try
        {
            sdk.Show(format, unitId, request.Placement);
        }
        catch
        {
            // No callback will end this show, and it would stand in the way of all later ones.
            EndShow();
            throw;
        }
    }

    /// <summary>
    /// Ends the show without answering its callbacks and voids a waiting retry. A Hidden report
    /// that comes later calls nobody but still loads the next ad.
    /// </summary>
    public void Abandon()
    {
        _loadGeneration++;
        EndShow();
    }

    public void Handle(MaxAdReport report)
    {
        if (report.UnitId != unitId) return;
        switch (report.Callback)
        {
            case MaxCallback.Loaded when _loadInFlight:
                (_loadInFlight, _retryAttempt) = (false, 0);
                Track(AdAnalyticsEventName.Loaded);
                break;
            case MaxCallback.LoadFailed when _loadInFlight:
                _loadInFlight = false;
                Track(AdAnalyticsEventName.LoadFailed, AdShowStatus.Failed, report.Error);
                RetryLater();
                break;
            case MaxCallback.Displayed when IsShowing && !_displayed:
                _displayed = true;
                context.PauseHandler?.PauseForAd();
                Track(AdAnalyticsEventName.Shown);
                break;
            // The reward is answered at once, not at closing. _granted then blocks a second grant,
            // and keeps Finish from reporting a failure when the ad is hidden.
            case MaxCallback.ReceivedReward when IsShowing && !_granted && format == AdFormat.Rewarded:
                _granted = true;
                _success?.Invoke(_request.Answer(AdShowStatus.Rewarded));
                break;
            case MaxCallback.Hidden when format == AdFormat.Interstitial:
                Finish(_success, _request.Answer(AdShowStatus.Completed));
                break;
            case MaxCallback.Hidden:
                Finish(_failure, _request.Answer(AdShowStatus.Failed, "Closed without reward"));
                break;
            case MaxCallback.DisplayFailed:
                Finish(_failure, _request.Answer(AdShowStatus.Failed, report.Error));
                break;
        }
    }

    /// <summary>A show whose reward was granted has had its answer.</summary>
    private void Finish(Action<AdShowResult>? callback, AdShowResult result)
    {
        // Read before EndShow clears both flags. The callback runs on cleared state and may open
        // the next show, in which case Cache returns at its IsShowing check.
        var isOpen = IsShowing && !_granted;
        EndShow();
        if (isOpen) callback?.Invoke(result);
        Cache();
    }

    private void EndShow()
    {
        // Resumes just what a Displayed report paused; a show that failed to display never paused
        // the game.
        var wasDisplayed = _displayed;
        (IsShowing, _displayed, _granted, _success, _failure) = (false, false, false, null, null);
        if (wasDisplayed) context.PauseHandler?.ResumeAfterAd();
    }

    private void RetryLater()
    {
        var failed = _loadGeneration;
        // The first failure waits 2 seconds, the second 4, and from the sixth on it stays at 64. A
        // successful load sets the count back to 0.
        context.Delay(1 << Math.Min(MostDoublings, ++_retryAttempt), () =>
        {
            if (_loadGeneration == failed) Cache();
        });
    }

    private void Track(AdAnalyticsEventName name, AdShowStatus status = AdShowStatus.Completed, string? message = null) =>
        context.Track(new(name, format, status, _request.RewardName, _request.Placement, _request.RewardName, message: message));
}
