/*
 * Adds the shrine, the legendary gear and the princess's prison to the one scene that shows them.
 * DefineAssets registers the atlas and the princess under the addresses that Manifest asks for,
 * and AddPlaces builds the objects whose paths Manifest names. Those paths and the object names
 * must therefore change together. Prison also decides from the stage and the state of the game
 * whether the cage is absent, already open, or waits for the master's death.
 */
using System.Numerics;
using static Dunmere.SceneArtAddressableManifest;

namespace Dunmere;

/// <summary>
/// What only the scene of the last stages has: the shrine of the legendary gear, and the princess in her cage. The scene is
/// built with their empty places, and its manifest fills them.
/// </summary>
public static class CitadelArt
{
    private const string Atlas = "citadel-atlas", Princess = "scene-art-princess";
    /// <summary>
    /// Heights in units above the foot. The open cage has risen from 3.1 to 15.1.
    /// </summary>
    private const float ShrineMiddle = 2.9f, ShrineShelf = 1.3f, CageMiddle = 3.1f, CageLift = 12;

    /// <summary>
    /// Idle moves nothing and leaves the cage where it was put; open stays at its end, so the cage
    /// does not come down again.
    /// </summary>
    private static readonly Motion[] CageMotions =
    [
        new Motion("Idle", 1) { Loops = true },
        new Motion("open", 1.4f)
        {
            Stays = true,
            Apply = static (o, t) => o.Position = new Vector2(0, CageMiddle + CageLift * Ease.In(t)),
        },
    ];

    public static SceneArtAddressableManifest Manifest()
    {
        // Starts from the manifest of the wayside light. Atlases and bindings are appended to its
        // own, while the prefab lists are set anew.
        var manifest = WaysideLight.Manifest(LevelFiveEquipmentArt.SceneName);
        manifest.atlasAddresses = [.. manifest.atlasAddresses, Atlas];
        manifest.prefabAddresses = [Princess];
        manifest.bindings =
        [
            .. manifest.bindings,
            new Binding { hierarchyPath = "Shrine", atlasAddress = Atlas, spriteName = "shrine" },
            new Binding { hierarchyPath = "Prison/Cage", atlasAddress = Atlas, spriteName = "cage" },
        ];
        manifest.prefabSpawns =
        [
            new PrefabSpawn
            {
                // The spawned figure goes under Prison, so it is placed and switched on or off
                // along with it.
                prefabAddress = Princess,
                parentHierarchyPath = "Prison",
                instanceName = "Princess",
                animatorControllerOverride = "princess",
                runtimeCollection = RuntimeCollection.Princess,
                runtimeIndex = 0,
            },
        ];
        return manifest;
    }

    public static void DefineAssets()
    {
        Assets.Define(Atlas, () => new SpriteAtlas("citadel/"));
        Assets.Define(Princess, () => new Template("Princess", Figure));
    }

    internal static void AddPlaces(Scene scene, Stage stage)
    {
        // Throws when the stage has no legendary place; the check of the stage rules that out for
        // this scene.
        var foot = stage.legendary!.Value;
        scene.Add(new SceneObject("Shrine")
        {
            Position = foot + new Vector2(0, ShrineMiddle),
            Components = { new SpriteRenderer { Order = -30 } },
        });
        foreach (var piece in LegendaryGear.Create(foot + new Vector2(0, ShrineShelf))) scene.Add(piece);
        scene.Add(Prison(stage));
    }

    private static SceneObject Figure()
    {
        var rig = new CharacterRig("princess");
        // One below the cage's order of -7, so that the bars are drawn before her.
        return new SceneObject("Princess") { Components = { new RenderGroup { Order = -8 }, rig.Animator, rig } };
    }

    /// <summary>The manifest serves every stage of the scene, so one without a princess has her place too, switched off.</summary>
    private static SceneObject Prison(Stage stage)
    {
        var lift = new Animator { Motions = CageMotions };
        var prison = new SceneObject("Prison") { Active = false };
        // Added before the stage is asked for a princess, because the manifest binds Prison/Cage
        // in either case.
        prison.Children.Add(new SceneObject("Cage")
        {
            Position = new Vector2(0, CageMiddle),
            Components = { new SpriteRenderer { Order = -7 }, lift },
        });
        if (Array.Find(stage.zones, zone => zone.kind == StageZoneKind.Princess) is not { } zone) return prison;

        var hearts = new SceneObject("Hearts") { Children = { Enumerable.Range(0, 5).Select(Heart) } };
        prison.Children.Add(hearts);
        // The zone's place is the middle of its foot, so the area is lifted by half its height: 4
        // high gives an offset of 2.
        prison.Add(new Collider { IsTrigger = true, Offset = new Vector2(0, zone.size.Y / 2), Size = zone.size });
        var princess = prison.Add(new PrincessState { hearts = hearts });
        (prison.Position, prison.Active) = (zone.at, true);
        // Once the game is over neither the reunion nor the watch is made, so the scene is not
        // played again.
        if (Logic.GameOver)
        {
            // The story is told: she has only come along, and the cage hangs open.
            lift.Rest = "open";
        }
        else if (stage.Master is { } jailer)
        {
            var light = new Daybreak();
            prison.Children.Add(new SceneObject("Light") { Position = new Vector2(-1, 3), Components = { light } });
            var reunion = prison.Add(new Reunion(princess, lift, light));
            // Share stays 0, so this waits for the master's death. If he never appeared the watch
            // still reports, and the reunion begins without him.
            prison.Add(new EnemyWatch { Marker = jailer.name, Reached = _ => reunion.Begin() });
        }
        return prison;
    }

    private static SceneObject Heart(int i)
    {
        // Each heart has a motion of its own, because the function keeps its number.
        var rise = new Motion("Idle", 1.1f)
        {
            Loops = true,
            Apply = (o, t) =>
            {
                // Shifts each heart by 0.4 of a round: at t 0 the five stand at 0, 0.4, 0.8, 0.2
                // and 0.6, evenly spread.
                var age = (t + i * 0.4f) % 1;
                // They fan out as they rise from 3.8 to 6.2: heart 0 drifts from -1 to -2, heart 2
                // goes straight up.
                o.Position = new Vector2((i - 2) * (0.5f + 0.5f * age), 3.8f + 2.4f * age);
                // The size is 0 at both ends of a round and 2 in its middle, which hides the jump
                // back to the bottom.
                o.Scale = new Vector2(2 * MathF.Sin(age * MathF.PI));
            },
        };
        return new SceneObject("Heart")
        {
            Components =
            {
                new SpriteRenderer { Sprite = new Sprite("heart", ArtLibrary.Get("citadel/heart")) },
                new Animator { Motions = [rise] },
            },
        };
    }
}
