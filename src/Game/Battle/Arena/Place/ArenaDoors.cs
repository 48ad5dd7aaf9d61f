using System.Numerics;

namespace Dunmere;

/// <summary>The ways into the arena and out of it.</summary>
internal static class ArenaDoors
{
    public const float EntryX = -2.4f;

    /// <summary>Before the wall, behind what grows at the front edge of the floor.</summary>
    private const int Order = 690;

    public static SceneObject Exit(string name) => new(name)
    {
        Components =
        {
            ArenaWall.Picture("doors/" + name, Order),
            new Collider { IsTrigger = true, Offset = new Vector2(0, 5), Size = new Vector2(1, 12) },
            new FinishArena(),
        },
    };

    /// <summary>The gate whose bars fall behind the hero.</summary>
    public static SceneObject Entry()
    {
        var bars = new SceneObject("Bars")
        {
            Components =
            {
                ArenaWall.Picture("doors/bars", Order + 1),
                new Collider { Offset = new Vector2(0, 10), Size = new Vector2(1, 20) },
            },
        };
        return new SceneObject("Entry")
        {
            Position = new Vector2(EntryX, 0),
            Components =
            {
                ArenaWall.Picture("doors/entry", Order),
                new Collider { IsTrigger = true, Offset = new Vector2(6.5f, 5), Size = new Vector2(1, 10) },
                new DoorOneWayArena { door = bars },
            },
            Children = { bars },
        };
    }
}
