using System.Numerics;

namespace Dunmere;

/// <summary>The three legendary pieces on show. Their looks come with the battle, so the places are empty until then.</summary>
public static class LegendaryGear
{
    private const float Scale = 0.8f;

    /// <summary>Before its shrine, and behind whoever passes it.</summary>
    private const int Behind = -26;

    // In the order in which they are drawn.
    private static readonly string[] ArmorParts =
    [
        "ArmL", "ForearmL", "HandL", "Pelvis", "Torso", "ForearmR", "HandR", "Finger", "ArmR", "SleeveR",
    ];

    /// <param name="at">The ground below the middle of the armour.</param>
    public static IEnumerable<SceneObject> Create(Vector2 at)
    {
        yield return Place("ShieldOfEndingLight", at + new Vector2(1.2f, 0.3f), Behind - 1);
        yield return new SceneObject("Armor")
        {
            Position = FootOf(at),
            Scale = new Vector2(Scale),
            Children =
            {
                ArmorParts.Select((part, i) => new SceneObject(part + "[Armor]")
                {
                    Components = { new SpriteRenderer { Order = Behind + i } },
                }),
            },
        };
        yield return Place("LegendarySword", at + new Vector2(-0.6f, 0.1f), Behind + ArmorParts.Length);
    }

    private static SceneObject Place(string name, Vector2 at, int order) =>
        new(name) { Position = FootOf(at), Scale = new Vector2(Scale), Components = { new SpriteRenderer { Order = order } } };

    /// <summary>Looks are drawn where the hero wears them: his feet are at 262, 474 of the drawing.</summary>
    private static Vector2 FootOf(Vector2 at) => at + new Vector2(-262, 474) * Scale / Sprite.PixelsPerUnit;
}
