/*
 * Defines the arena's scene and the assets that fill it. DefineAssets registers makers for
 * enemies, walls, doors and the manifests that list them; Define registers Build, which sets out
 * the hero, the inactive halls and the empty places for enemies. GameRND receives these halls and
 * places as its lists. ReadAhead asks GameRND's draw methods for a hall and enemies and makes
 * their drawings beforehand. Names, addresses and list orders are shared between these steps and
 * must stay in agreement.
 */
using System.Collections;
using System.Numerics;
using static Dunmere.SceneArtAddressableManifest;

namespace Dunmere;

/// <summary>All that an arena may be made of, laid out along one level road. <see cref="GameRND"/> chooses from it.</summary>
public static class ArenaScene
{
    /// <summary>Where the road begins and ends, well out of sight on both sides.</summary>
    internal const float Left = -26, Right = 196;

    /// <summary>
    /// ListArt refers to the scene objects by these names and Build creates them, so both must use
    /// the same constants.
    /// </summary>
    private const string Walls = "Walls", Doors = "Doors", Grounds = "Grounds", WallAddress = "arena-wall";

    /// <summary>
    /// The position in this list becomes the door's runtime index: oak is 0, gold is 3.
    /// </summary>
    private static readonly (string Name, float X)[] Exits = [("oak", 98.7f), ("iron", 118.9f), ("maw", 139.2f), ("gold", 159.4f)];
    private static readonly float[] Loners = [40, 65, 90, 113, 133, 154];
    /// <summary>
    /// X is where the hero sets the pack off; its enemies stand further on.
    /// </summary>
    private static readonly (float X, int Count)[] Packs = [(10, 3), (24, 2), (44, 3), (69, 3), (99, 3), (119, 3), (139.5f, 4)];

    public static void Define() => Scenes.Define(MenuManager.ArenaScene, Build);

    public static void DefineAssets()
    {
        Assets.Define(ArenaEnemyAddressableManifest.Address, ListEnemies);
        // The makers only run when an asset is asked for, so the settings are not read while
        // defining.
        foreach (var kind in EnemyKinds.All) Assets.Define(EnemyAddress(kind.Id), () => Toughened(kind));
        Assets.Define(SceneArtAddressableCatalog.GetManifestAddress(MenuManager.ArenaScene), ListArt);
        Assets.Define(WallAddress, () => new Template("Wall", ArenaWall.Create));
        foreach (var (name, _) in Exits) Assets.Define(DoorAddress(name), () => new Template(name, () => ArenaDoors.Exit(name)));
    }

    /// <summary>Makes the drawings of the coming arena while the cover is still closing, some in each frame.</summary>
    public static IEnumerator ReadAhead()
    {
        // The enemy manifest is waited for before any drawing is made.
        yield return ArenaEnemyAddressableRuntime.PrepareManifest();
        foreach (var read in Readings())
        {
            read();
            yield return null;
        }
    }

    /// <summary>
    /// Returns a finished list instead of yielding, because C# allows no yield return inside a try
    /// with a catch. The spread at the end also runs the draws within the try.
    /// </summary>
    private static IEnumerable<Action> Readings()
    {
        try
        {
            var settings = ArenaSettings.Read();
            var world = World.Named(settings.halls[GameRND.DrawGround(settings.halls.Length)]);
            // Each pack and each loner draws by its own index. Union drops repeats, so a kind
            // drawn three times is made once; 7 packs and 6 loners give at most 13 kinds, and 18
            // readings with the five fixed ones.
            var kinds = Packs.Select((_, i) => settings.run[GameRND.DrawRunEnemy(i, settings.run.Length)])
                .Union(Loners.Select((_, i) => settings.ravo[GameRND.DrawRavoEnemy(i, settings.ravo.Length)]));
            // The objects made here are dropped; only the work done in making them matters.
            return
            [
                world.Terrain.Prepare,
                () => world.Backdrop(),
                () => ArenaDoors.Entry(),
                () => ArenaWall.Create(),
                ArenaWall.ReadMasonry,
                .. kinds.Select<string, Action>(id => () => EnemyKinds.Find(id)!.Create()),
            ];
        }
        catch (InvalidDataException)
        {
            // The way in tells of it, and leads back to the hub.
            return [];
        }
    }

    private static string EnemyAddress(string kind) => "arena-enemy-" + kind;
    private static string DoorAddress(string name) => "arena-door-" + name;

    /// <summary>
    /// Turns the kinds in the settings into the same addresses that DefineAssets registers, keeping
    /// their order.
    /// </summary>
    private static ArenaEnemyAddressableManifest ListEnemies()
    {
        var settings = ArenaSettings.Read();
        return new() { ravoEnemies = [.. settings.ravo.Select(EnemyAddress)], runEnemies = [.. settings.run.Select(EnemyAddress)] };
    }

