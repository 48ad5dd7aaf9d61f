namespace Dunmere;

public static partial class DunmereAnalyticsEvents
{
    /// <summary>One of the first bosses was beaten.</summary>
    public static void AcquisitionBossMilestone(int boss) { }

    /// <summary>A level or the arena was won.</summary>
    public static void ProgressionEventComplete(string name, string value) { }
}
