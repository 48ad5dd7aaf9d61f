using System.Numerics;

namespace Dunmere;

/// <summary>The first living scene: a hero on his way through the village.</summary>
public static class VillageScene
{
    public const string Name = "Village";

    /// <summary>Height of the ground in the world, with the feet where the picture has them.</summary>
    public const float Ground = (540 - Backdrop.Feet) / Sprite.PixelsPerUnit;

    public static void Define() => Scenes.Define(Name, scene =>
    {
        var backdrop = VillageBackdrop.Create();
        backdrop.Position = new Vector2(0, Ground);
        scene.Add(backdrop);
        scene.Add(new SceneObject("Camera") { Components = { new Camera() } });
    });
}
