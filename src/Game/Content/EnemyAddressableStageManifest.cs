namespace Dunmere;

/// <summary>The enemies of one stage: by which name the stage asks for them, and where they are found.</summary>
public sealed class EnemyAddressableStageManifest
{
    public sealed class Entry
    {
        public string id = "";

        /// <summary>The address of the enemy's template.</summary>
        public string prefab = "";
    }

    /// <summary>The stage as the player counts it, from 1.</summary>
    public int playerFacingStage;

    public Entry?[] entries = [];
}
