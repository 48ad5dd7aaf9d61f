/*
 * Checks how the scene-art runtime fills a loaded scene with sprites and prefabs as a manifest
 * tells it. The constructor defines a manifest, its assets and a scene that all fit together. A
 * test may spoil the manifest first; Arrive then prepares and activates the art and loads the
 * scene, and TryBind either fills the places or names what doesn't fit. The assets hand out the
 * very object in _manifest, so a change counts if it is made before the preparation.
 */
using System.Numerics;
using static Dunmere.SceneArtAddressableManifest;

namespace Dunmere.Tests;

public sealed class SceneArtTests : GameTest
{
    private const string Level = "Level 1";
    /// <summary>
    /// Tree asks for its second renderer by index 1, while Fence leaves the index at 0. Both name
    /// the same sprite, so that sharing can be checked.
    /// </summary>
    private readonly SceneArtAddressableManifest _manifest = new()
    {
        sceneName = Level,
        atlasAddresses = ["icons"],
        prefabAddresses = ["wall"],
        bindings =
        [
            new() { hierarchyPath = "Props/Tree", rendererIndex = 1, atlasAddress = "icons", spriteName = "coin" },
            new() { hierarchyPath = "Props/Fence", atlasAddress = "icons", spriteName = "coin" },
        ],
        spriteArrayBindings = [new() { hierarchyPath = "Props/Fire", atlasAddress = "icons", spriteNames = ["burn", "boost"] }],
        prefabSpawns = [Wall(0)],
        activationPaths = ["Secret"],
    };

    /// <summary>
    /// Each object serves a check: Tree has two renderers so that the index matters, Fence has a
    /// tiled size that must survive, two children called Bush make one path ambiguous, and Secret
    /// and Arena start inactive.
    /// </summary>
    public SceneArtTests()
    {
        Assets.Define("scene-art-context-" + Level, () => _manifest);
        Assets.Define("icons", () => new SpriteAtlas("icons/"));
        Assets.Define("wall", () => new Template("Wall", () => new SceneObject("Template") { Components = { new WallRND() } }));
        Scenes.Define(Level, scene => scene.Roots.Add(
        [
            new SceneObject("Props")
            {
                Children =
                {
                    new SceneObject("Tree") { Components = { new SpriteRenderer(), new SpriteRenderer() } },
                    new SceneObject("Fence")
                    {
                        Components = { new SpriteRenderer { DrawMode = SpriteDrawMode.Tiled, Size = new Vector2(9, 1) } },
                    },
                    new SceneObject("Fire") { Components = { new TextureController() } },
                    new SceneObject("Bush") { Components = { new SpriteRenderer() } },
                    new SceneObject("Bush") { Components = { new SpriteRenderer() } },
                },
            },
            new SceneObject("Secret") { Active = false },
            new SceneObject("Arena") { Active = false, Components = { new GameRND() } },
        ]));
    }

    /// <summary>
    /// The index gives both the name and the slot among the arena's walls, so two calls with the
    /// same index make a duplicate, and a skipped index leaves a gap.
    /// </summary>
    private static PrefabSpawn Wall(int index) => new()
    {
        prefabAddress = "wall", instanceName = "Wall " + index, parentHierarchyPath = "Props", localPosition = new Vector2(3, 0),
        runtimeCollection = RuntimeCollection.ArenaWall, runtimeIndex = index,
    };

    /// <summary>
    /// Brings the scene to the point just before binding, which is left to the test. The art must
    /// be activated before the scene is loaded, and the two frames let the load finish before its
    /// Scene is read.
    /// </summary>
    private static Scene Arrive()
    {
        Run(SceneArtAddressableRuntime.PrepareBattle(Level));
        Assert.Null(SceneArtAddressableRuntime.LastError);
        Assert.True(SceneArtAddressableRuntime.ActivatePreparedBattle(Level));
        var load = Scenes.LoadAdditive(Level);
        Frames(2);
        return load.Scene!;
    }

    /// <summary>
    /// Starts at the Props root, so paths here leave that part out: "Tree" stands for the
    /// manifest's "Props/Tree".
    /// </summary>
    private static SceneObject Find(Scene scene, string path) => scene.Roots[0].Find(path)!;
    private static SpriteRenderer Tree(Scene scene) => (SpriteRenderer)Find(scene, "Tree").Components[1];

