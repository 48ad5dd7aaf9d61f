using System.Collections;

namespace Dunmere;

public static partial class EquipmentArtRuntime
{
    public static string? LastError { get; set; }
    public static bool AreEquippedVisualsReady => true;

    /// <summary>Loads what the hub shows before it is shown first.</summary>
    public static IEnumerator? PrepareStartup(DataManager? dataManager) => null;

    /// <summary>Loads what the hub shows now and gives back the rest.</summary>
    public static IEnumerator? ReconcileCurrent(DataManager? dataManager) => null;

    /// <summary>The same for what the hero wears.</summary>
    public static IEnumerator? ReconcileEquippedVisuals() => null;

    public static IEnumerator? ReconcileGlamourEquipped() => null;
    public static void LogRuntimeDiagnostics(string checkpoint) { }
    public static void ReleaseAll() { }
}
