using System.Numerics;

namespace Dunmere;

/// <summary>What burns, freezes or protects a fighter, as objects that are switched on and off.</summary>
public static class FighterEffects
{
    public const string DripName = "Drip";

    /// <summary>Drops that fall from somebody who is wet.</summary>
    public static SceneObject Drip(Vector2 size) => new(DripName)
    {
        Active = false,
        Position = new Vector2(0, size.Y * 0.6f),
        Components =
        {
            new Particles
            {
                Pictures = [FighterArt.Drop], Rate = 9, Duration = 0, Life = (0.4f, 0.5f), Speed = 0, Gravity = new Vector2(0, -14),
                Size = (0.35f, 0.5f), Area = size * new Vector2(1.4f, 0.5f), Order = 5,
            },
        },
    };

    /// <summary>Flames behind a figure of that size, which leave its face free.</summary>
    public static SceneObject Fire(Vector2 size) => new("Fire")
    {
        Active = false,
        Position = new Vector2(0, size.Y * 0.45f),
        Components =
        {
            new Particles
            {
                Pictures = [FighterArt.Flame], Rate = 30, Duration = 0, Life = (0.35f, 0.6f), Speed = (0.8f, 2), Direction = (75, 105),
                Size = (1.1f, 1.7f), Growth = 0.3f, Area = size * 0.75f, StayInWorld = false, Order = -5,
            },
        },
    };

    /// <summary>A block round a figure of that size. Added after the figure it covers it, and nobody who stands before that.</summary>
    public static SceneObject Ice(Vector2 size) => new("Ice")
    {
        Active = false,
        Scale = new Vector2(size.X / 2.9f, size.Y / 3.1f),
        Components = { new SpriteRenderer { Sprite = new Sprite("ice", FighterArt.Ice) } },
    };

    public static SceneObject Bubble(Vector2 size) => new("Bubble")
    {
        Active = false,
        Position = new Vector2(0, size.Y * 0.62f),
        Components = { new SpriteRenderer { Sprite = new Sprite("bubble", FighterArt.Bubble), Order = 6 }, new Pulse() },
    };
}

/// <summary>Breathes quickly, as something that will not last.</summary>
public sealed class Pulse : Component
{
    protected override void OnFrame() =>
        Object.Scale = new Vector2(1 + 0.05f * MathF.Sin((float)Clock.Time * 9), 1 - 0.05f * MathF.Sin((float)Clock.Time * 9));
}
