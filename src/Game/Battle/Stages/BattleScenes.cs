/*
 * Turns a checked stage into the objects of a battle scene. Define only registers a builder for
 * each scene name, and the stage is read when that builder runs. Build makes the hero first,
 * because AddRules ties his health to the restart, then adds ground, path, enemies, zones and
 * finish, and lets AddHero put him into the scene near the end. AddRules and AddHero take no
 * stage, so they hold what does not depend on one.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>
/// The scenes of the campaign's battles. Each serves several stages and is built from the file of the stage that is played.
/// </summary>
public static class BattleScenes
{
    private static readonly string[] Names = ["Level 1", "Level 2", "Level 3", "Level 4", "Level 5"];

    public static void Define()
    {
        // The stage is chosen inside the builder, so a scene follows the level that is active when
        // it is built. That level counts from 0 and the files from 1: level 0 reads
        // stages/01.json. A stage with mistakes throws here.
        foreach (var name in Names) Scenes.Define(name, scene => Build(scene, StageFiles.Read(Logic.LevelItemActive + 1)));
    }

    internal static void Build(Scene scene, Stage stage)
    {
        // The path and the markers count stages from 0, so stage 1 becomes 0.
        var index = stage.number - 1;
        var hero = HeroObject.Create(Vector2.Zero);
        AddRules(scene, hero).Add(new LevelProgressTracker());
        scene.Add(StageGroundObjects.Create(stage));
        scene.Add(new SceneObject("Path")
        {
            Components = { new LevelPath { stageIndex = index } },
            Children = { stage.path.Select((point, i) => Point(point, i)) },
        });
        // Made before the balancer, which holds a reference to it, but added to the scene after
        // it.
        var pool = new SceneObject("Enemies") { Components = { new Dress(stage.world) } };
        var markers = new SceneObject("Markers") { Children = { stage.enemies.Select(e => Marker(e, index)) } };
        scene.Add(markers);
        scene.Add(new SceneObject("EnemiesBalancer")
        {
            Components =
            {
                new EnemiesBalancer
                {
                    // The markers must have been built by now, since the list is copied from their
                    // object here.
                    enemiesPool = pool,
                    enemiesAsset = AssetFiles.ReadOrNone<EnemyBalanceAsset>(EnemyBalanceAsset.File),
                    markers = [.. markers.AllInChildren<EnemySpawnMarker>()],
                },
            },
        });
        scene.Add(pool);
        // The princess's zone is left out because CitadelArt finds it in the stage itself and
        // builds the prison from it.
        var zones = stage.zones.Where(zone => zone.kind != StageZoneKind.Princess);
        scene.Add(new SceneObject("Zones") { Children = { zones.Select(zone => StageZones.Create(zone, markers)) } });
        // The opening music is a zone like those on the way. It keeps the default place (0, 0) and
        // size 2 by 4, and so lies where the hero is created.
        scene.Add(StageZones.Create(new StageZone { kind = StageZoneKind.Music, track = stage.music, passage = stage.passage }, markers));
        // One object for each call, not for each enemy: one who calls at two shares of his health
        // gets two.
        scene.Add(new SceneObject("Calls")
        {
            Children = { stage.enemies.SelectMany(enemy => enemy.calls, (enemy, call) => StageZones.Create(enemy, call, markers)) },
        });
        scene.Add(WaysideLight.Place(stage));
        scene.Add(FinishObject.Create(stage));
        // AddPlaces needs the stage's legendary place, which the check in StageFiles demands for
        // this very scene.
        if (scene.Name == LevelFiveEquipmentArt.SceneName) CitadelArt.AddPlaces(scene, stage);
        AddHero(scene, hero, new Camera { ClearColour = stage.World.Horizon });
        scene.Add(StageScenery.Create(stage));
    }

    /// <summary>What every battle begins with: its root, which is returned, and its gate.</summary>
    internal static SceneObject AddRules(Scene scene, SceneObject hero)
    {
        // The same instance is tied to the hero and put on the root; a second one would leave his
        // death without effect on the scene's own.
        var restart = new Restart();
        Bind(hero, restart);
        var root = new SceneObject("Universe") { Components = { new Universe(), restart } };
        scene.Add(root);
        scene.Add(new SceneObject("StartPosition") { Components = { new StartPosition() } });
        return root;
    }

    /// <summary>What every battle has after its enemies: the hero, the effects and the camera that follows him.</summary>
    internal static void AddHero(Scene scene, SceneObject hero, Camera camera)
    {
        // However narrow the window, the hero and whom he fights are in the picture.
        camera.LeastRatio = 4f / 3;
        scene.Add(hero);
        scene.Add(new SceneObject("Flares") { Components = { new Flares() } });
        scene.Add(new SceneObject("Camera")
        {
            Components =
            {
                camera,
                new CameraController { Target = hero.Get<Character>() },
                new TabletCameraFixer(),
            },
        });
    }

    /// <summary>What a hit and the death of the hero lead to.</summary>
    internal static void Bind(SceneObject hero, Restart restart)
    {
        // The hero must already carry both components, so this can only follow HeroObject.Create.
        var player = hero.Get<Player>()!;
        var health = hero.Get<FighterHealth>()!;
        health.DamageTaken += _ => player.Hit();
        health.Died += () =>
        {
            player.Lose();
            restart.ToMenu();
        };
    }

    private static SceneObject Point(StagePoint point, int i)
    {
        // A point without a mark is only a corner of the line; the marker component is added just
        // where the file gives one.
        var o = new SceneObject("Point_" + i) { Position = point.at };
        if (point.mark is { } mark) o.Add(new LevelPathMarker { markerType = mark });
        return o;
    }

    /// <summary>
    /// Relies on StageFiles.Read having filled in a missing name and id. The object bears the
    /// enemy's name, by which calls and ambushes ask for him.
    /// </summary>
    private static SceneObject Marker(StageEnemy enemy, int stageIndex) => new(enemy.name)
    {
        Position = enemy.at,
        Components =
        {
            new EnemySpawnMarker
            {
                // What may be missing in the file becomes a flag and a value. With immuneToBurn
                // left out the flag is false and his kind decides; with false written out the flag
                // is true and he can burn whatever his kind says.
                enemyId = enemy.id,
                rank = enemy.rank,
                stage = stageIndex,
                spawnDirection = enemy.faces,
                archerDetectionDistanceOffset = enemy.sight,
                spawnOnTriggerOnly = enemy.hidden,
                overridePrestigeGate = enemy.gate is not null,
                gate = enemy.gate ?? new PrestigeGate(),
                easeAfterPrestige = enemy.easeAfterPrestige,
                easeAfterPrestigeDamageMultiplier = enemy.easedDamage,
                easeAfterPrestigeNonLethal = enemy.easedSpares,
                overrideBurnImmunity = enemy.immuneToBurn is not null,
                immuneToBurn = enemy.immuneToBurn ?? false,
                lookAtPlayer = enemy.looksAtHero,
            },
        },
    };
}
