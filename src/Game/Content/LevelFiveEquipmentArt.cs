using System.Collections;

namespace Dunmere;

/// <summary>The three legendary pieces of gear that the last battle scene shows.</summary>
public static class LevelFiveEquipmentArt
{
    public static IEnumerator? PrepareForScene(string sceneName) => null;
    public static bool AreReadyForScene(string sceneName) => true;
    public static bool CommitPreparedForScene(string sceneName) => true;
    public static void RollbackPreparedForScene() { }

    public static bool TryBind(Scene scene, out string error)
    {
        error = "";
        return true;
    }
}
