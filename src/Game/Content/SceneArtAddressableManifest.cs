using System.Numerics;

namespace Dunmere;

/// <summary>The art that a battle scene gets when it is loaded. Paths lead from a root object down: "Props/Tree".</summary>
public sealed class SceneArtAddressableManifest
{
    public enum RuntimeCollection { None, ArenaWall, ArenaDoor, Princess }

    /// <summary>One sprite for one sprite renderer.</summary>
    public sealed class Binding
    {
        public string hierarchyPath = "";

        /// <summary>Which of the object's sprite renderers, from 0.</summary>
        public int rendererIndex;

        public string atlasAddress = "";
        public string spriteName = "";
        public string sourceAssetGuid = "";
        public long sourceLocalId;
    }

    /// <summary>The pictures of an object that shows several in turn.</summary>
    public sealed class SpriteArrayBinding
    {
        public string hierarchyPath = "";
        public string atlasAddress = "";
        public string[] spriteNames = [];
        public string[] sourceAssetGuids = [];
        public long[] sourceLocalIds = [];
    }

    /// <summary>An object that is made from a template and joins a collection of the scene.</summary>
    public sealed class PrefabSpawn
    {
        public string prefabAddress = "";
        public string prefabAssetGuid = "";
        public bool instantiateAtRuntime = true;

        /// <summary>Empty for a root object.</summary>
        public string parentHierarchyPath = "";

        public string instanceName = "";
        public int siblingIndex;
        public Vector2 localPosition;
        public float localRotation;
        public Vector2 localScale = Vector2.One;
        public bool activeSelf = true;

        /// <summary>The set of motions that a princess gets.</summary>
        public string animatorControllerOverride = "";

        public RuntimeCollection runtimeCollection;
        public int runtimeIndex = -1;
    }

    public string sceneName = "";
    public string[] atlasAddresses = [];
    public string[] prefabAddresses = [];
    public Binding?[] bindings = [];
    public SpriteArrayBinding?[] spriteArrayBindings = [];
    public PrefabSpawn?[] prefabSpawns = [];

    /// <summary>Objects that are switched on once all art is in its place.</summary>
    public string[] activationPaths = [];
}