    [Fact]
    public void Art_comes_to_its_places_once_for_each_load_of_the_scene()
    {
        var scene = Arrive();
        Assert.False(SceneArtAddressableRuntime.IsSceneBound(scene));
        Assert.True(SceneArtAddressableRuntime.TryBind(scene, out _));
        // Binding the same load again succeeds but must add nothing; Single below would fail if a
        // second wall had been registered.
        Assert.True(SceneArtAddressableRuntime.TryBind(scene, out _));
        Assert.True(SceneArtAddressableRuntime.IsSceneBound(scene));

        Assert.Equal("coin", Tree(scene).Sprite!.Name);
        var fence = Find(scene, "Fence").Get<SpriteRenderer>()!;
        Assert.Same(Tree(scene).Sprite, fence.Sprite);
        Assert.Equal(new Vector2(9, 1), fence.Size);
        Assert.Equal(["burn", "boost"], Find(scene, "Fire").Get<TextureController>()!.Sprites.Select(s => s.Name));
        var wall = Find(scene, "Wall 0");
        // Sibling index 0 puts the wall ahead of the children that the scene already had.
        Assert.Equal((new Vector2(3, 0), 0, true), (wall.Position, wall.SiblingIndex, wall.ActiveInHierarchy));
        // GameRND sits on the inactive Arena, so the search has to include inactive objects.
        Assert.Same(wall.Get<WallRND>(), scene.Find<GameRND>(true)!.wallRNDs.Single());
        Assert.True(scene.Roots[1].Active);

        // A new load of the same scene has empty places again, so it must be bound afresh although
        // its name was bound before.
        Scenes.Unload(scene);
        Frames(2);
        var again = Arrive();
        Assert.True(SceneArtAddressableRuntime.TryBind(again, out _));
        Assert.NotNull(Find(again, "Wall 0"));

        // Rolling back after binding takes the wall out of the scene and destroys the sprites. The
        // renderer still refers to its sprite, so the check is for IsDestroyed and not for null.
        SceneArtAddressableRuntime.RollbackActivatedBattle(Level);
        Frames(1);
        Assert.Null(again.Roots[0].Find("Wall 0"));
        Assert.True(Tree(again).Sprite!.IsDestroyed);
        Assert.Equal(0, Assets.HandlesOf("icons") + Assets.HandlesOf("wall"));
    }

    /// <summary>
    /// Pairs the expected message with the change that causes it. The number after # is the
    /// renderer index, and bindings[1] is the one for Fence. In the last case the slots 0, 1 and 3
    /// leave slot 2 empty.
    /// </summary>
    public static TheoryData<string, Action<SceneArtAddressableManifest>> Misfits => new()
    {
        { "Cannot find SpriteRenderer Props/Bush#0 in Level 1.", m => m.bindings[1]!.hierarchyPath = "Props/Bush" },
        { "Scene-art manifest contains an invalid or duplicate binding at index 1.", m => m.bindings[1] = m.bindings[0] },
        { "Atlas gear is not loaded for Level 1.", m => m.bindings[1]!.atlasAddress = "gear" },
        { "Cannot resolve moon from icons.", m => m.bindings[1]!.spriteName = "moon" },
        { "Cannot find TextureController component at Props/Tree.", m => m.spriteArrayBindings[0]!.hierarchyPath = "Props/Tree" },
        { "Cannot find activation target Gone.", m => m.activationPaths = ["Gone"] },
        { "Scene-art manifest contains an invalid or duplicate prefab spawn at index 1.", m => m.prefabSpawns = [Wall(0), Wall(0)] },
        {
            "Failed to instantiate scene-art prefabs. Unsupported scene-art runtime collection.",
            m => m.prefabSpawns[0]!.runtimeCollection = (RuntimeCollection)9
        },
        { "Failed to instantiate scene-art prefabs. Invalid Arena wall spawn slot.", m => m.prefabSpawns = [Wall(0), Wall(1), Wall(3)] },
    };

    [Theory]
    [MemberData(nameof(Misfits))]
    public void What_does_not_fit_is_named_and_the_scene_stays_as_it_was(string message, Action<SceneArtAddressableManifest> spoil)
    {
        // Must come before Arrive, which loads the manifest. Arrive also asserts that there is no
        // error, so these misfits come to light only at binding, when the scene's objects can be
        // looked up.
        spoil(_manifest);
        var scene = Arrive();
        Assert.False(SceneArtAddressableRuntime.TryBind(scene, out var error));
        Assert.Equal(message, error);
        Frames(1);
        // The binding for Tree is sound in each case, so an empty sprite here shows that a later
        // mistake leaves no earlier change behind. Five children means that no wall stayed either.
        Assert.Null(Tree(scene).Sprite);
        Assert.Equal(5, scene.Roots[0].Children.Count);
        Assert.False(scene.Roots[1].Active);
    }

    /// <summary>
    /// These mistakes can be seen without a scene, so preparation itself stops and nothing is left
    /// prepared. In the last case the loader's own reason is appended to the message.
    /// </summary>
    [Theory]
    [InlineData("Level 2", "icons", "scene-art-context-Level 1 declares scene Level 2 instead of Level 1.")]
    [InlineData(Level, "", "scene-art-context-Level 1 contains an empty or duplicate atlas address.")]
    [InlineData(Level, "gone", "Failed to load scene-art atlas gone for Level 1. There is no asset at 'gone'.")]
    public void A_mistake_in_the_manifest_is_named(string scene, string atlas, string message)
    {
        (_manifest.sceneName, _manifest.atlasAddresses) = (scene, [atlas]);
        Run(SceneArtAddressableRuntime.PrepareBattle(Level));
        Assert.Equal(message, SceneArtAddressableRuntime.LastError);
        Assert.False(SceneArtAddressableRuntime.HasPrepared);
    }

    /// <summary>
    /// No manifest is defined for "Test". The cycle still succeeds from end to end, and the count
    /// of zero shows that no asset is loaded for it.
    /// </summary>
    [Fact]
    public void A_scene_without_art_of_its_own_is_ready_at_once()
    {
        Run(SceneArtAddressableRuntime.PrepareBattle("Test"));
        Assert.True(SceneArtAddressableRuntime.ActivatePreparedBattle("Test"));
        Assert.True(SceneArtAddressableRuntime.TryBind(Scenes.Active, out _));
        Assert.Equal(0, Assets.Loads);
    }
}
