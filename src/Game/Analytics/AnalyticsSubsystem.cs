/*
 * Sets up analytics in three steps: Reset clears what static fields kept, Install registers the
 * providers, and AddObjects puts the service and its composition into the scene. The composition
 * resolves providers as it is created, so they must be registered by then.
 */
using vendrel.analytics;
using vendrel.analytics.bytebrew;
using vendrel.analytics.firebase;

namespace Dunmere;

/// <summary>The events that tell how the game is played.</summary>
public sealed class AnalyticsSubsystem : Subsystem
{
    public override void Reset()
    {
        DunmereFirebaseStartup.ResetStatics();
        DunmereAnalyticsComposition.ResetSession();
        StabilityDiagnostics.ResetStatics();
    }

    public override void Install()
    {
        FirebaseAnalyticsProviderRegistration.Register();
        ByteBrewAnalyticsProviderRegistration.Register();
    }

    public override void AddObjects(Scene scene)
    {
        // Left uninitialised, because the composition must configure the providers first.
        var service = new AnalyticsService { initializeOnCreate = false };
        var settings = AssetFiles.ReadOrDefault<AnalyticsConfig>("settings/analytics.json");
        scene.Add(new SceneObject("Analytics")
        {
            Components =
            {
                service,
                new DunmereAnalyticsComposition { service = service, settings = settings },
            },
        });
    }
}
