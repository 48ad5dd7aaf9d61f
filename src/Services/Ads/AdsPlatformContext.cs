/*
 * Gives an ads platform the game's settings and sinks, logging, and a way to run routines. Each
 * part may be null: without it, tracking, verbose logging or routines quietly do nothing.
 */
using System.Collections;

namespace vendrel.ads;

/// <summary>All that a platform sees of the game.</summary>
public sealed class AdsPlatformContext(
    Component? routineHost, AdsSettingsAsset? config, IAdsPauseHandler? pauseHandler, IAdsRevenueSink? revenueSink,
    IAdsAnalyticsSink? analyticsSink, IAdsConsentSink? consentSink)
{
    public AdsSettingsAsset? Config => config;
    public IAdsPauseHandler? PauseHandler => pauseHandler;
    public IAdsRevenueSink? RevenueSink => revenueSink;
    public IAdsAnalyticsSink? AnalyticsSink => analyticsSink;
    public IAdsConsentSink? ConsentSink => consentSink;
    public bool IsVerbose => config is { verboseLogging: true };

    public static void Warn(string message) => Engine.Log.Warning("[Ads] " + message);

    public void Log(string message)
    {
        if (IsVerbose) Engine.Log.Info("[Ads] " + message);
    }

    public void Track(AdAnalyticsEvent adEvent) => analyticsSink?.TrackAdEvent(adEvent);

    /// <summary>
    /// Null when there is no routine, or when the host is missing or no longer alive.
    /// </summary>
    public Routine? StartRoutine(IEnumerator? routine) => routine is null ? null : routineHost.Alive()?.StartRoutine(routine);

    /// <summary>Waits in real time: an ad stops the game's.</summary>
    public void Delay(float seconds, Action? callback)
    {
        // Runs on the host, so without a living one the callback isn't called.
        StartRoutine(Later());

        IEnumerator Later()
        {
            // Negative seconds count as 0, and the callback still comes by way of the routine.
            yield return Wait.RealSeconds(Math.Max(0, seconds));
            callback?.Invoke();
        }
    }
}
