using System.Numerics;

namespace Dunmere;

/// <summary>A gatehouse whose grille drops when the hero has passed it.</summary>
internal static class Portcullis
{
    /// <summary>From the grille to the area that drops it: far enough that it never falls on him.</summary>
    private const float Behind = 3.2f;

    private const float Height = 5;

    private static readonly Motion[] Drop = [new Motion("Idle", 0.18f) { Stays = true, Apply = static (o, t) => Lower(o, Ease.In(t)) }];

    private static readonly Motion[] Rise =
    [
        new Motion("Idle", 1) { Loops = true },
        new Motion("open", 1.6f) { Stays = true, Apply = static (o, t) => Lower(o, 1 - t) },
    ];

    /// <summary>One beside the road, which stops nobody: whether it is shut depends on the stage that is played.</summary>
    public static SceneObject ByStage(SceneObject place, StageZone zone)
    {
        var (grille, stage) = (Picture("grille", order: -12), zone.stage - 1);
        var ani = new Animator { Motions = Rise };
        grille.Add(ani);
        place.Children.Add(grille);
        place.Children.Add(Picture("frame", order: -11));
        place.Add<Component>(zone.kind switch
        {
            StageZoneKind.Door => new Door { neededItem = stage, door = grille },
            StageZoneKind.DoorOnly => new DoorOnly { neededItem = stage, door = grille },
            _ => new DoorAni { neededItem = stage, ani = ani },
        });
        return place;
    }

    /// <summary>Builds it before a place, and gives the door that is to be shut.</summary>
    public static SceneObject AddTo(SceneObject place)
    {
        var grille = Picture("grille", order: -12);
        grille.Components.Add(new Animator { Motions = Drop });
        var door = new SceneObject("Door")
        {
            Components = { new Collider { Offset = new Vector2(0, Height), Size = new Vector2(1, 2 * Height) } },
            Children = { grille },
        };
        place.Children.Add(new SceneObject("Portcullis")
        {
            Position = new Vector2(-Behind, 0),
            Children =
            {
                door,
                Picture("frame", order: -11),
            },
        });
        return door;
    }

    private static void Lower(SceneObject grille, float share) =>
        (grille.Position, grille.Scale) = (new Vector2(0, Height * (1 - share)), new Vector2(1, share));

    private static SceneObject Picture(string part, int order) => new(part)
    {
        Components = { new SpriteRenderer { Sprite = new Sprite(part, ArtLibrary.Get("portcullis#" + part)), Order = order } },
    };
}
