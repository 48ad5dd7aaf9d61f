using static Dunmere.SceneArtAddressableManifest;

namespace Dunmere;

/// <summary>
/// The light that marks from where the hero may be revived. Every campaign scene is built with its empty place, and the
/// scene's manifest brings the stand that fits the country and lights it.
/// </summary>
public static class WaysideLight
{
    private const string Atlas = "wayside-atlas", Stand = "Wayside", Flame = "Flame", FlamePath = Stand + "/" + Flame;

    public static void DefineAssets() => Assets.Define(Atlas, () => new SpriteAtlas("wayside#"));

    public static SceneArtAddressableManifest Manifest(string scene) => new()
    {
        sceneName = scene,
        atlasAddresses = [Atlas],
        bindings = [new Binding { hierarchyPath = Stand, atlasAddress = Atlas, spriteName = StandOf(scene) }],
        spriteArrayBindings =
        [
            new SpriteArrayBinding { hierarchyPath = FlamePath, atlasAddress = Atlas, spriteNames = ["flame1", "flame2", "flame3"] },
        ],
        activationPaths = [FlamePath],
    };

    /// <summary>The manifest asks for it in every stage, so one without a revival has it too, switched off.</summary>
    public static SceneObject Place(Stage stage)
    {
        var zone = Array.Find(stage.zones, zone => zone.kind == StageZoneKind.Revive);
        return new SceneObject(Stand)
        {
            Active = zone is not null,
            Position = zone?.at ?? default,
            Components = { new SpriteRenderer { Order = -13 } },
            Children =
            {
                new SceneObject(Flame)
                {
                    Active = false,
                    Components =
                    {
                        new SpriteRenderer { Order = -14 },
                        new TextureController { SecondsEach = 0.12f },
                    },
                },
            },
        };
    }

    private static string StandOf(string scene) => scene switch
    {
        "Level 1" => "cairn",
        "Level 2" => "column",
        _ => "horns",
    };
}