    private static Template Toughened(EnemyKind kind)
    {
        // Read once for the template and then given to each enemy it creates.
        var factor = ArenaSettings.Read().toughness[kind.Id];
        return new Template(kind.Id, () =>
        {
            var enemy = kind.Create();
            enemy.Get<Enemy>()!.arenaCoef = factor;
            return enemy;
        });
    }

    /// <summary>
    /// Walls stand side by side from Left: the first at -26, the next one wall width further.
    /// Indices start at 0 for walls and again for doors.
    /// </summary>
    private static SceneArtAddressableManifest ListArt() => new()
    {
        sceneName = MenuManager.ArenaScene,
        atlasAddresses = ["icons"],
        prefabAddresses = [WallAddress, .. Exits.Select(exit => DoorAddress(exit.Name))],
        prefabSpawns =
        [
            .. Enumerable.Range(0, GameRND.WallVariants)
                .Select(i => Spawn(WallAddress, Walls, RuntimeCollection.ArenaWall, i, Left + i * ArenaWall.Width)),
            .. Exits.Select((exit, i) => Spawn(DoorAddress(exit.Name), Doors, RuntimeCollection.ArenaDoor, i, exit.X)),
        ],
        activationPaths = [Grounds],
    };

    /// <summary>
    /// Name, sibling index and runtime index all come from the same number: the maw door becomes
    /// "ArenaDoor_2" at x 139.2.
    /// </summary>
    private static PrefabSpawn Spawn(string address, string parent, RuntimeCollection collection, int index, float x) => new()
    {
        prefabAddress = address, parentHierarchyPath = parent, instanceName = $"{collection}_{index}", siblingIndex = index,
        localPosition = new Vector2(x, 0), runtimeCollection = collection, runtimeIndex = index,
    };

    private static void Build(Scene scene)
    {
        // One camera serves both the halls and the hero, so it is made before either.
        var (hero, camera) = (HeroObject.Create(Vector2.Zero), new Camera());
        // Loners and packs keep the order of their arrays, by which Readings numbers its draws.
        var enemies = new SceneObject("Enemies") { Children = { Loners.Select(Loner), Packs.Select(Pack) } };
        var grounds = new SceneObject(Grounds)
        {
            Active = false,
            Children =
            {
                ArenaSettings.Read().halls.Select(world => new SceneObject(world)
                {
                    Active = false, Components = { new ArenaHall(World.Named(world), enemies, camera) },
                }),
            },
        };
        // Made after the halls and enemies, because it collects its lists from their children.
        var generator = new GameRND
        {
            ground = [.. grounds.Children],
            enemies = [.. enemies.AllInChildren<AreanEnemyRavo>()],
            enemiesRun = [.. enemies.AllInChildren<ArenaHiddenEnemy>()],
        };
        BattleScenes.AddRules(scene, hero);
        scene.Add(new SceneObject("Generator") { Components = { generator } });
        // The hero is there before his hall is.
        scene.Add(new SceneObject("Threshold") { Components = { new Collider { Offset = new(0, -1), Size = new(12, 2) } } });
        scene.Add(grounds);
        // Walls and Doors are left empty here; the spawns in ListArt name them as parents.
        scene.Add(new SceneObject(Walls));
        scene.Add(new SceneObject(Doors));
        scene.Add(ArenaDoors.Entry());
        scene.Add(enemies);
        scene.Add(StageZones.Create(new StageZone { kind = StageZoneKind.Music, track = MusicTrackId.Hell }, enemies));
        BattleScenes.AddHero(scene, hero, camera);
    }

    /// <summary>
    /// Only a marked place; the enemy itself comes from the loaded assets.
    /// </summary>
    private static SceneObject Loner(float x, int index) =>
        new($"Loner_{index}") { Position = new Vector2(x, 0), Components = { new AreanEnemyRavo() } };

    /// <summary>Springs up ahead of the hero when he comes by.</summary>
    private static SceneObject Pack((float X, int Count) pack, int index)
    {
        // Measured from the pack: one at x 10 with three places has them at 17, 19.2 and 21.4.
        List<SceneObject> places =
            [.. Enumerable.Range(0, pack.Count).Select(i => new SceneObject($"Place_{i}") { Position = new Vector2(7 + 2.2f * i, 0) })];
        // The trigger is 1 wide and reaches from the road up to 10, its centre being 5 above it.
        // The same places are children, to be positioned with the pack, and the component's list,
        // to be filled with enemies.
        return new SceneObject($"Pack_{index}")
        {
            Position = new Vector2(pack.X, 0),
            Components =
            {
                new Collider { IsTrigger = true, Offset = new Vector2(0, 5), Size = new Vector2(1, 10) },
                new ArenaHiddenEnemy { enemiePositions = places },
            },
            Children = { places },
        };
    }
}
