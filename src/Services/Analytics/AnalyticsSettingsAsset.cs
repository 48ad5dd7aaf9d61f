/*
 * Holds the on/off and logging switches for three analytics providers as public fields, with
 * read-only properties over them and one method to set them together.
 */
namespace vendrel.analytics;

/// <summary>Which providers get the records, and which of them tell the log.</summary>
public class AnalyticsSettingsAsset
{
    /// <summary>
    /// Without any configuration just the local recorder is on.
    /// </summary>
    public bool enableLocalRecorder = true, enableFirebaseProvider, enableByteBrewProvider;
    public bool verboseLocalRecorder, verboseFirebaseProvider, verboseByteBrewProvider;

    public bool EnableLocalRecorder => enableLocalRecorder;
    public bool EnableFirebaseProvider => enableFirebaseProvider;
    public bool EnableByteBrewProvider => enableByteBrewProvider;
    public bool VerboseLocalRecorder => verboseLocalRecorder;
    public bool VerboseFirebaseProvider => verboseFirebaseProvider;
    public bool VerboseByteBrewProvider => verboseByteBrewProvider;

    /// <summary>
    /// Overwrites all six switches. The three enabling ones come first, then the three verbose ones
    /// in the same provider order; as all are bool, the compiler will not notice swapped arguments.
    /// </summary>
    public void ConfigureRuntime(bool local, bool firebase, bool byteBrew, bool verboseLocal, bool verboseFirebase, bool verboseByteBrew)
    {
        (enableLocalRecorder, enableFirebaseProvider, enableByteBrewProvider) = (local, firebase, byteBrew);
        (verboseLocalRecorder, verboseFirebaseProvider, verboseByteBrewProvider) = (verboseLocal, verboseFirebase, verboseByteBrew);
    }
}

public sealed class AnalyticsConfig : AnalyticsSettingsAsset;
