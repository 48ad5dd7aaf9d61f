using System.Numerics;
using SkiaSharp;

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

    /// <summary>A block round a figure. Added after the figure it covers it, and nobody who stands before that.</summary>
    public static SceneObject Ice(CharacterRig figure) => new("Ice")
    {
        Active = false,
        Components = { new SpriteRenderer { Sprite = new Sprite("ice", FighterArt.Ice) }, new Encloses(figure) },
    };

    public static SceneObject Bubble(Vector2 size) => new("Bubble")
    {
        Active = false,
        Position = new Vector2(0, size.Y * 0.62f),
        Components = { new SpriteRenderer { Sprite = new Sprite("bubble", FighterArt.Bubble), Order = 6 }, new Pulse() },
    };
}

/// <summary>Takes in a figure as it stands when the ice comes, with all that it holds and stretches out.</summary>
public sealed class Encloses(CharacterRig figure) : Component
{
    /// <summary>What finds room in the block of <see cref="FighterArt.Ice"/>, in its pixels.</summary>
    private static readonly SKRect Room = new(-90, -228, 96, 0);

    protected override void OnEnabled()
    {
        var shown = figure.ShownBounds;
        var isTurned = figure.Object.WorldMatrix.M11 * Object.WorldMatrix.M11 < 0;
        // Who floats is frozen to the ground.
        var foot = MathF.Max(0, shown.Bottom);
        Object.Scale = new Vector2(shown.Width / Room.Width, (foot - shown.Top) / Room.Height);
        Object.Position = new Vector2((isTurned ? -shown.MidX : shown.MidX) - Room.MidX * Object.Scale.X, -foot) / Sprite.PixelsPerUnit;
    }
}

/// <summary>Breathes quickly, as something that will not last.</summary>
public sealed class Pulse : Component
{
    protected override void OnFrame() =>
        Object.Scale = new Vector2(1 + 0.05f * MathF.Sin((float)Clock.Time * 9), 1 - 0.05f * MathF.Sin((float)Clock.Time * 9));
}
