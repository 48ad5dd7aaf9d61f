/*
 * Start builds a fresh recorder, pause handler and service, opens them as one scene object and
 * initializes the service. The Ask methods then send requests, and Note turns their results into
 * text in Seen.
 */
using vendrel.ads;

namespace Services.Tests;

/// <summary>An ads service with the package's own pause handler and recorder, and the answers that it gave.</summary>
public abstract class AdsTest : EngineTest
{
    protected AdsEventRecorder Recorder { get; private set; } = null!;
    protected AdsService Service { get; private set; } = null!;

    protected void Start(AdsSettingsAsset? settings)
    {
        Recorder = new() { logToConsole = false };
        var pause = new DefaultTimeScalePauseHandler();
        Service = new()
        {
            config = settings, pauseHandler = pause, revenueSink = Recorder, consentSink = Recorder, analyticsSink = Recorder,
        };
        Open(new SceneObject("Ads") { Components = { Service, pause, Recorder } });
        // Service is assigned before this call, so a test can still read its state when
        // initialization throws.
        Service.Initialize();
    }

    protected void AskInterstitial(int progress = 0) => Service.ShowInterstitial("Next", "win", progress, Note);
    protected void AskRewarded() => Service.ShowRewarded("coins", "shop", Note, Note);

    /// <summary>
    /// Trimming leaves the bare status, such as "Completed", when a result has no message.
    /// </summary>
    private void Note(AdShowResult result) => Seen.Add($"{result.Status} {result.Message}".TrimEnd());
}
