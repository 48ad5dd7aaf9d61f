using System.Numerics;

namespace Dunmere;

/// <summary>The end of a stage: the area in which the hero wins, and the chest that waits behind it.</summary>
public static class FinishObject
{
    public static SceneObject Create(Stage stage)
    {
        var chest = new SpriteRenderer { Order = -10 };
        var finish = new Finish
        {
            currentItem = stage.number, chest = chest, open = new Sprite("open", ChestArt.Open),
            closed = new Sprite("closed", ChestArt.Closed),
        };
        return new SceneObject("Finish")
        {
            Position = stage.finish,
            Components = { new Collider { IsTrigger = true, Offset = new Vector2(0, 5), Size = new Vector2(1, 12) }, finish },
            Children = { new SceneObject("Chest") { Position = new Vector2(5, 0), Components = { chest, new BurstingChest(finish) } } },
        };
    }
}
